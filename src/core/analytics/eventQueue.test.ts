/*
 * Runs the event queue against a real local HTTP server that records each batch and answers 503,
 * while the queue's timer runs on fake time. This covers batch size, delay and the handling of
 * refused batches together.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { AppClientApi } from '@/core/api/AppClientApi';

import { configureAnalytics, recordEvent } from './eventQueue';

const batches: { events: { name: string }[]; platform: string }[] = [];
const service = createServer((request, response) => {
  let body = '';
  request.on('data', (part) => (body += part));
  request.on('end', () => {
    batches.push(JSON.parse(body));
    response.writeHead(503).end();
  });
});

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address is only known once the server listens.
  await new Promise<void>((ready) => void service.listen(0, '127.0.0.1', ready));
  AppClientApi.setBaseUrl(`http://127.0.0.1:${(service.address() as AddressInfo).port}`);
});
afterAll(() => new Promise((closed) => service.close(closed)));
afterEach(() => jest.useRealTimers());

const arrival = async (count: number) => {
  // Yields to the event loop between looks, so that real network traffic can proceed while
  // `setTimeout` is faked.
  while (batches.length < count) await new Promise(jest.requireActual('node:timers').setImmediate);
};

test('a burst of 120 events is sent as 50 and 50 at once and 20 after 8 s; a refused batch is not retried', async () => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  configureAnalytics({ platform: 'android', appVersion: '1.0.0' });
  // The 50th and the 100th event each fill a batch and send it at once. The 101st starts a new
  // 8-second timer for the last 20.
  for (let i = 0; i < 120; i += 1) recordEvent(`event ${i}`);
  await arrival(2);
  jest.advanceTimersByTime(7999);
  await new Promise(setImmediate);
  expect(batches.map(({ events }) => events.length).sort()).toEqual([50, 50]);
  jest.advanceTimersByTime(1);
  await arrival(3);
  expect(batches[2]?.events).toHaveLength(20);
  expect(batches[2]).toMatchObject({ platform: 'android', app_version: '1.0.0', session_id: expect.any(String) });
  // 120 different names in batches of 50, 50 and 20 leave no room for a lost or repeated event.
  expect(new Set(batches.flatMap(({ events }) => events.map(({ name }) => name))).size).toBe(120);
});
