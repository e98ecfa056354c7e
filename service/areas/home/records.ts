import type { Corridor } from '../tournaments/offers';

/** What a referred friend's first deposit brought the referrer: 0 when it was below the minimum. */
type ReferralOutcome = { readonly earned: number; readonly currency: Corridor };

/** `lastDay` counts days since 1970 on the player's own clock. */
export type Streak = {
  readonly lastDay: number;
  readonly current: number;
  readonly longest: number;
  readonly tokens: number;
};

/** What this area keeps, as `service.world.home`. */
export type HomeRecords = {
  /** By the friend's id. A friend who has not deposited yet has none. */
  readonly referralOutcomes: Map<string, ReferralOutcome>;
  /** By player id. */
  readonly streaks: Map<string, Streak>;
};

export const newHomeRecords = (): HomeRecords => ({ referralOutcomes: new Map(), streaks: new Map() });
