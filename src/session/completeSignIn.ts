import { router } from 'expo-router';

import type { ApiResponse } from '@/core/api/apiTypes';
import { formatWait, isRateLimited } from '@/core/api/rateLimits';
import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { showAlert } from '@/core/app/appModalsSlice';
import { setAuth } from '@/core/auth/authSlice';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import { isObject } from '@/core/text/textUtils';
import { parseClientError, type ClientErrorInfo } from '@/kit/messages/clientErrors';
import type { AppStore } from '@/store/makeStore';

import { tokensOf, type AuthAnswer } from './sessionApi';

type Road = {
  readonly request: () => Promise<ApiResponse<AuthAnswer>>;
  /** What the player reads when the failure itself says nothing. */
  readonly fallback: string;
  /** The credential itself opened the session, without a password. */
  readonly isBiometric?: boolean;
  /** A road's own answer to a refusal; true when there is nothing left to say. */
  readonly onRefused?: (failure: ClientErrorInfo) => boolean;
};

/** How every sign-in ends: in a session, on the second-factor screen, or in an alert that says what to do. */
export async function completeSignIn(
  store: AppStore,
  { request, fallback, isBiometric, onRefused }: Road,
): Promise<void> {
  store.dispatch(setShowProcessingOverlay(true));
  let failure: ClientErrorInfo = { message: '', errors: {} };
  try {
    const answer = await request();
    if (routeIfTwoFactorRequired(answer.data)) return;
    const tokens = tokensOf(answer);
    const user = answer.data.auth?.user;
    if (tokens && user?.id) {
      const credential = isBiometric ? { biometricAuthToken: tokens.refreshToken } : {};
      // Whatever shows the way on listens to the store: the signed-out screens are gone at once.
      store.dispatch(setAuth({ ...tokens, user, isLoggedIn: true, ...credential }));
      return;
    }
  } catch (error) {
    failure = readFailure(error);
  } finally {
    store.dispatch(setShowProcessingOverlay(false));
  }
  if (!onRefused?.(failure)) showSignInError(store, failure.message || fallback, failure.errors);
}

export function showSignInError(
  store: AppStore,
  message: string,
  errors: Readonly<Record<string, unknown>> = {},
): void {
  store.dispatch(showAlert({ type: AppModalsStoreAlertTypeEnum.ERROR, title: '', message, errors, confirmText: 'Ok' }));
}

function routeIfTwoFactorRequired({ auth }: AuthAnswer): boolean {
  if (!auth?.requires_2fa || !auth.challenge_token) return false;
  router.push({ pathname: '/auth/2fa-verify', params: { token: String(auth.challenge_token) } });
  return true;
}

export function readFailure(error: unknown): ClientErrorInfo {
  const failure = parseClientError(error);
  if (!isRateLimited(error) || !isObject(error) || !failure.message) return failure;
  return {
    ...failure,
    message: `${failure.message} Try again in ${formatWait(Number(error.retry_after_seconds) * 1000)}.`,
  };
}
