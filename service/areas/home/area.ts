import type { Area } from '../../service';
import { feedRoutes } from './feed';
import { rankingRoutes } from './rankings';
import { rewardFirstDeposit, seedReferrals } from './referralRewards';
import { referralRoutes } from './referrals';
import { streakRoutes } from './streak';

/** The home feed, leaderboards and wins, referrals and the daily streak. */
export const homeArea: Area = {
  routes: [feedRoutes, rankingRoutes, referralRoutes, streakRoutes],
  listeners: { depositCredited: rewardFirstDeposit },
  seed: seedReferrals,
};
