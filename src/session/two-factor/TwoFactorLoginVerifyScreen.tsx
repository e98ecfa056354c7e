import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { CenteredTextInput } from '@/kit/controls/CenteredTextInput';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAuthStyles } from '@/session/forms/authStyles';

import { useTwoFactorCheck } from './useTwoFactorCheck';

const CODE_LENGTH = 6;
const BACKUP_CODE_LENGTH = 11;

/** The second step of a sign-in: a code of the authenticator app, or a backup code. */
export function TwoFactorLoginVerifyScreen() {
  const authStyles = useAuthStyles();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { token } = useLocalSearchParams();
  const { isChecking, error, setError, submit } = useTwoFactorCheck(typeof token === 'string' ? token : '');
  const [code, setCode] = useState('');
  const [isBackup, setIsBackup] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  const isIdle = isChecking || code.trim() === '';

  const switchMode = () => {
    setIsBackup(!isBackup);
    setCode('');
    setError('');
  };

  return (
    <View style={[styles.card, { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder }]}>
      <View style={[styles.badge, { backgroundColor: colors.primarySurface }]}>
        <MaterialCommunityIcons name="shield-check-outline" size={32} color={colors.accent} />
      </View>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
        Two-factor sign-in
      </Text>
      <Text style={[styles.subtitle, { color: colors.mutedText }]}>
        {isBackup
          ? 'Enter one of your unused 10-character backup codes.'
          : 'Open your authenticator app and enter the 6-digit code for Brevanto.'}
      </Text>
      <CenteredTextInput
        // The phone reads a field's keyboard and autofill when the field appears.
        key={isBackup ? 'backup' : 'code'}
        {...(isBackup ? BACKUP_FIELD : CODE_FIELD)}
        value={code}
        onChangeText={(text) => setCode(isBackup ? text.toUpperCase() : text.replace(/\D/g, '').slice(0, CODE_LENGTH))}
        onSubmitEditing={() => void submit(code)}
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
      <Text accessibilityRole="alert" aria-live="polite" style={[authStyles.errorText, styles.error]}>
        {error}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Verify and sign in"
        accessibilityState={{ disabled: isIdle, busy: isChecking }}
        disabled={isIdle}
        onPress={() => void submit(code)}
        style={({ pressed }) => [
          styles.button,
          { backgroundColor: colors.primary },
          isIdle && styles.idle,
          pressed && styles.pressed,
        ]}
      >
        {isChecking ? (
          <ActivityIndicator color={colors.onPrimary} />
        ) : (
          <Text style={[styles.buttonText, { color: colors.onPrimary }]}>Verify and sign in</Text>
        )}
      </Pressable>
      <View style={[styles.divider, { backgroundColor: colors.cardBorder }]} />
      <Pressable
        accessibilityRole="button"
        onPress={switchMode}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <Text style={authStyles.signUpActionText}>{isBackup ? 'Use 6-digit code instead' : 'Use a backup code'}</Text>
      </Pressable>
      <Pressable
        accessibilityRole="link"
        onPress={() => router.replace('/auth/login')}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <Text style={[styles.cancel, { color: colors.mutedText }]}>Cancel and sign in again</Text>
      </Pressable>
    </View>
  );
}

const CODE_FIELD = {
  accessibilityLabel: '6-digit code',
  placeholder: '••••••',
  keyboardType: 'numeric',
  autoCapitalize: 'none',
  autoComplete: 'one-time-code',
  textContentType: 'oneTimeCode',
} as const;

const BACKUP_FIELD = {
  accessibilityLabel: 'Backup code',
  placeholder: 'XXXXX-XXXXX',
  keyboardType: 'default',
  autoCapitalize: 'characters',
  autoComplete: 'off',
  textContentType: 'none',
  maxLength: BACKUP_CODE_LENGTH,
} as const;

const styles = StyleSheet.create({
  card: { alignItems: 'center', marginTop: 16, padding: 24, borderRadius: 24, borderWidth: 1 },
  badge: { width: 64, height: 64, borderRadius: 32, alignItems: 'center', justifyContent: 'center' },
  title: { fontFamily: appFonts.lexend.bold, fontSize: 22, textAlign: 'center', marginTop: 16 },
  subtitle: { fontFamily: appFonts.lexend.regular, fontSize: 15, lineHeight: 22, textAlign: 'center', marginTop: 8 },
  fieldHolder: { alignSelf: 'stretch', marginTop: 24, marginBottom: 10 },
  // Its line is there before the text is, so that the button stands still.
  error: { minHeight: 20 },
  // The border shows the focus.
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
  buttonText: { fontFamily: appFonts.lexend.semiBold, fontSize: 16, textAlign: 'center' },
  idle: { opacity: 0.55 },
  pressed: { opacity: 0.6 },
  divider: { alignSelf: 'stretch', height: 1, marginTop: 24, marginBottom: 8 },
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  cancel: { fontFamily: appFonts.lexend.regular, fontSize: 14 },
});
