import type { Area } from '../../service';
import { feedRoutes } from './feed';
import { referralRoutes } from './referrals';

/** The home feed and referrals. */
export const homeArea: Area = {
  routes: [feedRoutes, referralRoutes],
};
