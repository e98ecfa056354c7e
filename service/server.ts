import type { AddressInfo } from 'node:net';

import cors from '@fastify/cors';
import fastify from 'fastify';
import { Server } from 'socket.io';

import { platformArea } from './areas/platform';
import { tokenArea } from './areas/tokens';
import { walletArea } from './areas/wallets';
import { createClock } from './http/clock';
import { installControl } from './http/control';
import { installDeviceRules } from './http/devices';
import { installEnvelope } from './http/envelope';
import { installSessions } from './http/sessions';
import { installSockets } from './http/sockets';
import { seedWorld } from './seed/world';
import type { Service } from './service';

export type RunningServer = {
  /** Without a trailing slash. */
  readonly address: string;
  close(): Promise<void>;
};

const AREAS = [tokenArea, platformArea, walletArea];

/** A replay log of a long run is the largest body. */
const BODY_BYTES = 8 * 1024 * 1024;

/** Starts the service on loopback. Port 0 takes a free one. */
export async function createServer({ port = 0 }: { readonly port?: number } = {}): Promise<RunningServer> {
  const http = fastify({ forceCloseConnections: true, bodyLimit: BODY_BYTES });
  const clock = createClock();
  const sockets = new Server(http.server, { transports: ['websocket'], serveClient: false });
  const service: Service = { sockets, clock, address: '', world: seedWorld(clock.now()) };

  await http.register(cors, {
    origin: /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    exposedHeaders: ['access_token', 'refresh_token', 'retry-after', 'cf-mitigated'],
  });
  installControl(http, service);
  installSockets(service);
  await http.register(async (api) => {
    installEnvelope(api);
    installDeviceRules(api);
    installSessions(api, service);
    for (const area of AREAS) area(api, service);
  });
  http.setNotFoundHandler((_request, reply) => reply.status(404).send({ success: false, message: 'Not found.' }));

  await http.listen({ port, host: '127.0.0.1' });
  const { port: taken } = http.server.address() as AddressInfo;
  service.address = `http://127.0.0.1:${taken}`;
  return {
    address: service.address,
    close: async () => {
      await sockets.close();
      await http.close();
    },
  };
}
