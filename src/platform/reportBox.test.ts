/*
 * Runs the report box against a real HTTP server on this machine, with a map in place of the
 * stored files. The server's status changes from 503 to 200 midway. Each new box with the same
 * file name acts as a restart, since the stored text is all that the boxes share.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { createReportBox } from './reportBox';

const mockFiles = new Map<string, string>();
jest.mock('./textFile', () => ({
  // Reading a file on a phone is asynchronous.
  readTextFile: async (name: string) => {
    await new Promise(setImmediate);
    return mockFiles.get(name) ?? null;
  },
  writeTextFile: async (name: string, text: string) => void mockFiles.set(name, text),
}));

let closeServer: () => Promise<unknown>;
afterEach(() => closeServer());

test('reports are queued until the box is opened, and survive a failed send and a restart', async () => {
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
  closeServer = () => new Promise((closed) => server.close(closed));
  await new Promise<void>((ready) => void server.listen(0, '127.0.0.1', ready));
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const first = createReportBox('reports');
  await first.add({ name: 'early' });
  await first.open({ address, token: 'key' });
  await first.add({ name: 'late' });
  expect(taken).toEqual([]);

  status = 200;
  const afterRestart = createReportBox('reports');
  // Not awaited, so that "newest" is added while the file is still being read. The box has no
  // destination yet and keeps it in memory; `open` then puts it after the two stored reports.
  const opening = afterRestart.open({ address, token: 'key' });
  await afterRestart.add({ name: 'newest' });
  await opening;
  // The accepted send has left an empty list in the file, so this third box has nothing to send.
  await createReportBox('reports').open({ address, token: 'key' });
  expect(taken).toEqual([{ token: 'Bearer key', reports: [{ name: 'early' }, { name: 'late' }, { name: 'newest' }] }]);
});
