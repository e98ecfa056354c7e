/*
 * Shows an optional notice above a small text button that asks for another code. While resending
 * is true the button is disabled and relabelled, so a second tap sends nothing.
 */
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly notice: string | null | undefined;
  readonly resending: boolean;
  readonly onResend: () => unknown;
};

export function ResendCode({ notice, resending, onResend }: Props) {
  return (
    <>
      {notice ? (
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
        style={styles.button}
      />
    </>
  );
}

/**
 * The negative margin pulls the button left by space.sm, beyond the column's edge.
 */
const styles = StyleSheet.create({ button: { alignSelf: 'flex-start', marginLeft: -space.sm } });
