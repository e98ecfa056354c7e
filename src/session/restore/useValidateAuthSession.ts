import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { loadUserRecord } from '@/account/loadUserRecord';
import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { dbAppLoadingData } from '@/core/app/appLoadingSlice';
import { setAuth, updateAppInitData } from '@/core/auth/authSlice';
import { fetchAppAuthInitData } from '@/core/auth/fetchAppAuthInitData';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { selectUserId } from '@/core/auth/userId';
import { empty } from '@/core/text/textUtils';
import { backOff } from '@/core/time/backOff';
import { waitForService } from '@/session/waitForService';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { AppStore } from '@/store/makeStore';

/** The waits between tries to load a missing user record. Until it is there, the player can't pay for anything. */
const RECORD_RETRY_MS = [5000, 5000, 10_000, 30_000] as const;

/** At start-up, asks the service for this device's session and restores it if the app has none. */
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

async function validateAuthSession(store: AppStore): Promise<void> {
  if ((await dbAppLoadingData())?.completedOnboarding !== true) return;
  const restored = restoreSession(store);
  // A player who is already signed in is not made to wait.
  if (!isSignedIn(store)) {
    store.dispatch(setShowProcessingOverlay(true));
    await waitForService(restored).finally(() => store.dispatch(setShowProcessingOverlay(false)));
  }
  await restored;
}

async function restoreSession(store: AppStore): Promise<void> {
  const epoch = sessionEpoch();
  const { authEntity, appInitData } = await fetchAppAuthInitData();
  if (!empty(appInitData)) store.dispatch(updateAppInitData(appInitData));
  const { isLoggedIn, token, refreshToken, user } = authEntity.value;
  // If the wait timed out, the player may have signed in, or in and out, since.
  if (epoch !== sessionEpoch() || isSignedIn(store)) return;
  if (isLoggedIn && token) store.dispatch(setAuth({ isLoggedIn, token, refreshToken, user }));
}

function isSignedIn(store: AppStore): boolean {
  const { isLoggedIn, token } = store.getState().auth;
  return isLoggedIn && Boolean(token);
}
