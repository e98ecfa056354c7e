/*
 * Asks for the six-digit code of a password reset and sends it with the address taken from the
 * route. The text is checked on each change and again on submit, and `completeAuthStep` then runs
 * the request with its overlay, messages and error alert. After a success the login screen
 * replaces this one.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { Keyboard, View } from 'react-native';

import { APP_EMAIL_LOGIN_CALLBACK_ERROR } from '@/core/text/constants';
import { UserLoginProviderEnum } from '@/core/text/enums';
import { useAppStore } from '@/store/hooks';

import { completeAuthStep } from './authStep';
import { useAuthStyles } from './authStyles';
import { AuthTextField } from './AuthTextField';
import AuthUtil from './AuthUtil';
import { OnboardingActionBtn } from './OnboardingActionBtn';
import { initiateResetPassword } from './sessionApi';
import { useOneAtATime } from './useOneAtATime';
import { validateJoiPost } from './validateJoiPost';

/**
 * Overrides the 2 seconds that `completeAuthStep` waits by default before it calls `onDone`.
 */
const MESSAGE_MS = 5000;

/** The code of an e-mailed reset link, for the address that the link names. */
export function CompleteResetPasswordFormUI() {
  const authStyles = useAuthStyles();
  const store = useAppStore();
  const router = useRouter();
  const { emailParam = '' } = useLocalSearchParams();
  const [otp, setOtp] = useState('');
  const [error, setError] = useState('');

  // The check is repeated here because Continue can be pressed before anything is typed, when no
  // error has been set yet.
  const submit = useOneAtATime(async () => {
    const failure = failureOf(otp);
    setError(failure);
    if (failure) return;
    Keyboard.dismiss();
    const { EMAIL } = UserLoginProviderEnum;
    // A route parameter can be a string or an array of strings. Wrapping and flattening handles
    // both: 'a' and ['a', 'b'] each give 'a', and an empty array gives ''.
    const email = [emailParam].flat()[0] ?? '';
    await completeAuthStep(store, {
      fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
      request: () => initiateResetPassword(EMAIL, store.getState().auth.deviceId, { otp, email, loginProvider: EMAIL }),
      messageMs: MESSAGE_MS,
      onDone: () => router.replace('/auth/login'),
    });
  });

  return (
    <View style={authStyles.formFieldsHolder}>
      <AuthTextField
        accessibilityLabel="OTP"
        label="OTP"
        value={otp}
        onChangeText={(text) => {
          setOtp(text);
          // Checks `text`, since `otp` still holds the previous value until the next render.
          setError(failureOf(text));
        }}
        error={error}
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

function failureOf(otp: string): string {
  return validateJoiPost(AuthUtil.resetPasswordOTPInputSchema, { otp })?.otp ?? '';
}
