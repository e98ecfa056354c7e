import { router } from 'expo-router';

import { needsDateOfBirth } from './needsDateOfBirth';

/** What the player wanted when the service asked for a date of birth. */
export type DateOfBirthReason = 'tournament' | 'deposit' | 'withdrawal';

export const DATE_OF_BIRTH_ROUTE = '/(app)/(protected)/user/account/date-of-birth';

/** Opens the confirm-your-age screen after such a refusal; `next` is where the player goes on from there. */
export function routeToDateOfBirthIfNeeded(failure: unknown, reason?: DateOfBirthReason, next?: string): boolean {
  if (!needsDateOfBirth(failure)) return false;
  router.push({ pathname: DATE_OF_BIRTH_ROUTE, params: { ...(reason && { reason }), ...(next && { next }) } });
  return true;
}
