import { empty, isObject, isString } from '@/core/text/textUtils';

import type { ApiFailure } from './apiTypes';
import { messageOf } from './messageOf';

/** The failure of a request whose session ended before the response arrived. The response itself is discarded. */
export const SESSION_ENDED: ApiFailure = { outcome: 'unknown', session_ended: true };

/** Error types that mean a programming bug. Their messages are logged, never shown to a player. */
const BUGS = [TypeError, RangeError, ReferenceError, SyntaxError];

/** Whatever was caught, as a record whose fields can be read: `asFailure(error).kyc_required`. */
export function asFailure(caught: unknown): ApiFailure {
  if (BUGS.some((kind) => caught instanceof kind)) {
    console.error(caught);
    return { outcome: 'unknown' };
  }
  // A thunk rejects with a bare text, and a spread leaves out an Error's message.
  const message = isString(caught) ? caught : messageOf(caught);
  return { ...(isObject(caught) && caught), message, outcome: isRefusal(caught) ? 'refused' : 'unknown' };
}

/** Codes that only the service itself gives a refusal, which may then have neither `success` nor `error`. */
const REFUSAL_CODES: readonly unknown[] = ['chat_muted'];

/**
 * Whether an answer without success is a refusal. The service may leave `success` out of one. Then only a rate limit, an
 * `error` or a known `code` counts: a bare `message` may be a gateway's, after the request has gone through.
 */
export function outcomeOf(status: number, body: Readonly<Record<string, unknown>>): ApiFailure['outcome'] {
  const { success, data, error, errors, code } = body;
  if (status === 408 || status >= 500) return 'unknown';
  if (success === false) return 'refused';
  if (!empty(success)) return 'unknown';
  const hasError = !empty(error) || !empty(errors) || REFUSAL_CODES.includes(code);
  const isError = status === 429 || (hasError && (status >= 400 || (status < 300 && empty(data))));
  return isError ? 'refused' : 'unknown';
}

/** The service itself said no, so nothing happened. After any other failure the request may have gone through. */
export function isRefusal(caught: unknown): boolean {
  return isObject(caught) && caught.outcome === 'refused';
}

/** The refusal is about the request itself. Otherwise the same request may succeed later. */
export function isFinalRefusal(caught: unknown): boolean {
  return isRefusal(caught) && isObject(caught) && !caught.token_expired && !caught.rate_limited;
}
