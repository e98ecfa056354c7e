import { router } from 'expo-router';

import { useWhenInFront } from '@/kit/data/useWhenInFront';

import { needsDateOfBirth } from './needsDateOfBirth';

/** What the player wanted when the service asked for a date of birth. */
export type DateOfBirthReason = 'tournament' | 'deposit' | 'withdrawal';

export const DATE_OF_BIRTH_ROUTE = '/(app)/(protected)/user/account/date-of-birth';

/**
 * The returned function tells whether a failure asks for the date of birth, and then opens the confirm-your-age screen
 * once the player is on this screen. `next` is where they go on from there.
 */
export function useDateOfBirthGate(reason: DateOfBirthReason): (failure: unknown, next: string) => boolean {
  const whenInFront = useWhenInFront();
  return (failure, next) => {
    if (!needsDateOfBirth(failure)) return false;
    whenInFront(() => router.push({ pathname: DATE_OF_BIRTH_ROUTE, params: { reason, next } }));
    return true;
  };
}
