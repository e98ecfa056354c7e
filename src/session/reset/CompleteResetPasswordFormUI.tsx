/*
 * Shows a single code field and sends what was typed along with the address from the route's
 * parameters. useCheckedFields holds the text and its error, useAction runs the submit, and
 * completeAuthStep takes the request and what to do after it. A finished step leads to the sign-in
 * screen.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { Keyboard, View } from 'react-native';

import { APP_EMAIL_LOGIN_CALLBACK_ERROR } from '@/core/constants';
import { UserLoginProviderEnum } from '@/core/enums';
import { useCheckedFields } from '@/kit/controls/useCheckedFields';
import { useAction } from '@/kit/data/useAction';
import { completeAuthStep } from '@/session/authStep';
import AuthUtil from '@/session/AuthUtil';
import { useAuthStyles } from '@/session/forms/authStyles';
import { AuthTextField } from '@/session/forms/AuthTextField';
import { OnboardingActionBtn } from '@/session/forms/OnboardingActionBtn';
import { initiateResetPassword } from '@/session/sessionApi';
import { validateJoiPost } from '@/session/validateJoiPost';
import { useAppStore } from '@/store/hooks';

const MESSAGE_MS = 5000;

/** The code form of a password reset link. The e-mail address comes from the link. */
export function CompleteResetPasswordFormUI() {
  const authStyles = useAuthStyles();
  const store = useAppStore();
  const router = useRouter();
  const { emailParam = '' } = useLocalSearchParams();
  const { values, errors, change } = useCheckedFields({ otp: '' }, (typed) =>
    validateJoiPost(AuthUtil.resetPasswordOTPInputSchema, typed),
  );

  const { run: submit } = useAction(async () => {
    // Called without a new value, change serves as the gate: a falsy result ends the submit before
    // the keyboard closes or a request goes out.
    if (!change()) return;
    Keyboard.dismiss();
    const { EMAIL } = UserLoginProviderEnum;
    // A route parameter can be a text or an array of texts. flat() makes both an array, the first
    // entry is used, and a missing address becomes an empty text.
    const email = [emailParam].flat()[0] ?? '';
    await completeAuthStep(store, {
      fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
      request: () =>
        initiateResetPassword(EMAIL, store.getState().auth.deviceId, { ...values, email, loginProvider: EMAIL }),
      messageMs: MESSAGE_MS,
      // Replacing the route keeps this form out of the way when the player goes back from the
      // sign-in screen.
      onDone: () => router.replace('/auth/login'),
    });
  });

  return (
    <View style={authStyles.formFieldsHolder}>
      <AuthTextField
        accessibilityLabel="OTP"
        label="OTP"
        value={values.otp}
        onChangeText={(otp) => change({ otp })}
        error={errors.otp}
        keyboardType="number-pad"
        inputMode="numeric"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        maxLength={6}
        returnKeyType="done"
      />
      <OnboardingActionBtn label="Continue" onPress={() => void submit()} />
    </View>
  );
}
