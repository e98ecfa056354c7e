import { spendRefreshToken } from '@/core/api/sessionTokens';
import { setEnableBiometricAuth } from '@/core/auth/authSlice';
import { tokensOf } from '@/core/auth/tokensOf';
import { ItemYesNoEnum, UserLoginProviderEnum } from '@/core/enums';
import { completeBiometricLogin } from '@/session/sessionApi';
import type { AppStore } from '@/store/makeStore';

/**
 * Exchanges the session's refresh token for one that later biometric sign-ins present, and moves the session onto
 * the new tokens at once. Resolves false when the answer lacks the user or a token.
 */
export async function enrolBiometricSignIn(store: AppStore): Promise<boolean> {
  const { deviceId } = store.getState().auth;
  const answer = await completeBiometricLogin(
    UserLoginProviderEnum.BIOMETRIC,
    deviceId,
    { used_biometric_auth: 'Yes' },
    spendRefreshToken,
  );
  const tokens = tokensOf(answer);
  const user = answer.data.auth?.user;
  if (!tokens || !user?.id) return false;
  store.dispatch(
    setEnableBiometricAuth({
      ...tokens,
      enabledBiometricAuth: ItemYesNoEnum.YES,
      isLoggedIn: true,
      biometricAuthToken: tokens.refreshToken,
      deviceId,
      user: { ...user, enabled_biometric: ItemYesNoEnum.YES },
    }),
  );
  return true;
}
