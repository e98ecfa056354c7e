import { useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, type TextInput, View, type StyleProp, type TextInputProps, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppText } from './AppText';
import { FocusInput } from './FocusInput';
import { Icon, type IconName } from './Icon';
import { IconButton } from './IconButton';

/**
 * With `editable={false}` the value is a plain text, which wraps: an input would cut a long name. While a form is
 * being sent use `readOnly`, which keeps the input and its focus.
 */
export type TextFieldProps = TextInputProps & {
  /** Stands above the field and names it. A field without one needs an `accessibilityLabel`. */
  readonly label?: string;
  /** A text shows under the field in place of the hint; `true` only marks the border. */
  readonly error?: string | boolean | null;
  readonly hint?: string | null;
  readonly icon?: IconName;
  /** Inside the box, before and after the text. */
  readonly leading?: ReactNode;
  readonly trailing?: ReactNode;
  /** Hides the text unless `shown`. With `toggle` there is an eye button. */
  readonly secret?: { readonly shown: boolean; readonly toggle?: () => void };
  readonly containerStyle?: StyleProp<ViewStyle>;
  readonly ref?: Ref<TextInput>;
};

/** A labelled input with its error or hint. */
export function TextField({
  label,
  error,
  hint,
  icon,
  leading,
  trailing,
  secret,
  containerStyle,
  style,
  onFocus,
  onBlur,
  ...input
}: TextFieldProps) {
  const { colors } = useAppTheme();
  const [focused, setFocused] = useState(false);
  const restingBorder = focused ? colors.accent : colors.cardBorder;
  const box = { backgroundColor: colors.cardSurface, borderColor: error ? colors.errorText : restingBorder };
  const isLocked = input.editable === false;
  const errorText = typeof error === 'string' ? error : '';

  return (
    <View style={[styles.field, containerStyle]}>
      {label ? <AppText variant="label">{label}</AppText> : null}
      <View style={[styles.box, box, isLocked && styles.locked]}>
        {icon ? <Icon name={icon} size={18} color="mutedText" /> : null}
        {leading}
        {isLocked ? (
          <AppText size={15} style={styles.lockedText}>
            {input.value}
          </AppText>
        ) : (
          <FocusInput
            accessibilityLabel={label}
            aria-invalid={Boolean(error)}
            placeholderTextColor={colors.mutedText}
            cursorColor={colors.accent}
            {...(secret && { secureTextEntry: !secret.shown, autoCapitalize: 'none', autoCorrect: false })}
            {...input}
            onFocus={(event) => {
              setFocused(true);
              onFocus?.(event);
            }}
            onBlur={(event) => {
              setFocused(false);
              onBlur?.(event);
            }}
            style={[styles.input, { color: colors.onBackground }, input.multiline && styles.multiline, style]}
          />
        )}
        {trailing}
        {secret?.toggle ? (
          <IconButton
            icon={secret.shown ? 'eye-off-outline' : 'eye-outline'}
            label={`${secret.shown ? 'Hide' : 'Show'} ${label ?? 'text'}`}
            size={36}
            iconSize={20}
            color="mutedText"
            onPress={secret.toggle}
          />
        ) : null}
      </View>
      {errorText ? (
        <AppText variant="caption" color="errorText" role="alert" aria-live="polite">
          {errorText}
        </AppText>
      ) : hint ? (
        <AppText variant="caption" muted>
          {hint}
        </AppText>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    borderRadius: radius.control,
    borderWidth: 1,
  },
  locked: { opacity: 0.6 },
  lockedText: { flex: 1, paddingVertical: space.md },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 46,
    padding: 0,
    fontFamily: appFonts.lexend.regular,
    fontSize: 15,
    // The box shows the focus, so the browser's own ring is switched off.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  multiline: { minHeight: 112, paddingVertical: space.md, textAlignVertical: 'top' },
});
