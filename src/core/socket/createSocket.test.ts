/*
 * Runs the client against a real Socket.IO server on a local port, because reconnecting depends on
 * how the library itself treats a refusal, a disconnect by the server and a dead port. The first
 * two tests share a server that records each handshake and accepts only the token 'fresh'; the
 * third opens a port of its own. Time is real, so the waits must outlast the retry delays in
 * `createSocket`.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { Server } from 'socket.io';

import { AppClientApi } from '@/core/api/AppClientApi';
import { deferred } from '@/core/testing/deferred';
import { fakeService } from '@/core/testing/fakeService';

import { closeSocket, createSocket } from './createSocket';

const http = createServer();
const service = new Server(http);
const presented: unknown[] = [];
service.use(({ handshake }, next) => {
  presented.push(handshake.auth);
  // An error passed to `next` refuses the handshake and reaches the client as `connect_error` with
  // this message.
  next(handshake.auth.token === 'fresh' ? undefined : new Error('Token expired'));
});

beforeAll(() => new Promise<void>((ready) => void http.listen(0, '127.0.0.1', ready)));
afterAll(() => service.close());

test('the connection comes back after a refused handshake and after the service ended it, until it is closed', async () => {
  let token = 'expired';
  const socket = createSocket({
    baseUrl: `http://127.0.0.1:${(http.address() as AddressInfo).port}`,
    token: () => token,
    // Changes the variable that `token` reads, so the retry one second later presents 'fresh'.
    renewToken: async () => {
      token = 'fresh';
      return true;
    },
    deviceId: 'phone-1',
    devicePlatform: 'android',
  });
  // Must be called before the event can arrive, since `once` doesn't see past events.
  const next = (event: string) => new Promise<Error>((happened) => void socket.once(event, happened));

  socket.connect();
  expect((await next('connect_error')).message).toBe('Token expired');
  await next('connect');
  expect(presented.at(-1)).toEqual({ token: 'fresh', device_id: 'phone-1', device_platform: 'android' });

  // Socket.IO doesn't reconnect by itself after the server ends a connection, so the next
  // `connect` comes from the client's own retry.
  service.disconnectSockets();
  await next('disconnect');
  await next('connect');

  const attempts = presented.length;
  closeSocket(socket);
  // Outlasts the first retry delay of 1000 ms, so an attempt after closing would show up in
  // `presented`.
  await new Promise((later) => setTimeout(later, 1200));
  expect(socket.connected).toBe(false);
  expect(presented).toHaveLength(attempts);
}, 10_000);

test("a reload for the service's news doesn't share an answer that is on its way since before", async () => {
  const socket = createSocket({
    baseUrl: `http://127.0.0.1:${(http.address() as AddressInfo).port}`,
    token: () => 'fresh',
    renewToken: async () => false,
    deviceId: 'phone-1',
    devicePlatform: 'android',
  });
  // Holds the first answer back, so that the news arrives while that request is still open.
  const answer = deferred<object>();
  const { sent } = fakeService({ 'GET /groups/g': () => answer.promise });
  const next = (event: string) => new Promise((happened) => void socket.once(event, happened));
  const load = () => AppClientApi.setUrl('/groups/g').get();
  socket.connect();
  await next('connect');
  const loads = [load(), load()];
  service.emit('group:state_changed');
  await next('group:state_changed');
  loads.push(load());
  answer.resolve({});
  await Promise.all(loads);
  closeSocket(socket);
  // The two loads before the news share one request; the one after it needs its own.
  expect(sent('GET /groups/g')).toHaveLength(2);
});

test('a connection closed between two attempts makes no further one', async () => {
  const later = createServer();
  await new Promise<void>((ready) => void later.listen(0, '127.0.0.1', ready));
  const { port } = later.address() as AddressInfo;
  // Listening and closing again yields a port that nobody answers on, which the test can reopen
  // later.
  await new Promise((closed) => later.close(closed));
  const socket = createSocket({
    baseUrl: `http://127.0.0.1:${port}`,
    token: () => 'signed out',
    renewToken: async () => false,
    deviceId: 'phone-1',
    devicePlatform: 'android',
  });
  socket.connect();
  await new Promise((failed) => void socket.once('connect_error', failed));
  // Lets the failed attempt settle, so that closing falls into the pause before the next one.
  await new Promise((attempted) => setTimeout(attempted, 50));
  closeSocket(socket);

  let calls = 0;
  // The client uses WebSocket alone, so each attempt arrives as an HTTP upgrade.
  later.on('upgrade', (_, stream) => {
    calls += 1;
    stream.destroy();
  });
  await new Promise<void>((ready) => void later.listen(port, '127.0.0.1', ready));
  // Socket.IO varies its 1000 ms delay by up to half, so a further attempt would come within 1500
  // ms.
  await new Promise((passed) => setTimeout(passed, 1700));
  await new Promise((closed) => later.close(closed));
  expect(calls).toBe(0);
});
