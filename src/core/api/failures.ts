import { isObject, isString } from '@/core/text/textUtils';

import type { ApiFailure } from './apiTypes';
import { messageOf } from './messageOf';

/** What a request fails with when its player has left before the answer came. The answer itself reaches nobody. */
export const SESSION_ENDED: ApiFailure = { outcome: 'unknown', session_ended: true };

/** What the script engine throws at a bug. Its message is for the log, not for a player. */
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

/** The service itself said no, so nothing happened. After any other failure the request may have gone through. */
export function isRefusal(caught: unknown): boolean {
  return isObject(caught) && caught.outcome === 'refused';
}
