import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { endStoredSession, setLogout } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { SocialProvidersEnum } from '@/core/enums';
import { revokePushRegistration } from '@/notifications/push/pushRegistration';
import { signOutNativeFacebook } from '@/platform/facebookSignIn';
import { signOutNativeGoogle } from '@/platform/googleSignIn';
import type { AppStore } from '@/store/makeStore';

import { logoutAuthUser } from './sessionApi';
import { waitForService } from './waitForService';

/** Signs the player out of this device, whatever the network or the service says. `endSession` tells the service. */
export async function signOut(
  { dispatch, getState }: AppStore,
  endSession: () => Promise<unknown> = () => logoutAuthUser(getState().auth.deviceId, {}),
): Promise<void> {
  const wasUsed = getState().auth.user?.loginProvider === SocialProvidersEnum.FACEBOOK;
  const hasSessionEnded = watchSession();
  dispatch(setShowProcessingOverlay(true));
  // The player may close the app before the service has answered.
  dispatch(endStoredSession());
  await revokePushRegistration(getState().auth);
  try {
    if (!hasSessionEnded()) await waitForService(endSession());
  } catch (failure) {
    console.warn('best-effort server logout failed:', failure);
  }
  await Promise.all([signOutNativeGoogle(), signOutNativeFacebook({ wasUsed })]);
  // Another refused request may have ended the session first, and somebody else may be signed in by now.
  if (hasSessionEnded()) return;
  // The store's logout handler navigates to the sign-in screen.
  dispatch(setLogout());
  dispatch(setShowProcessingOverlay(false));
}
