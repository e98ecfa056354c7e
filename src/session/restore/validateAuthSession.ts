import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { dbAppLoadingData } from '@/core/app/appLoadingSlice';
import { setAuth, updateAppInitData } from '@/core/auth/authSlice';
import { setEdgeCountry } from '@/core/auth/detectCountry';
import { fetchDeviceSession } from '@/core/auth/fetchDeviceSession';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { empty } from '@/core/text/textUtils';
import { revokePushRegistration } from '@/notifications/push/pushRegistration';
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
  const found = await fetchDeviceSession(store.getState().auth.deviceId, { epoch }).catch(() => null);
  if (!found) return console.warn('The service did not say whether this device has a session.');
  const { appInitData, session } = found;
  if (appInitData && !empty(appInitData)) {
    setEdgeCountry(appInitData.CLIENT_COUNTRY_CODE);
    store.dispatch(updateAppInitData(appInitData));
  }
  // If the wait timed out, the player may have signed in, or in and out, since.
  if (!session || epoch !== sessionEpoch() || isSignedIn(store)) return;
  // The service hasn't heard of a sign-out, and would go on sending the player's messages to this phone.
  if (store.getState().auth.signedOut) void revokePushRegistration(session);
  else store.dispatch(setAuth({ isLoggedIn: true, ...session }));
}

function isSignedIn(store: AppStore): boolean {
  const { isLoggedIn, token } = store.getState().auth;
  return isLoggedIn && Boolean(token);
}
