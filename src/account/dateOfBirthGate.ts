import { router } from 'expo-router';

import { isObject } from '@/core/text/textUtils';

/** What the player wanted when the service asked for a date of birth. */
export type DateOfBirthReason = 'tournament' | 'deposit' | 'withdrawal';

export const DATE_OF_BIRTH_ROUTE = '/(app)/(protected)/user/account/date-of-birth';

/** Whether a call was refused because the player has no date of birth on file. */
export function needsDateOfBirth(failure: unknown): boolean {
  if (!isObject(failure)) return false;
  const answer = isObject(failure.response) ? failure.response.data : undefined;
  const body = answer ?? failure.data ?? failure;
  const inBody = isObject(body) ? [body.errors, body.error, body.data] : [];
  return [failure, body, ...inBody].some((place) => isObject(place) && place.needs_date_of_birth === true);
}

/** Opens the confirm-your-age screen after such a refusal; `next` is where the player goes on from there. */
export function routeToDateOfBirthIfNeeded(failure: unknown, reason?: DateOfBirthReason, next?: string): boolean {
  if (!needsDateOfBirth(failure)) return false;
  router.push({ pathname: DATE_OF_BIRTH_ROUTE, params: { ...(reason && { reason }), ...(next && { next }) } });
  return true;
}
