/*
 * Wraps the referral requests and settles what their callers see on failure. The summary keeps one
 * fixed message, a claim prefers the service's own explanation, and the code check swallows
 * failures and answers null. The first two reject with a plain failure object, so callers can
 * still read its other fields.
 */
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { isObject, isString } from '@/core/text/textUtils';

import { referralSummary } from './referralTypes';

/** The `code` of a failure while the referral programme is switched off. */
export const REFERRAL_OFF = 'REFERRAL_OFF';

const REFERRAL_ERROR = "Couldn't load your referral details.";
const CLAIM_ERROR = "Couldn't add that code. Try again.";

/**
 * Only the message is replaced. The rest of the failure is kept, so a caller can still compare its
 * `code` with REFERRAL_OFF.
 */
export function fetchReferral(token: string) {
  return callApi('GET', '/v1/me/referral', { token, schema: referralSummary, fallback: REFERRAL_ERROR }).catch(
    (failure: unknown) => Promise.reject({ ...asFailure(failure), message: REFERRAL_ERROR }),
  );
}

/**
 * The code is normalised before sending, so " ab12 " goes out as "AB12". A referrer name of the
 * wrong type becomes null and does not fail a claim that went through.
 */
export function claimReferral(token: string, code: string): Promise<{ readonly referrer_name: string | null }> {
  return callApi('POST', '/v1/me/referral/claim', {
    token,
    body: { code: code.trim().toUpperCase() },
    schema: v.object({ referrer_name: v.fallback(v.nullable(v.string()), null) }),
    optionalData: true,
    fallback: CLAIM_ERROR,
    wording: 'fixed',
  }).then(
    ({ data }) => data,
    (caught: unknown) => {
      const failure = asFailure(caught);
      // Ordered from the most specific text to the most general: the error for the `code` field,
      // then `error`, then `message`. Anything that is not a non-empty string is passed over,
      // including the false that comes up when `errors` is no object.
      const texts = [isObject(failure.errors) && failure.errors.code, failure.error, failure.message];
      return Promise.reject({ ...failure, message: texts.find((text) => isString(text) && text) ?? CLAIM_ERROR });
    },
  );
}

/** Whether an invite code exists; null when nobody could say. */
export function checkReferralCode(code: string): Promise<boolean | null> {
  // Failures resolve to null, which is falsy like false, so a caller must compare with false
  // before calling a code unknown.
  const schema = v.object({ valid: v.boolean() });
  return callApi('GET', '/v1/referral/check', { query: { code }, schema, fallback: REFERRAL_ERROR }).then(
    ({ data }) => data.valid,
    () => null,
  );
}
