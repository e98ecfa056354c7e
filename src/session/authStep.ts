import type { ApiResponse } from '@/core/api/apiTypes';
import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { hideAlert } from '@/core/app/appModalsSlice';
import { sleep } from '@/core/time/sleep';
import type { ClientErrorInfo } from '@/kit/messages/clientErrors';
import { savedAlert } from '@/kit/messages/savedAlert';
import type { AppStore } from '@/store/makeStore';

import { readFailure, showSignInError } from './completeSignIn';
import type { AuthAnswer } from './sessionApi';

/** The values entered so far, carried from step to step. It never holds a password. */
export type AuthFormFields = {
  readonly email: string;
  readonly otp?: string;
  /** See `codeExpiryOf`. */
  readonly sentOtpExpirationTime?: string;
  readonly first_name?: string;
  readonly last_name?: string;
  readonly phone_code?: string;
  readonly phone_number?: string;
  readonly country_code?: string;
  readonly date_of_birth?: string;
  readonly marketing_opt_in?: boolean;
};

type Step = {
  readonly request: () => Promise<Pick<ApiResponse<AuthAnswer>, 'data'>>;
  /** The error text to show when the failure has no message. */
  readonly fallback: string;
  /** Whether the response counts as a success. By default it must contain the user's id. */
  readonly accepts?: (answer: AuthAnswer) => boolean;
  /** How long the service's success message shows before the next step; 0 skips the message. */
  readonly messageMs?: number;
  readonly onDone: (answer: AuthAnswer) => void;
};

const MESSAGE_MS = 2000;

/** Runs one step of sign-up or password reset: calls `onDone` on success, and shows an error alert otherwise. */
export async function completeAuthStep(
  store: AppStore,
  { request, fallback, accepts = namesAccount, messageMs = MESSAGE_MS, onDone }: Step,
): Promise<void> {
  let answer: AuthAnswer = {};
  let failure: ClientErrorInfo = { message: '', errors: {} };
  store.dispatch(setShowProcessingOverlay(true));
  try {
    answer = (await request()).data;
  } catch (error) {
    failure = readFailure(error);
  } finally {
    store.dispatch(setShowProcessingOverlay(false));
  }
  if (!accepts(answer)) {
    showSignInError(store, failure.message || fallback, failure.errors);
    return;
  }
  const message = answer.success_message;
  if (message && messageMs > 0) {
    store.dispatch(savedAlert(message));
    await sleep(messageMs);
    store.dispatch(hideAlert());
  }
  onDone(answer);
}

/** When a code that was just sent expires, or empty. */
export function codeExpiryOf({ auth }: AuthAnswer): string {
  return auth?.user?.otp_expiration_time ?? '';
}

function namesAccount({ auth }: AuthAnswer): boolean {
  return Boolean(auth?.user?.id);
}
