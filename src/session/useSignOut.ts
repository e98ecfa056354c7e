import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { setLogout } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { SocialProvidersEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { revokePushRegistration } from '@/notifications/push/pushRegistration';
import { signOutNativeFacebook } from '@/platform/facebookSignIn';
import { signOutNativeGoogle } from '@/platform/googleSignIn';
import { gameSync } from '@/play/attempt/gameSync';
import { useAppDispatch, useAppStore } from '@/store/hooks';

import { logoutAuthUser } from './sessionApi';
import { waitForService } from './waitForService';

/** Signs the player out of this device, whatever the network or the service says. */
export function useSignOut(): () => Promise<void> {
  const dispatch = useAppDispatch();
  const store = useAppStore();

  // Runs once for a double press: a second, slower sign-out would end the session of whoever signs in next.
  const signOut = useAction(async () => {
    const wasUsed = store.getState().auth.user?.loginProvider === SocialProvidersEnum.FACEBOOK;
    const hasSessionEnded = watchSession();
    dispatch(setShowProcessingOverlay(true));
    await revokePushRegistration(store.getState().auth);
    try {
      if (!hasSessionEnded()) await waitForService(logoutAuthUser(store.getState().auth.deviceId, {}));
    } catch (failure) {
      console.warn('best-effort server logout failed:', failure);
    }
    await Promise.all([signOutNativeGoogle(), signOutNativeFacebook({ wasUsed })]);
    // Another refused request may have ended the session first, and somebody else may be signed in by now.
    if (hasSessionEnded()) return;
    // The store's logout handler navigates to the sign-in screen.
    dispatch(setLogout());
    void gameSync.clearGameSync();
    dispatch(setShowProcessingOverlay(false));
  });
  return signOut.run;
}
