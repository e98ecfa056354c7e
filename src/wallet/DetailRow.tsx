import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';

type Props = {
  readonly label: string;
  readonly value: string | null | undefined;
  /** Cuts the value after this many lines. Never for what the player must check, such as a holder's name. */
  readonly lines?: number;
  /** The row stands on the wallet card's gradient. */
  readonly onGradient?: boolean;
};

/** A label and its value on one line of a receipt. */
export function DetailRow({ label, value, lines, onGradient }: Props) {
  return (
    <Row gap={space.lg} align="flex-start">
      <AppText size={13} color={onGradient ? 'walletCardTextSecondary' : 'quietText'}>
        {label}
      </AppText>
      <AppText
        variant="label"
        color={onGradient ? 'walletCardText' : undefined}
        numberOfLines={lines}
        style={styles.value}
      >
        {value || '—'}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ value: { flex: 1, textAlign: 'right' } });
