import * as v from 'valibot';

import {
  idText,
  minorUnits,
  minorUnitsOrZero,
  numberOrZero,
  optionalFlag,
  optionalText,
  orNull,
  rowsOrEmpty,
} from '@/core/api/schemas';

/** A friend who joined with the player's code. */
export type Referral = v.InferOutput<typeof referral>;
const referral = v.object({
  id: idText,
  name: v.string(),
  email: optionalText,
  joined: optionalText,
  /** "qualified", "under_review" or "not_paid"; anything else is pending. */
  status: optionalText,
  earned: minorUnitsOrZero,
  currency: optionalText,
});

export type ReferralSummary = v.InferOutput<typeof referralSummary>;
export const referralSummary = v.object({
  code: optionalText,
  link: optionalText,
  /** Whether the player may still add a friend's invite code, and until when. */
  claim: orNull(v.object({ eligible: optionalFlag, until: optionalText })),
  referrals: rowsOrEmpty(referral),
  earned_by_currency: v.nullish(v.record(v.string(), minorUnits)),
  total_referrals: numberOrZero,
});

/** The invite code that follows from a player's id, so it can be shown before the service has answered. */
export function referralCodeOf(userId: string): string {
  return `QLR${
    userId
      .replace(/[^a-z0-9]/gi, '')
      .slice(-6)
      .toUpperCase() || 'FRIEND'
  }`;
}
