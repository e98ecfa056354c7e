/*
 * Gathers the account features into the one object through which the service mounts them. Player
 * routes, plain pages, control routes and socket rooms are listed apart, and a settled game is
 * passed on to the shared wins.
 */
import type { Area } from '../../service';
import { appContentRoutes, avatarPictures } from './appContent';
import { closureRoutes } from './closure';
import { exportFiles, exportRoutes } from './dataExport';
import { eliteRoutes, payEliteRewardsWeekly } from './elite';
import { faqRoutes } from './faqs';
import { identityControl, identityRoutes } from './identity';
import { phoneRoutes } from './phone';
import { profileRoutes } from './profile';
import { restrictionControl, restrictionRoutes } from './restriction';
import { postSharedWins, shareWinsRoutes } from './sharedWins';
import { supportControl, supportRoom, supportRoutes } from './support/supportRoutes';
import { seedTickets } from './support/tickets';

/** The player's own record, identity checks, support and editorial texts. */
export const accountArea: Area = {
  routes: [
    profileRoutes,
    phoneRoutes,
    identityRoutes,
    closureRoutes,
    eliteRoutes,
    shareWinsRoutes,
    exportRoutes,
    restrictionRoutes,
    supportRoutes,
    appContentRoutes,
    faqRoutes,
  ],
  pages: [avatarPictures, exportFiles],
  control: [identityControl, restrictionControl, supportControl],
  rooms: [supportRoom],
  listeners: { groupSettled: postSharedWins },
  // The weekly payment needs this one call only: it schedules the coming Monday, and each run then
  // schedules the next.
  seed: (service) => {
    seedTickets(service);
    payEliteRewardsWeekly(service);
  },
};
