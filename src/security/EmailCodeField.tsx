/*
 * Shows the e-mailed code's input with its hint, error and resend button. The parent owns the
 * value and the messages; nothing is stored here.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { CodeInput } from '@/kit/controls/CodeInput';
import { FormError } from '@/kit/messages/FormError';

import { ResendCode } from './ResendCode';

/**
 * Feeds both the hint and CodeInput, so the two agree on the length. The placeholder is a literal
 * of six zeros and has to be changed along with it.
 */
export const EMAIL_CODE_LENGTH = 6;

type Props = {
  readonly value: string;
  readonly onChangeText: (code: string) => void;
  /** The address that the code went to. */
  readonly email?: string;
  readonly notice?: string | null;
  /** Shows in place of the notice. */
  readonly error?: string | null;
  readonly onResend: () => unknown;
  readonly resending: boolean;
};

/** Collects the code that the service e-mails to a player who has no password. */
export function EmailCodeField({ value, onChangeText, email, notice, error, onResend, resending }: Props) {
  // Without an address the sentence just says "by email", so undefined never reaches the player.
  const sent = email
    ? `We sent a ${EMAIL_CODE_LENGTH}-digit code to ${email}.`
    : `We sent you a ${EMAIL_CODE_LENGTH}-digit code by email.`;
  // An error does three things at once: marks the input invalid, fills FormError and suppresses
  // the notice below.
  return (
    <View style={styles.block}>
      <AppText variant="label">Code from your email</AppText>
      <AppText variant="caption" muted>
        {sent} It works once and expires in 15 minutes.
      </AppText>
      <CodeInput
        label="Code from your email"
        length={EMAIL_CODE_LENGTH}
        placeholder="000000"
        autoFocus
        value={value}
        invalid={Boolean(error)}
        onChangeText={onChangeText}
      />
      <FormError text={error} />
      <ResendCode notice={error ? null : notice} resending={resending} onResend={onResend} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 6 },
});
