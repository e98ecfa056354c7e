import type { AddressInfo } from 'node:net';

import cors from '@fastify/cors';
import fastify from 'fastify';
import { Server } from 'socket.io';

import { appContentArea, avatarPictures } from './areas/appContent';
import { contentArea } from './areas/content';
import { deviceArea } from './areas/devices';
import { gameNightArea } from './areas/gameNight';
import { groupArea } from './areas/groups';
import { platformArea } from './areas/platform';
import { playArea } from './areas/play';
import { profileArea } from './areas/profile';
import { signInArea } from './areas/signIn';
import { signUpArea } from './areas/signUp';
import { consentPage, socialSignInArea } from './areas/socialSignIn';
import { fileStore, uploadArea } from './areas/uploads';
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

const AREAS = [
  platformArea,
  signInArea,
  signUpArea,
  socialSignInArea,
  profileArea,
  deviceArea,
  appContentArea,
  walletArea,
  uploadArea,
  groupArea,
  playArea,
  gameNightArea,
];

/** A replay log of a long run is the largest body. */
const BODY_BYTES = 8 * 1024 * 1024;

/** Starts the service on loopback. Port 0 takes a free one. */
export async function createServer({ port = 0 }: { readonly port?: number } = {}): Promise<RunningServer> {
  const http = fastify({ forceCloseConnections: true, bodyLimit: BODY_BYTES });
  const clock = createClock();
  const sockets = new Server(http.server, { transports: ['websocket'], serveClient: false });
  const service: Service = { sockets, clock, world: seedWorld(clock.now()) };

  await http.register(cors, {
    origin: /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/,
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    exposedHeaders: ['access_token', 'refresh_token', 'retry-after', 'cf-mitigated', 'date'],
  });
  http.addHook('onSend', async (_request, reply) => {
    reply.header('date', new Date(clock.now()).toUTCString());
  });
  installControl(http, service);
  installSockets(service);
  await http.register(async (api) => {
    installEnvelope(api);
    installDeviceRules(api);
    installSessions(api, service);
    for (const area of AREAS) area(api, service);
  });
  // What browsers and players' phones load without naming a device.
  contentArea(http);
  avatarPictures(http);
  consentPage(http, service);
  fileStore(http, service);
  http.setNotFoundHandler((_request, reply) => reply.status(404).send({ success: false, message: 'Not found.' }));

  await http.listen({ port, host: '127.0.0.1' });
  const { port: taken } = http.server.address() as AddressInfo;
  return {
    address: `http://127.0.0.1:${taken}`,
    close: async () => {
      const closed = sockets.close();
      // A browser keeps spare connections open that never carried a request; nothing else ends those for a minute.
      http.server.closeAllConnections();
      await closed;
      await http.close();
    },
  };
}
