import type { Area } from '../service';
import { accountArea } from './account/area';
import { homeArea } from './home/area';
import { messagingArea } from './messaging/area';
import { notificationsArea } from './notifications/area';
import { platformArea } from './platform/area';
import { playArea } from './play/area';
import { securityArea } from './security/area';
import { sessionArea } from './session/area';
import { tournamentsArea } from './tournaments/area';
import { walletArea } from './wallet/area';

/** In the order of seeding: an area's seed may use the records of those above it. */
export const AREAS: readonly Area[] = [
  platformArea,
  sessionArea,
  securityArea,
  notificationsArea,
  accountArea,
  walletArea,
  tournamentsArea,
  playArea,
  messagingArea,
  homeArea,
];
