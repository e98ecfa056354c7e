/*
 * Signs in with a stored credential once the biometric prompt has succeeded. A missing credential
 * and one that the server refuses end alike: biometric sign-in is switched off in the store and
 * the player is told to set it up again.
 */
import { setDisableBiometricAuth } from '@/core/auth/authSlice';
import { readBiometricCredential, readSecureAuthTokens } from '@/core/auth/secureRecords';
import { APP_BIOMETRIC_LOGIN_CALLBACK_ERROR, BIOMETRICS_CONFIG } from '@/core/constants';
import { UserLoginProviderEnum } from '@/core/enums';
import { confirmBiometrics } from '@/platform/biometrics';
import { completeSignIn, showSignInError } from '@/session/completeSignIn';
import { completeBiometricLogin } from '@/session/sessionApi';
import type { AppStore } from '@/store/makeStore';

const SET_UP_AGAIN =
  'Biometric sign-in needs to be set up again. Please sign in again, then re-enable biometrics in Settings.';

/** Shows the biometric prompt and, on a match, exchanges the stored credential for a session. */
export async function signInWithBiometrics(store: AppStore): Promise<void> {
  // A failed or dismissed prompt ends quietly, before any credential is read.
  if (!(await confirmBiometrics(BIOMETRICS_CONFIG))) return;
  // `||` rather than `??`, so an empty credential also falls back to the token in the secure auth
  // record.
  const credential =
    (await readBiometricCredential())?.credential || (await readSecureAuthTokens())?.biometricAuthToken;
  if (!credential) {
    askForNewSetUp(store);
    return;
  }
  await completeSignIn(store, {
    fallback: APP_BIOMETRIC_LOGIN_CALLBACK_ERROR,
    isBiometric: true,
    request: () =>
      completeBiometricLogin(UserLoginProviderEnum.BIOMETRIC, store.getState().auth.deviceId, {
        refresh_token: credential,
        used_biometric_auth: 'Yes',
      }),
    onRefused: (failure) => {
      // The whole failure is searched as text, so the wording may stand in any field; 'Invalid
      // refresh token' and 'InvalidRefreshToken' both match. Other failures, such as a lost
      // connection, leave the enrolment on.
      const isRefusedCredential = /invalid\s*refresh\s*token|refreshtoken/i.test(JSON.stringify(failure));
      if (isRefusedCredential) askForNewSetUp(store);
      return isRefusedCredential;
    },
  });
}

function askForNewSetUp(store: AppStore): void {
  store.dispatch(setDisableBiometricAuth());
  showSignInError(store, SET_UP_AGAIN);
}
