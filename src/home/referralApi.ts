import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { filledRecord } from '@/core/api/schemas';

export type ReferralSummary = {
  /** Whether the player may still add a friend's invite code, and until when (ISO-8601). */
  readonly claim?: { readonly eligible?: boolean; readonly until?: string | null };
};

const REFERRAL_ERROR = "Couldn't load your referral details.";

export function fetchReferral(token: string) {
  const schema = filledRecord<ReferralSummary>();
  return callApi('GET', '/v1/me/referral', { token, schema, fallback: REFERRAL_ERROR }).catch((failure: unknown) =>
    Promise.reject({ ...asFailure(failure), message: REFERRAL_ERROR }),
  );
}

/** Whether an invite code exists; null when nobody could say. */
export function checkReferralCode(code: string): Promise<boolean | null> {
  const schema = v.object({ valid: v.boolean() });
  return callApi('GET', '/v1/referral/check', { query: { code }, schema, fallback: REFERRAL_ERROR }).then(
    ({ data }) => data.valid,
    () => null,
  );
}
