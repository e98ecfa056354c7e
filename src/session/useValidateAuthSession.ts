import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { setAuth, updateAppInitData } from '@/core/auth/authSlice';
import { fetchAppAuthInitData } from '@/core/auth/fetchAppAuthInitData';
import { setShowProcessingOverlay } from '@/core/settings/appFormsDataSlice';
import { dbAppLoadingData } from '@/core/settings/appLoadingSlice';
import { empty } from '@/core/text/textUtils';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { AppStore } from '@/store/makeStore';

/** At start asks the service for this device's session, and takes it up when the app holds none. */
export function useValidateAuthSession(): void {
  const store = useAppStore();
  const isReady = useAppSelector(
    ({ appLoading }) => appLoading.completedOnboarding && !appLoading.showOnboardingSplashScreen,
  );
  const { code } = useGlobalSearchParams();
  // A start that returns from a provider's page opens a session of its own.
  const [isReturning] = useState(Boolean(code));

  useEffect(() => {
    if (!isReady || isReturning) return;
    validateAuthSession(store).catch((error: unknown) => console.warn('Error while validating auth session - ', error));
  }, [store, isReady, isReturning]);
}

async function validateAuthSession(store: AppStore): Promise<void> {
  if ((await dbAppLoadingData())?.completedOnboarding !== true) return;
  // Signed in, there is nothing to wait for.
  const holdsPlayer = !isSignedIn(store);
  if (holdsPlayer) store.dispatch(setShowProcessingOverlay(true));
  try {
    const { authEntity, appInitData } = await fetchAppAuthInitData();
    if (!empty(appInitData)) store.dispatch(updateAppInitData(appInitData));
    const { isLoggedIn, token, refreshToken, user } = authEntity.value;
    if (isLoggedIn && token && !isSignedIn(store)) store.dispatch(setAuth({ isLoggedIn, token, refreshToken, user }));
  } finally {
    if (holdsPlayer) store.dispatch(setShowProcessingOverlay(false));
  }
}

function isSignedIn(store: AppStore): boolean {
  const { isLoggedIn, token } = store.getState().auth;
  return isLoggedIn && Boolean(token);
}
