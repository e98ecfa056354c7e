import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { TextInput } from 'react-native-paper';

import { AppText } from '@/kit/controls/AppText';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { useAuthStyles } from './authStyles';

type Props = Omit<ComponentProps<typeof TextInput>, 'error' | 'mode' | 'right' | 'secureTextEntry'> & {
  /** The label above the field, also its accessibility label. */
  readonly heading?: string;
  /** A string is shown under the field; `true` only marks the field as invalid. */
  readonly error?: string | boolean;
  /** Makes it a password field. Without `toggle` there is no eye to press. */
  readonly secret?: { readonly shown: boolean; readonly toggle?: () => void };
};

/** A field of the signed-out forms: its heading, the outlined input and its error message. */
export function AuthTextField({ heading, error, secret, ref, ...input }: Props) {
  const styles = useAuthStyles();
  const { colors } = useAppTheme();
  const eye = secret?.toggle ? (
    <TextInput.Icon
      icon={secret.shown ? 'eye' : 'eye-off'}
      size={22}
      color={colors.mutedText}
      forceTextInputFocus={false}
      accessibilityLabel={secret.shown ? 'Hide password' : 'Show password'}
      onPress={secret.toggle}
    />
  ) : undefined;

  return (
    <View style={styles.formGroup}>
      {heading ? <AppText style={styles.formLabel}>{heading}</AppText> : null}
      <TextInput
        accessibilityLabel={heading}
        {...input}
        ref={ref}
        mode="outlined"
        error={Boolean(error)}
        secureTextEntry={secret ? !secret.shown : false}
        right={eye}
        textColor={colors.onBackground}
        outlineColor={colors.fieldBorder}
        activeOutlineColor={colors.accent}
        outlineStyle={{ borderRadius: 14 }}
        contentStyle={{ fontFamily: appFonts.lexend.regular }}
        theme={{
          colors: { onSurfaceVariant: colors.mutedText, error: colors.errorText },
          fonts: { bodyLarge: { fontFamily: appFonts.lexend.regular } },
        }}
      />
      {typeof error === 'boolean' ? null : <FieldMessage text={error} />}
    </View>
  );
}

/** A field's error message. Its line is always reserved, so the form doesn't shift when a message appears. */
export function FieldMessage({ text }: { readonly text?: string }) {
  const { errorText } = useAuthStyles();
  return (
    <View style={own.message}>
      {text ? (
        <AppText accessibilityRole="alert" aria-live="polite" style={[errorText, own.text]}>
          {text}
        </AppText>
      ) : null}
    </View>
  );
}

const own = StyleSheet.create({ message: { minHeight: 20, marginTop: -4 }, text: { textAlign: 'left' } });
