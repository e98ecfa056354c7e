import { isObject } from '@/core/text/textUtils';

import type { ApiFailure } from './apiTypes';

/** Whatever was caught, as a record whose fields can be read: `asFailure(error).kyc_required`. */
export function asFailure(caught: unknown): ApiFailure {
  const fields = isObject(caught) ? caught : {};
  return { ...fields, outcome: isRefusal(caught) ? 'refused' : 'unknown' };
}

/** The service itself said no, so nothing happened. After any other failure the request may have gone through. */
export function isRefusal(caught: unknown): boolean {
  return isObject(caught) && caught.outcome === 'refused';
}
