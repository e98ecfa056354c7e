/*
 * Turns whatever is typed or pasted into a code of limited length, and draws it through
 * `CenteredTextInput`. The parent gets only the shortened code and passes it back as `value`.
 */
import { StyleSheet, type TextInputProps } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { CenteredTextInput } from './CenteredTextInput';

type Props = Omit<TextInputProps, 'maxLength' | 'onChangeText'> & {
  readonly label: string;
  readonly length: number;
  /**
   * Gets the text after the drop and the cut: with `length` 6, "123 4567" becomes "1234567" and
   * then "123456".
   */
  readonly onChangeText: (code: string) => void;
  /** What is dropped while typing: by default everything but digits. */
  readonly drops?: RegExp;
  readonly invalid?: boolean;
};

/** A wide-spaced field for a PIN or a one-time code. */
export function CodeInput({ label, length, onChangeText, drops = /\D/g, invalid, style, ...input }: Props) {
  const { colors } = useAppTheme();
  const look = {
    color: colors.onBackground,
    backgroundColor: colors.cardSurface,
    borderColor: invalid ? colors.errorText : colors.cardBorder,
  };
  // Props placed before `{...input}` are defaults that a caller can replace; those after it are
  // fixed. Passing `secureTextEntry`, even as false, turns the one-time-code autofill off.
  return (
    <CenteredTextInput
      accessibilityLabel={label}
      aria-invalid={Boolean(invalid)}
      keyboardType="number-pad"
      autoComplete={input.secureTextEntry === undefined ? 'one-time-code' : 'off'}
      placeholderTextColor={colors.mutedText}
      cursorColor={colors.accent}
      {...input}
      // No `maxLength`: it would cut a pasted "123 456" before the blank is dropped.
      onChangeText={(text) => onChangeText(text.replace(drops, '').slice(0, length))}
      style={[styles.input, look, style]}
    />
  );
}

/**
 * The padding and border width also reach the placeholder overlay.
 */
const styles = StyleSheet.create({
  input: {
    height: 56,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderRadius: radius.control,
    fontFamily: appFonts.lexend.semiBold,
    fontSize: 22,
    letterSpacing: 8,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
