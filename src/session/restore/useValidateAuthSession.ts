import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { loadUserRecord } from '@/account/loadUserRecord';
import { selectUserId } from '@/core/auth/userId';
import { backOff } from '@/core/time/backOff';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { validateAuthSession } from './validateAuthSession';

/** The waits between tries to load a missing user record. Until it is there, the player can't pay for anything. */
const RECORD_RETRY_MS = [5000, 5000, 10_000, 30_000] as const;

/** Restores the session at start-up, and loads the player's record if it is missing. */
export function useValidateAuthSession(): void {
  const store = useAppStore();
  const isReady = useAppSelector(
    ({ appLoading }) => appLoading.completedOnboarding && !appLoading.showOnboardingSplashScreen,
  );
  const { code } = useGlobalSearchParams();
  // A launch from a social sign-in redirect opens its own session.
  const [isReturning] = useState(Boolean(code));

  useEffect(() => {
    if (!isReady || isReturning) return;
    validateAuthSession(store).catch((error: unknown) => console.warn('Error while validating auth session - ', error));
  }, [store, isReady, isReturning]);

  // Tokens and the user record are stored separately, so a launch can find the tokens without the record.
  const lacksUser = useAppSelector((state) => state.auth.isLoggedIn && !state.auth.supportView && !selectUserId(state));
  useEffect(() => {
    if (!lacksUser) return undefined;
    const load = () => void loadUserRecord(store);
    load();
    return backOff(load, RECORD_RETRY_MS);
  }, [store, lacksUser]);
}
