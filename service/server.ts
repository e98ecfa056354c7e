import type { AddressInfo } from 'node:net';

import cors from '@fastify/cors';
import fastify from 'fastify';
import { Server } from 'socket.io';

import { AREAS } from './areas/areas';
import { createClock } from './core/clock';
import { installSockets } from './core/rooms';
import { runDueJobs } from './core/timeline';
import { installControl } from './http/control';
import { installDeviceRules } from './http/devices';
import { installEnvelope } from './http/envelope';
import { isFromThisMachine, LOCAL_ORIGIN } from './http/localOnly';
import { installSessions } from './http/sessions';
import type { Service } from './service';
import { emptyWorld, seedWorld } from './world';

type Options = { readonly port?: number; readonly mail?: Service['mail'] };

export type RunningServer = {
  /** Without a trailing slash. */
  readonly address: string;
  readonly service: Service;
  close(): Promise<void>;
};

/** How often the timeline runs while no request comes. */
const TICK_MS = 250;

/** A replay log of a long run is the largest body. */
const BODY_BYTES = 8 * 1024 * 1024;

/** Starts the service on loopback. Port 0 takes a free one. */
export async function createServer({ port = 0, mail = () => {} }: Options = {}): Promise<RunningServer> {
  const http = fastify({ forceCloseConnections: true, bodyLimit: BODY_BYTES });
  const clock = createClock();
  const sockets = new Server(http.server, {
    transports: ['websocket'],
    serveClient: false,
    allowRequest: (request, answer) => answer(null, isFromThisMachine(request)),
  });
  const service: Service = { sockets, clock, mail, areas: AREAS, world: emptyWorld(clock.now()) };
  seedWorld(service);

  http.addHook('onRequest', async (request, reply) => {
    if (!isFromThisMachine(request.raw)) await reply.status(403).send({ message: 'This service is local.' });
  });
  await http.register(cors, {
    origin: LOCAL_ORIGIN,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    exposedHeaders: ['access_token', 'refresh_token', 'retry-after', 'cf-mitigated', 'date'],
  });
  http.addHook('onSend', async (_request, reply) => {
    reply.header('date', new Date(clock.now()).toUTCString());
  });
  installControl(http, service);
  http.addHook('preHandler', async () => runDueJobs(service));
  installSockets(service);
  await http.register(async (api) => {
    installEnvelope(api);
    installDeviceRules(api);
    installSessions(api, service);
    for (const routes of AREAS.flatMap((area) => area.routes ?? [])) routes(api, service);
  });
  for (const pages of AREAS.flatMap((area) => area.pages ?? [])) pages(http, service);
  http.setNotFoundHandler((_request, reply) => reply.status(404).send({ success: false, message: 'Not found.' }));

  await http.listen({ port, host: '127.0.0.1' });
  const { port: taken } = http.server.address() as AddressInfo;
  const tick = setInterval(() => {
    try {
      runDueJobs(service);
    } catch (error) {
      // One failed job must not take the service down; the next tick goes on with the others.
      console.error(error);
    }
  }, TICK_MS);
  return {
    address: `http://127.0.0.1:${taken}`,
    service,
    close: async () => {
      clearInterval(tick);
      const closed = sockets.close();
      // A browser keeps spare connections open that never carried a request; nothing else ends those for a minute.
      http.server.closeAllConnections();
      await closed;
      await http.close();
    },
  };
}
