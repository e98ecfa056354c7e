import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { CodeInput } from '@/kit/controls/CodeInput';
import { FormError } from '@/kit/messages/FormError';
import { space } from '@/kit/theme/tokens';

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
  const sent = email
    ? `We sent a ${EMAIL_CODE_LENGTH}-digit code to ${email}.`
    : `We sent you a ${EMAIL_CODE_LENGTH}-digit code by email.`;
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
      {notice && !error ? (
        <AppText variant="caption" muted>
          {notice}
        </AppText>
      ) : null}
      <Button
        variant="text"
        size="small"
        label={resending ? 'Sending…' : 'Send a new code'}
        disabled={resending}
        onPress={onResend}
        style={styles.resend}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 6 },
  resend: { alignSelf: 'flex-start', marginLeft: -space.sm },
});
