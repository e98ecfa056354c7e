import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { type PrizeSplitInput, prizeSplitLines } from '@/tournaments/prizeSplitLines';
import { type PrizeRow, warmupPrizeLines } from '@/tournaments/prizeTexts';
import type { WarmupPrize } from '@/tournaments/prizeTypes';

import { FinePrint } from './FinePrint';

type Props = PrizeSplitInput & {
  /** The currency of the wallet that pays the entry. */
  readonly payerCurrency?: string | null;
  readonly onBeforeGuide?: () => void;
  /** A free warm-up's prize, which takes the place of the rules. */
  readonly warmup?: WarmupPrize | null;
};

/** A tournament's worked prize examples. Draws nothing when it has none. */
export function PrizeSplitCard({ warmup, payerCurrency, onBeforeGuide, ...input }: Props) {
  if (warmup) {
    const { total, split, rows } = warmupPrizeLines(warmup);
    return (
      <SplitFrame entryLine={`Free to enter · ${total} prize · ${split}`}>
        <SplitRows rows={rows} />
        <FinePrint>Paid as bonus credit after the warm-up closes.</FinePrint>
      </SplitFrame>
    );
  }

  const lines = prizeSplitLines(input);
  if (!lines) return null;
  return (
    <SplitFrame entryLine={lines.entryLine}>
      <FinePrint>{lines.feeWhyLine && `Why this fee: ${lines.feeWhyLine}`}</FinePrint>
      <SplitRows rows={lines.rows} />
      <FinePrint>{lines.note}</FinePrint>
      {payerCurrency && payerCurrency !== input.currency ? (
        <FinePrint>{`Prizes are set in ${input.currency} and paid into your ${payerCurrency} wallet at the rate fixed when you join.`}</FinePrint>
      ) : null}
      <PrizeGuideLink label="How prizes and fees work" onBefore={onBeforeGuide} />
      {lines.refundLine ? (
        <Row align="flex-start">
          <Icon name="shield-checkmark" size={16} color="successText" />
          <AppText variant="caption" style={styles.fill}>
            {lines.refundLine}
          </AppText>
        </Row>
      ) : null}
    </SplitFrame>
  );
}

function SplitFrame({ entryLine, children }: { readonly entryLine: string; readonly children: ReactNode }) {
  return (
    <Card>
      <AppText variant="overline" muted header>
        How the prize is split
      </AppText>
      <AppText variant="label">{entryLine}</AppText>
      {children}
    </Card>
  );
}

function SplitRows({ rows }: { readonly rows: readonly PrizeRow[] }) {
  return rows.map(({ label, amounts }) => (
    <View key={label} style={styles.row}>
      <Divider style={styles.divider} />
      <AppText variant="caption">{label}</AppText>
      <AppText variant="strong" size={14} color="ctaText" tabular>
        {amounts}
      </AppText>
    </View>
  ));
}

const styles = StyleSheet.create({ fill: { flex: 1 }, row: { gap: 2 }, divider: { marginBottom: space.xs } });
