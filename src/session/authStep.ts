import type { ApiResponse } from '@/core/api/apiTypes';
import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { hideAlert, showAlert } from '@/core/app/appModalsSlice';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import type { ClientErrorInfo } from '@/kit/messages/clientErrors';
import type { AppStore } from '@/store/makeStore';

import { readFailure, showSignInError } from './completeSignIn';
import type { AuthAnswer } from './sessionApi';

/** What the player has answered so far, carried from step to step. A password is never part of it. */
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
  readonly request: () => Promise<ApiResponse<AuthAnswer>>;
  /** What the player reads when the failure itself says nothing. */
  readonly fallback: string;
  /** By default the answer must name the account. */
  readonly accepts?: (answer: AuthAnswer) => boolean;
  /** How long a message of the service holds the next step back; 0 leaves the message out. */
  readonly messageMs?: number;
  readonly onDone: (answer: AuthAnswer) => void;
};

const MESSAGE_MS = 2000;
export const CODE_LIFE_MS = 60 * 60 * 1000;

/** One step of signing up or resetting: on to the next, or an alert that says what to do. */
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
    const { SUCCESS } = AppModalsStoreAlertTypeEnum;
    store.dispatch(
      showAlert({
        type: SUCCESS,
        title: '',
        message,
        hideButton: true,
        titleIcon: 'check-circle-outline',
        confirmText: 'Ok',
      }),
    );
    await new Promise((resolve) => setTimeout(resolve, messageMs));
    store.dispatch(hideAlert());
  }
  onDone(answer);
}

/** When a code that has just been sent expires, or empty. On a phone whose clock is behind, its hour begins now. */
export function codeExpiryOf({ auth }: AuthAnswer): string {
  const expiry = Date.parse(auth?.user?.otp_expiration_time ?? '');
  return Number.isNaN(expiry) ? '' : new Date(Math.min(expiry, Date.now() + CODE_LIFE_MS)).toISOString();
}

function namesAccount({ auth }: AuthAnswer): boolean {
  return Boolean(auth?.user?.id);
}
