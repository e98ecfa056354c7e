import type { Server } from 'socket.io';

import type { Clock } from './http/clock';
import type { World } from './seed/world';

/** What every area works with. `world` is replaced as a whole by a reset: read it anew in each handler. */
export type Service = {
  readonly sockets: Server;
  readonly clock: Clock;
  world: World;
};
