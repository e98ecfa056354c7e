import { useRouter } from 'expo-router';
import { Keyboard } from 'react-native';

import { APP_PASSWORD_RESET_ERROR, GENERAL_APP_ERROR } from '@/core/constants';
import { FormTypes, UserLoginProviderEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { codeExpiryOf, completeAuthStep } from '@/session/authStep';
import { AuthCreatePasswordFormUI } from '@/session/forms/AuthCreatePasswordFormUI';
import { AuthOTPFormUI } from '@/session/forms/AuthOTPFormUI';
import { completeResetPassword, initiateResetPassword, validateResetPassword } from '@/session/sessionApi';
import type { AuthStepsProps } from '@/session/sign-up/SignUpFormUI';
import { useAppStore } from '@/store/hooks';

import { ResetPasswordEmailForm } from './ResetPasswordEmailForm';

type Values = {
  readonly email?: string;
  readonly otp?: string;
  readonly password?: string;
  readonly passwordConfirmation?: string;
};

const { EMAIL } = UserLoginProviderEnum;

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

  const { run: handleFormSubmit } = useAction(async (values: Values) => {
    const { deviceId } = store.getState().auth;
    const { email, otp } = { ...parentFormFields, ...values };
    Keyboard.dismiss();

    if (formType === FormTypes.EMAIL) {
      await completeAuthStep(store, {
        fallback: GENERAL_APP_ERROR,
        request: () => initiateResetPassword(EMAIL, deviceId, { email, loginProvider: EMAIL }),
        onDone: (answer) => {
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
          updateParentFormFields({ ...parentFormFields, otp });
          setFormType(FormTypes.PASSWORD);
        },
      });
    } else {
      const { password, passwordConfirmation } = values;
      await completeAuthStep(store, {
        fallback: APP_PASSWORD_RESET_ERROR,
        request: () =>
          completeResetPassword(EMAIL, deviceId, { email, otp, loginProvider: EMAIL, password, passwordConfirmation }),
        onDone: () => router.replace('/auth/login'),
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
