/*
 * Drives an e-mail sign-up with one submit handler that branches on `formType`: the details are
 * validated, then the account is created with a password, then it is completed with the code. The
 * fields gathered so far belong to the parent and come back as props, so a later step can send
 * what an earlier one collected. Both of the first two steps store the merged fields before they
 * switch the form.
 */
import { Keyboard } from 'react-native';

import { signupExtras } from '@/core/analytics/signupMemory';
import { detectCountry } from '@/core/auth/detectCountry';
import { APP_EMAIL_LOGIN_CALLBACK_ERROR, APP_EMAIL_VALIDATE_CREATE_ACCOUNT_CALLBACK_ERROR } from '@/core/constants';
import { FormTypes, UserLoginProviderEnum } from '@/core/enums';
import { useAction } from '@/kit/data/useAction';
import { codeExpiryOf, completeAuthStep, type AuthFormFields } from '@/session/authStep';
import { completeSignIn } from '@/session/completeSignIn';
import { AuthCreatePasswordFormUI } from '@/session/forms/AuthCreatePasswordFormUI';
import { AuthOTPFormUI } from '@/session/forms/AuthOTPFormUI';
import { completeCreateAccount, createAccount, validateCreateAccount } from '@/session/sessionApi';
import { useAppStore } from '@/store/hooks';

import { SignUpEmailForm } from './SignUpEmailForm';

export type AuthStepsProps = {
  readonly formType: FormTypes;
  readonly setFormType: (step: FormTypes) => void;
  readonly parentFormFields: AuthFormFields;
  readonly updateParentFormFields: (fields: AuthFormFields) => void;
};

type Values = Partial<AuthFormFields> & { readonly password?: string; readonly passwordConfirmation?: string };

const { EMAIL } = UserLoginProviderEnum;

/** Signing up by e-mail: the details, a password, the code that is e-mailed. */
export function SignUpFormUI({ formType, setFormType, parentFormFields, updateParentFormFields }: AuthStepsProps) {
  const store = useAppStore();

  // The password and its confirmation are taken out here, so they do not reach `fields` or the
  // parent's state. Only the request that creates the account carries them.
  const { run: handleFormSubmit } = useAction(async ({ password, passwordConfirmation, ...values }: Values) => {
    // Newly submitted values win over the parent's. A submit need only pass its own step's fields.
    const fields = { ...parentFormFields, ...values };
    const { deviceId } = store.getState().auth;
    Keyboard.dismiss();

    if (formType === FormTypes.EMAIL) {
      await completeAuthStep(store, {
        fallback: APP_EMAIL_VALIDATE_CREATE_ACCOUNT_CALLBACK_ERROR,
        request: async () => validateCreateAccount(EMAIL, deviceId, await detailsOf(fields)),
        // Both are required: a success message without an e-mail in `auth` does not count as
        // accepted.
        accepts: ({ auth, success_message }) => Boolean(auth?.email && success_message),
        messageMs: 0,
        onDone: () => {
          updateParentFormFields(fields);
          setFormType(FormTypes.PASSWORD);
        },
      });
    } else if (formType === FormTypes.PASSWORD) {
      await completeAuthStep(store, {
        fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
        request: async () =>
          createAccount(EMAIL, deviceId, {
            ...(await detailsOf(fields)),
            password,
            passwordConfirmation,
            marketing_opt_in: fields.marketing_opt_in === true,
            ...signupExtras(),
          }),
        onDone: (answer) => {
          // The code's expiry travels with the fields because the code form gets its data through
          // `parentFormFields`.
          updateParentFormFields({ ...fields, sentOtpExpirationTime: codeExpiryOf(answer) });
          setFormType(FormTypes.OTP);
        },
      });
    } else {
      // Reached for any form type other than the two above, which matches the final return below.
      const { email, otp } = fields;
      await completeSignIn(store, {
        fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
        request: () => completeCreateAccount(EMAIL, deviceId, { email, otp, loginProvider: EMAIL }),
      });
    }
  });

  if (formType === FormTypes.EMAIL) return <SignUpEmailForm handleFormSubmit={handleFormSubmit} />;
  if (formType === FormTypes.PASSWORD) return <AuthCreatePasswordFormUI isSignUp handleFormSubmit={handleFormSubmit} />;
  return (
    <AuthOTPFormUI
      handleFormSubmit={handleFormSubmit}
      parentFormFields={parentFormFields}
      updateParentFormFields={updateParentFormFields}
    />
  );
}

async function detailsOf(fields: AuthFormFields) {
  // The defaults keep the word "undefined" out of the joined phone: '+44' and '7000' give
  // '+447000', and with both missing the phone is ''.
  const { email, first_name, last_name, phone_code = '', phone_number = '', date_of_birth } = fields;
  // `||` makes an empty country count as missing too. If detection also finds nothing, the spread
  // below leaves the key out altogether.
  const country_code = fields.country_code || (await detectCountry());
  return {
    email,
    first_name,
    last_name,
    phone: phone_code + phone_number,
    date_of_birth,
    ...(country_code && { country_code }),
    loginProvider: EMAIL,
  };
}
