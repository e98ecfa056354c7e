import { StyleSheet } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { formatPercent } from '@/tournaments/feeTexts';
import { type LobbySplitInput, lobbySplitLines } from '@/tournaments/lobbySplitLines';

import { AmountRow } from './AmountRow';
import { FinePrint } from './FinePrint';

const MEDALS = ['🥇', '🥈', '🥉'];

/** A group's live prize split, or its final one. */
export function LobbySplitCard(input: LobbySplitInput) {
  const { breakdown, netPool, currency, settled, yourLine } = input;
  const lines = lobbySplitLines({ ...input, yourLine: settled ? null : yourLine });
  return (
    <Card>
      <Row>
        <Icon name="trophy" size={18} color="ctaText" />
        <AppText variant="strong" header style={styles.fill}>
          {lines.title}
        </AppText>
        <AppText variant="label" muted tabular>{`Pool ${formatMoneyMinor(netPool, currency)}`}</AppText>
      </Row>
      {breakdown.length > 1 ? (
        <AppText variant="title" tabular>
          {lines.ratio}
        </AppText>
      ) : null}
      {lines.workingRows.length > 0 ? (
        <>
          <Divider />
          {lines.workingRows.map((row) => (
            <AmountRow key={row.label} {...row} />
          ))}
          <Divider />
        </>
      ) : null}
      <FinePrint>{lines.feeWhyLine && `Why this fee: ${lines.feeWhyLine}`}</FinePrint>
      {lines.placesLine ? <AppText variant="label">{lines.placesLine}</AppText> : null}
      {lines.yourLine ? (
        <AppText variant="strong" color="ctaText">
          {lines.yourLine}
        </AppText>
      ) : null}
      {breakdown.map(({ rank, percent, amount }) => (
        <Row key={rank}>
          <AppText variant="strong" center style={styles.place}>
            {MEDALS[rank - 1] ?? `#${rank}`}
          </AppText>
          <AppText weight="semiBold" color="ctaText" tabular style={styles.fill}>
            {formatPercent(percent)}
          </AppText>
          <AppText variant="strong" tabular>
            {formatMoneyMinor(amount, currency)}
          </AppText>
        </Row>
      ))}
      <FinePrint>{lines.footer}</FinePrint>
      <PrizeGuideLink label="How prizes and fees work" />
    </Card>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, place: { minWidth: 32 } });
