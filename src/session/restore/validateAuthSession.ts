import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { dbAppLoadingData } from '@/core/app/appLoadingSlice';
import { setAuth, updateAppInitData } from '@/core/auth/authSlice';
import { fetchAppAuthInitData } from '@/core/auth/fetchAppAuthInitData';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { empty } from '@/core/text/textUtils';
import { waitForService } from '@/session/waitForService';
import type { AppStore } from '@/store/makeStore';

/** At start-up, asks the service for this device's session and restores it if the app has none. */
export async function validateAuthSession(store: AppStore): Promise<void> {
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
  if (epoch !== sessionEpoch() || isSignedIn(store) || store.getState().auth.signedOut) return;
  if (isLoggedIn && token) store.dispatch(setAuth({ isLoggedIn, token, refreshToken, user }));
}

function isSignedIn(store: AppStore): boolean {
  const { isLoggedIn, token } = store.getState().auth;
  return isLoggedIn && Boolean(token);
}
