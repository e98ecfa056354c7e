import { StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { AmountRow } from '@/tournaments/prizes/AmountRow';
import { FinePrint } from '@/tournaments/prizes/FinePrint';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { hostedPoolPreview } from './entryPricing';
import { SEATS } from './useHostingChoice';

type Props = {
  readonly priced: Tournament;
  readonly feePercent: number;
  readonly seats: number;
  readonly maxSeats: number;
  readonly disabled: boolean;
  readonly onAdd: (more: number) => void;
};

/** The seats of a hosted group, and the pool that they make. */
export function GroupSizeCard({ priced, feePercent, seats, maxSeats, disabled, onAdd }: Props) {
  const { pool, fee } = hostedPoolPreview(priced.entry_price, seats, feePercent);
  return (
    <Card>
      <Row gap={0}>
        <View style={styles.texts}>
          <AppText variant="strong">Group size</AppText>
          <FinePrint>{`Up to ${maxSeats} players · min 2 to start`}</FinePrint>
        </View>
        <IconButton
          icon="remove"
          label="Fewer seats"
          size={40}
          filled
          disabled={disabled || seats <= SEATS.fewest}
          onPress={() => onAdd(-1)}
        />
        <AppText variant="heading" tabular center aria-live="polite" style={styles.count}>
          {seats}
        </AppText>
        <IconButton
          icon="add"
          label="More seats"
          size={40}
          filled
          disabled={disabled || seats >= maxSeats}
          onPress={() => onAdd(1)}
        />
      </Row>
      <Divider />
      <AmountRow label="Prize pool (if full)" value={formatMoneyMinor(pool, priced.currency)} strong />
      <AmountRow label={`Platform fee (${feePercent}%)`} value={formatMoneyMinor(fee, priced.currency)} />
      <FinePrint>Pool scales with actual joiners — fee % stays the same.</FinePrint>
    </Card>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 }, count: { minWidth: 36 } });
