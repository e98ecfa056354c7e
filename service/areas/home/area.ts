import type { Area } from '../../service';
import { referralRoutes } from './referrals';

/** The home feed and referrals. */
export const homeArea: Area = {
  routes: [referralRoutes],
};
