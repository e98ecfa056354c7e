/*
 * Collects an e-mail address and a password, checks them against the sign-in schema and sends them
 * through `completeSignIn`. The request itself comes from `completeEmailLogin`. If the server
 * refuses because the address is not confirmed yet, the form stores the address, shows the
 * server's message and moves to the code step of the sign-up screen. Other refusals are left to
 * `completeSignIn`.
 */
import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View, type TextInput } from 'react-native';

import { showAlert } from '@/core/app/appModalsSlice';
import { APP_EMAIL_LOGIN_CALLBACK_ERROR } from '@/core/constants';
import { AppModalsStoreAlertTypeEnum, UserLoginProviderEnum } from '@/core/enums';
import { isString } from '@/core/text/textUtils';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useCheckedFields } from '@/kit/controls/useCheckedFields';
import { useAction } from '@/kit/data/useAction';
import type { ClientErrorInfo } from '@/kit/messages/clientErrors';
import AuthUtil from '@/session/AuthUtil';
import { completeSignIn } from '@/session/completeSignIn';
import { AuthEmailField } from '@/session/forms/AuthEmailField';
import { useAuthStyles } from '@/session/forms/authStyles';
import { AuthTextField } from '@/session/forms/AuthTextField';
import { OnboardingActionBtn } from '@/session/forms/OnboardingActionBtn';
import { setPendingConfirmation } from '@/session/pendingConfirmation';
import { completeEmailLogin } from '@/session/sessionApi';
import { validateJoiPost } from '@/session/validateJoiPost';
import { useAppStore } from '@/store/hooks';

/** Signs in with e-mail and password. */
export function LoginFormUI() {
  const authStyles = useAuthStyles();
  const store = useAppStore();
  const router = useRouter();
  const passwordField = useRef<TextInput>(null);
  // The address starts with the one of the user in the store, if there is one; the password always
  // starts empty.
  const { values, errors, change } = useCheckedFields(
    () => ({ email: store.getState().auth.user?.email ?? '', password: '' }),
    (typed) => validateJoiPost(AuthUtil.signInAccountSchema, typed),
  );
  // Held from the first render, so that typing does not change which field asks for the focus.
  // With a stored address it is false and the password field is focused instead.
  const [startsAtEmail] = useState(values.email === '');
  const [isPasswordShown, setIsPasswordShown] = useState(false);

  // Returns true when it has dealt with the refusal and false when the failure is not about an
  // unconfirmed address. The `errors` here are the server's and hide the form's own `errors`.
  const confirmEmailFirst = (email: string, { errors }: ClientErrorInfo) => {
    const message = errors.email_not_confirmed;
    // A missing, empty or non-text entry does not count, since the alert needs a message to show.
    if (!isString(message) || !message) return false;
    // Must come before the navigation: the sign-up screen takes the address while it sets up its
    // first state, and without it would start at the e-mail step.
    setPendingConfirmation(email);
    store.dispatch(
      showAlert({
        type: AppModalsStoreAlertTypeEnum.SUCCESS,
        title: 'Confirm your email',
        message,
        confirmText: 'Enter the code',
      }),
    );
    // The sign-up screen looks for exactly this `step` value.
    router.push({ pathname: '/auth/sign-up', params: { step: 'confirm' } });
    return true;
  };

  const { run: submit } = useAction(async () => {
    // Called without a change, `change` checks the present values; a false result stops here,
    // before the keyboard closes or anything is sent.
    if (!change()) return;

    Keyboard.dismiss();
    await completeSignIn(store, {
      fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
      // The device id is read from the store when the request is made, not when the form is drawn.
      request: () => {
        const { EMAIL } = UserLoginProviderEnum;
        return completeEmailLogin(EMAIL, store.getState().auth.deviceId, { ...values, loginProvider: EMAIL });
      },
      // Passes on the address that was submitted, so the code step concerns the same account.
      onRefused: (failure) => confirmEmailFirst(values.email, failure),
    });
  });

  return (
    <View style={authStyles.formFieldsHolder}>
      <AuthEmailField
        label="Your Email"
        value={values.email}
        onChangeText={(email) => change({ email })}
        error={errors.email}
        autoFocus={startsAtEmail}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <AuthTextField
        ref={passwordField}
        heading="Password"
        label="Your Password"
        value={values.password}
        onChangeText={(password) => change({ password })}
        error={errors.password}
        secret={{
          shown: isPasswordShown,
          toggle: values.password ? () => setIsPasswordShown(!isPasswordShown) : undefined,
        }}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        autoFocus={!startsAtEmail}
        returnKeyType="done"
        onSubmitEditing={() => void submit()}
      />
      <Touchable role="link" onPress={() => router.push('/auth/reset-password')} style={styles.reset}>
        <AppText style={authStyles.signUpActionText}>Reset Password?</AppText>
      </Touchable>
      <OnboardingActionBtn label="Continue" onPress={() => void submit()} />
    </View>
  );
}

/**
 * The link is at least 44 high to be easy to press; the margins of -8 above and below make it take
 * only 28 of the form's height.
 */
const styles = StyleSheet.create({
  reset: { alignSelf: 'flex-end', minHeight: 44, justifyContent: 'center', marginVertical: -8 },
});
