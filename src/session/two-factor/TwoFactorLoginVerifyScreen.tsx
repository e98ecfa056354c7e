/*
 * Asks for the second factor of a sign-in and submits it against a challenge taken when the screen
 * mounts. One text field and one `code` state serve two modes, six digits or a backup code, and
 * the mode decides the field's props, its filtering and its text style. `useTwoFactorCheck`
 * supplies the checking flag, the error, the submit and the way back to signing in, while this
 * component keeps only what is typed and how it is shown.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { CenteredTextInput } from '@/kit/controls/CenteredTextInput';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { appFonts } from '@/kit/theme/appFonts';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAuthStyles } from '@/session/forms/authStyles';

import { takeSignInChallenge } from './signInChallenge';
import { useTwoFactorCheck } from './useTwoFactorCheck';

/**
 * Enforced by the change handler, not by a `maxLength`. A pasted '123 456' first loses its space
 * and then fits as '123456', whereas a limit of 6 on the field would cut it to '123 45'
 * beforehand.
 */
const CODE_LENGTH = 6;
/**
 * Ten characters and the hyphen of the placeholder's form: 5 + 1 + 5 = 11.
 */
const BACKUP_CODE_LENGTH = 11;

/** The second step of a sign-in: a code of the authenticator app, or a backup code. */
export function TwoFactorLoginVerifyScreen() {
  const authStyles = useAuthStyles();
  const { colors } = useAppTheme();
  // The function is passed uncalled so that it runs for the initial state and not on each render.
  // The same challenge then stays in use for as long as the screen is mounted, through failed
  // attempts and mode changes.
  const [challenge] = useState(takeSignInChallenge);
  const { isChecking, error, setError, submit, signInAgain } = useTwoFactorCheck(challenge);
  const [code, setCode] = useState('');
  const [isBackup, setIsBackup] = useState(false);
  // Tracked by hand because the border colour is the field's only sign of focus.
  const [isFocused, setIsFocused] = useState(false);
  const { run: verify } = useAction(() => submit(code));
  // True while a check runs or when the field holds nothing but spaces. Length plays no part:
  // '123' already enables the button, and judging the code is left to the check.
  const isIdle = isChecking || code.trim() === '';

  // The text is emptied because the modes accept different characters: a backup code left in the
  // digit field would not have passed its filter. The error goes too, since it was about the other
  // kind of code.
  const switchMode = () => {
    setIsBackup(!isBackup);
    setCode('');
    setError('');
  };

  return (
    <Card padding={space.xl} gap={0} style={styles.card}>
      <IconBadge icon="shield-checkmark-outline" size={64} round />
      <AppText header weight="bold" size={22} center style={styles.title}>
        Two-factor sign-in
      </AppText>
      <AppText size={15} center muted style={styles.subtitle}>
        {isBackup
          ? 'Enter one of your unused 10-character backup codes.'
          : 'Open your authenticator app and enter the 6-digit code for Brevanto.'}
      </AppText>
      <CenteredTextInput
        // Remount on a mode change: Android reads the keyboard type and autofill hints only when a field mounts.
        key={isBackup ? 'backup' : 'code'}
        {...(isBackup ? BACKUP_FIELD : CODE_FIELD)}
        value={code}
        onChangeText={(text) => setCode(isBackup ? text.toUpperCase() : text.replace(/\D/g, '').slice(0, CODE_LENGTH))}
        onSubmitEditing={verify}
        autoFocus
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        autoCorrect={false}
        returnKeyType="go"
        submitBehavior="submit"
        placeholderTextColor={colors.mutedText}
        containerStyle={styles.fieldHolder}
        style={[
          styles.field,
          isBackup ? styles.backupText : styles.codeText,
          { color: colors.onBackground, borderColor: isFocused ? colors.accent : colors.fieldBorder },
        ]}
      />
      <AppText accessibilityRole="alert" aria-live="polite" style={[authStyles.errorText, styles.error]}>
        {error}
      </AppText>
      <Touchable
        label="Verify and sign in"
        accessibilityState={{ disabled: isIdle, busy: isChecking }}
        disabled={isIdle}
        onPress={verify}
        style={[styles.button, { backgroundColor: colors.primary }, isIdle && styles.idle]}
      >
        {isChecking ? (
          <ActivityIndicator color={colors.onPrimary} />
        ) : (
          <AppText weight="semiBold" size={16} center color="onPrimary">
            Verify and sign in
          </AppText>
        )}
      </Touchable>
      <Divider style={styles.divider} />
      <Touchable onPress={switchMode} style={styles.link}>
        <AppText style={authStyles.signUpActionText}>
          {isBackup ? 'Use 6-digit code instead' : 'Use a backup code'}
        </AppText>
      </Touchable>
      <Touchable role="link" onPress={signInAgain} style={styles.link}>
        <AppText muted>Cancel and sign in again</AppText>
      </Touchable>
    </Card>
  );
}

/**
 * Spread into the field in code mode. The autofill hints let the system offer a one-time code.
 * There is deliberately no `maxLength` here, because the change handler does the trimming.
 */
const CODE_FIELD = {
  accessibilityLabel: '6-digit code',
  placeholder: '••••••',
  keyboardType: 'numeric',
  autoCapitalize: 'none',
  autoComplete: 'one-time-code',
  textContentType: 'oneTimeCode',
} as const;

/**
 * Used in backup mode, with autofill off so that a one-time code is not offered. `autoCapitalize`
 * only steers the on-screen keyboard, which is why the change handler converts to upper case as
 * well. The hyphen is not inserted for the player; it is kept if typed.
 */
const BACKUP_FIELD = {
  accessibilityLabel: 'Backup code',
  placeholder: 'XXXXX-XXXXX',
  keyboardType: 'default',
  autoCapitalize: 'characters',
  autoComplete: 'off',
  textContentType: 'none',
  maxLength: BACKUP_CODE_LENGTH,
} as const;

/**
 * The button's radius of 27 is half its minimum height of 54, which gives fully rounded ends; a
 * taller button would need a larger radius to keep them.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', marginTop: 16 },
  title: { marginTop: 16 },
  subtitle: { marginTop: 8 },
  fieldHolder: { alignSelf: 'stretch', marginTop: 24, marginBottom: 10 },
  // Reserves the error's line, so that the button doesn't move.
  error: { minHeight: 20 },
  // No browser focus ring: the border shows the focus.
  field: { height: 62, borderWidth: 1.5, borderRadius: 14, outlineStyle: 'solid', outlineWidth: 0 },
  codeText: { fontFamily: appFonts.lexend.semiBold, fontSize: 26, letterSpacing: 8 },
  backupText: { fontFamily: 'monospace', fontSize: 16, letterSpacing: 2 },
  button: {
    alignSelf: 'stretch',
    minHeight: 54,
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 10,
  },
  idle: { opacity: 0.55 },
  divider: { marginTop: 24, marginBottom: 8 },
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
});
