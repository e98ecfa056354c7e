/*
 * Collects a new password and its confirmation, for sign-up and for password reset.
 * `useCheckedFields` keeps both values and checks them as a pair with the reset schema, and the
 * parent's handler receives them once they pass. While a password is present, a strength list
 * under the first field explains what it lacks. Sign-up differs in its heading and in the legal
 * notes above the button.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { openLegal } from '@/account/legalUrls';
import { AppText } from '@/kit/controls/AppText';
import { useCheckedFields } from '@/kit/controls/useCheckedFields';
import { useAction } from '@/kit/data/useAction';
import AuthUtil from '@/session/AuthUtil';
import { validateJoiPost } from '@/session/validateJoiPost';

import { useAuthStyles } from './authStyles';
import { AuthTextField } from './AuthTextField';
import { OnboardingActionBtn } from './OnboardingActionBtn';
import { PasswordStrength } from './PasswordStrength';

/**
 * The handler gets the confirmation as well, although by then it equals the password.
 */
type Props = {
  readonly handleFormSubmit: (values: { readonly password: string; readonly passwordConfirmation: string }) => unknown;
  readonly isSignUp?: boolean;
};

/** The step in which a player chooses a password. It is not trimmed. */
export function AuthCreatePasswordFormUI({ handleFormSubmit, isSignUp = false }: Props) {
  const authStyles = useAuthStyles();
  // Lets the keyboard's next key move from the first field to the second;
  // `submitBehavior="submit"` keeps the first from losing focus on its own.
  const confirmationField = useRef<TextInput>(null);
  // The check needs both values each time, since the confirmation is compared with the password:
  // editing either one can make or break the match.
  const { values, errors, change } = useCheckedFields({ password: '', passwordConfirmation: '' }, (typed) =>
    validateJoiPost(AuthUtil.resetPasswordPasswordInputSchema, typed),
  );
  const [isShown, setIsShown] = useState(false);
  // One state serves both fields, so revealing one password reveals the other too.
  const secret = { shown: isShown, toggle: () => setIsShown(!isShown) };

  // `change()` with no argument is the last check, and a false result stops before the handler.
  // The `&&` passes on what the handler returns, so `useAction` receives its promise if there is
  // one. The done key of the second field and the button share this function.
  const { run: submit } = useAction(() => change() && handleFormSubmit(values));

  return (
    <View style={[authStyles.formFieldsHolder, styles.form]}>
      <AuthTextField
        heading={isSignUp ? 'Password' : 'New Password'}
        label="Your Password"
        value={values.password}
        onChangeText={(password) => change({ password })}
        // No message here: the rule list below the field shows what is missing.
        error={Boolean(errors.password)}
        secret={secret}
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="new-password"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => confirmationField.current?.focus()}
      />
      {values.password ? <PasswordStrength password={values.password} /> : null}
      <AuthTextField
        ref={confirmationField}
        heading="Confirm Password"
        label="Confirm Password"
        value={values.passwordConfirmation}
        onChangeText={(passwordConfirmation) => change({ passwordConfirmation })}
        error={errors.passwordConfirmation}
        secret={secret}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="new-password"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      {isSignUp ? (
        <View style={styles.notes}>
          <AppText muted>
            By continuing you confirm the details you gave are your own and you accept the{' '}
            <AppText
              accessibilityRole="link"
              onPress={() => void openLegal('officialRules')}
              weight="bold"
              color="accent"
            >
              Official Rules
            </AppText>
            .
          </AppText>
          <AppText muted>
            We'll occasionally email you about new games, tournaments and offers. You can turn this off any time in
            Settings → Notifications.
          </AppText>
        </View>
      ) : null}
      <OnboardingActionBtn label="Continue" onPress={submit} />
    </View>
  );
}

/**
 * `form` comes after `formFieldsHolder` in the style array, so its gap wins over one set there.
 */
const styles = StyleSheet.create({
  form: { gap: 18 },
  notes: { gap: 10 },
});
