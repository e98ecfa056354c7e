/*
 * Runs the password reset one step at a time: the parent owns the step and the fields, and this
 * component picks the form and the request for the current one. Each request goes through
 * completeAuthStep, whose onDone stores what the next step needs before moving on. The last step
 * is harder, since an unanswered request may still have changed the password; settle then checks
 * the code again to find out.
 */
import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { Keyboard } from 'react-native';

import { isRefusal } from '@/core/api/failures';
import { isRateLimited } from '@/core/api/rateLimits';
import { APP_PASSWORD_RESET_ERROR, GENERAL_APP_ERROR } from '@/core/constants';
import { FormTypes, UserLoginProviderEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { codeExpiryOf, completeAuthStep } from '@/session/authStep';
import { AuthCreatePasswordFormUI } from '@/session/forms/AuthCreatePasswordFormUI';
import { AuthOTPFormUI } from '@/session/forms/AuthOTPFormUI';
import {
  type AuthAnswer,
  completeResetPassword,
  initiateResetPassword,
  validateResetPassword,
} from '@/session/sessionApi';
import type { AuthStepsProps } from '@/session/sign-up/SignUpFormUI';
import { useAppStore } from '@/store/hooks';

import { ResetPasswordEmailForm } from './ResetPasswordEmailForm';

/**
 * What the three forms hand in. Each fills its own part, so all fields are optional.
 */
type Values = {
  readonly email?: string;
  readonly otp?: string;
  readonly password?: string;
  readonly passwordConfirmation?: string;
};

const { EMAIL } = UserLoginProviderEnum;
const PROBABLY_SET = 'Your new password should work now. Please sign in with it.';

/**
 * The three steps of a password reset: e-mail address, e-mailed code, new password. None of them signs the player in.
 */
export function ResetPasswordFormUI({
  formType,
  setFormType,
  parentFormFields,
  updateParentFormFields,
}: AuthStepsProps) {
  const store = useAppStore();
  const router = useRouter();
  const whenInFront = useWhenInFront();

  /** The answer to the new password was lost, and the code may have been used up by it. */
  const isInDoubt = useRef(false);

  /**
   * The code was right when it was typed. If it no longer is after a lost answer, the new password has used it up;
   * otherwise it has expired, and the player needs another one.
   */
  async function settle(failure: unknown, body: Values): Promise<{ readonly data: AuthAnswer }> {
    // The flag outlasts this attempt. If the check below gets no answer either, the next attempt
    // can still be refused because of this one, and is then read correctly.
    if (!isRefusal(failure)) isInDoubt.current = true;
    // Resolves to false when the code still works, which also proves that no earlier attempt used
    // it up. A refusal gives true, but a rate limit or another lost answer says nothing about the
    // code and gives false.
    const isCodeSpent = await validateResetPassword(EMAIL, store.getState().auth.deviceId, body).then(
      () => (isInDoubt.current = false),
      (refusal: unknown) => isRefusal(refusal) && !isRateLimited(refusal),
    );
    // Returned as an ordinary answer, so the step ends as a success and the player is sent to sign
    // in.
    if (isCodeSpent && isInDoubt.current) return { data: { success_message: PROBABLY_SET } };
    if (isCodeSpent) setFormType(FormTypes.OTP);
    // The caller still needs the first failure, even when the form has gone back to the code step.
    throw failure;
  }

  const { run: handleFormSubmit } = useAction(async (values: Values) => {
    const { deviceId } = store.getState().auth;
    // What was just typed wins over what the parent holds; the address at the later steps comes
    // from the parent.
    const { email, otp } = { ...parentFormFields, ...values };
    Keyboard.dismiss();

    if (formType === FormTypes.EMAIL) {
      await completeAuthStep(store, {
        fallback: GENERAL_APP_ERROR,
        request: () => initiateResetPassword(EMAIL, deviceId, { email, loginProvider: EMAIL }),
        onDone: (answer) => {
          // Starts a new set of fields, so a code from an earlier round isn't carried along.
          updateParentFormFields({ email, sentOtpExpirationTime: codeExpiryOf(answer) });
          setFormType(FormTypes.OTP);
        },
      });
    } else if (formType === FormTypes.OTP) {
      await completeAuthStep(store, {
        fallback: GENERAL_APP_ERROR,
        request: () => validateResetPassword(EMAIL, deviceId, { email, otp, loginProvider: EMAIL }),
        messageMs: 0,
        onDone: () => {
          // Spreads the old fields because the password step needs the address as well as the
          // code.
          updateParentFormFields({ ...parentFormFields, otp });
          setFormType(FormTypes.PASSWORD);
        },
      });
    } else {
      // Kept apart from the passwords so that settle can check the code without sending them.
      const code = { email, otp, loginProvider: EMAIL };
      const { password, passwordConfirmation } = values;
      await completeAuthStep(store, {
        fallback: APP_PASSWORD_RESET_ERROR,
        request: () =>
          completeResetPassword(EMAIL, deviceId, { ...code, password, passwordConfirmation }).catch((failure) =>
            settle(failure, code),
          ),
        // Either sign of success is enough. The message alone also lets through the answer that
        // settle makes up.
        accepts: ({ auth, success_message }) => Boolean(auth?.user?.id || success_message),
        onDone: () => whenInFront(() => router.replace('/auth/login')),
      });
    }
  });

  if (formType === FormTypes.EMAIL) return <ResetPasswordEmailForm handleFormSubmit={handleFormSubmit} />;
  if (formType === FormTypes.PASSWORD) return <AuthCreatePasswordFormUI handleFormSubmit={handleFormSubmit} />;
  return (
    <AuthOTPFormUI
      resendAs="reset"
      handleFormSubmit={handleFormSubmit}
      parentFormFields={parentFormFields}
      updateParentFormFields={updateParentFormFields}
    />
  );
}
