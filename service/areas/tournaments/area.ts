import type { Area } from '../../service';
import { gameNightRoutes } from './gameNight';
import { groupRoom, groupRoutes } from './groups';

/** Tournaments, their groups and the day's programme. */
export const tournamentsArea: Area = {
  routes: [groupRoutes, gameNightRoutes],
  rooms: [groupRoom],
};
