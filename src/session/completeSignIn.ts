import { router } from 'expo-router';

import type { ApiResponse } from '@/core/api/apiTypes';
import { formatWait, isRateLimited } from '@/core/api/rateLimits';
import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { showAlert } from '@/core/app/appModalsSlice';
import { setAuth } from '@/core/auth/authSlice';
import { tokensOf } from '@/core/auth/tokensOf';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import { isObject } from '@/core/text/textUtils';
import { parseClientError, type ClientErrorInfo } from '@/kit/messages/clientErrors';
import type { AppStore } from '@/store/makeStore';

import { type AuthAnswer } from './sessionApi';
import { setSignInChallenge } from './two-factor/signInChallenge';

type SignInFlow = {
  readonly request: () => Promise<ApiResponse<AuthAnswer>>;
  /** The error text to show when the failure has no message. */
  readonly fallback: string;
  /** The sign-in used the stored biometric credential. */
  readonly isBiometric?: boolean;
  /** Lets the flow handle a failure itself. Returning true suppresses the error alert. */
  readonly onRefused?: (failure: ClientErrorInfo) => boolean;
};

/** Runs a sign-in request. It ends in a session, on the second-factor screen or in an error alert. */
export async function completeSignIn(
  store: AppStore,
  { request, fallback, isBiometric, onRefused }: SignInFlow,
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
      // No navigation here: the signed-out screens unmount at once, and `SessionRoutes` moves the player on.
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
  setSignInChallenge(auth.challenge_token);
  router.push('/auth/2fa-verify');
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
