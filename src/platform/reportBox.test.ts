import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { createReportBox } from './reportBox';

test('reports wait for the start and outlive a refusal and a restart', async () => {
  const taken: { token?: string; reports: unknown[] }[] = [];
  let status = 503;
  const server = createServer((request, response) => {
    let body = '';
    request.on('data', (part) => (body += part));
    request.on('end', () => {
      if (status === 200) taken.push({ token: request.headers.authorization, ...JSON.parse(body) });
      response.writeHead(status).end();
    });
  });
  await new Promise<void>((ready) => void server.listen(0, '127.0.0.1', ready));
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const first = createReportBox('reports');
  await first.add({ name: 'early' });
  await first.open({ address, token: 'key' });
  await first.add({ name: 'late' });
  expect(taken).toEqual([]);

  status = 200;
  const afterRestart = createReportBox('reports');
  await afterRestart.open({ address, token: 'key' });
  await createReportBox('reports').open({ address, token: 'key' });
  expect(taken).toEqual([{ token: 'Bearer key', reports: [{ name: 'early' }, { name: 'late' }] }]);
  await new Promise((closed) => server.close(closed));
});
