import { isRefusal } from '@/core/api/failures';
import { settleTokens } from '@/core/api/installInterceptors';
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
  await settleTokens();
  const { deviceId, refreshToken } = store.getState().auth;
  const exchange = (token: string | null) =>
    completeBiometricLogin(UserLoginProviderEnum.BIOMETRIC, deviceId, {
      refresh_token: token ?? '',
      used_biometric_auth: 'Yes',
    });
  const answer = await exchange(refreshToken).catch((failure: unknown) => {
    // An earlier try without an answer has used the token up. The refusal made the API client fetch a new one.
    const renewed = store.getState().auth.refreshToken;
    return isRefusal(failure) && renewed !== refreshToken ? exchange(renewed) : Promise.reject(failure);
  });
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
