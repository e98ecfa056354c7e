import type { FastifyInstance } from 'fastify';
import type { Server } from 'socket.io';

import type { Clock } from './core/clock';
import type { Listeners } from './core/events';
import type { Room } from './core/rooms';
import type { World } from './world';

/** What every area works with. `world` is replaced as a whole by a reset: read it anew in each handler. */
export type Service = {
  readonly sockets: Server;
  readonly clock: Clock;
  readonly areas: readonly Area[];
  /** Stands in for sending an e-mail. */
  readonly mail: (address: string, text: string) => void;
  world: World;
};

type Routes = (http: FastifyInstance, service: Service) => void;

/** Everything that one folder of `areas/` adds to the service. */
export type Area = {
  /** The API: a handler returns the envelope's `data` or throws a `Refusal`. */
  readonly routes?: readonly Routes[];
  /** Pages and files that a browser loads as they are, without the envelope, a client key or a session. */
  readonly pages?: readonly Routes[];
  /** Routes below /__control, for tests and developers. */
  readonly control?: readonly Routes[];
  readonly rooms?: readonly Room[];
  readonly listeners?: Listeners;
  /** Gives a new world its past (through `clock.at`) and schedules what happens next. */
  readonly seed?: (service: Service) => void;
};
