import type { Room } from '../../core/rooms';
import type { Area } from '../../service';
import { tournamentsControl } from './control';
import { gameNightRoutes } from './gameNight';
import { memberOf } from './groups';
import { guideRoutes } from './guides';
import { rivalListeners } from './rivals';
import { groupRoutes, tournamentRoutes } from './routes';
import { seedTournaments } from './seed';

/** The room also carries the group's chat, so it is for members; others follow a public group by polling. */
const groupRoom: Room = {
  kind: 'group',
  idField: 'groupId',
  typingIdField: 'group_id',
  refusal: (service, playerId, id) => {
    const group = service.world.tournaments.groups.get(id);
    return group && memberOf(group, playerId) ? null : 'not_member';
  },
};

/** Tournaments, their groups and the day's programme. */
export const tournamentsArea: Area = {
  routes: [tournamentRoutes, groupRoutes, guideRoutes, gameNightRoutes],
  control: [tournamentsControl],
  rooms: [groupRoom],
  listeners: rivalListeners,
  seed: seedTournaments,
};
