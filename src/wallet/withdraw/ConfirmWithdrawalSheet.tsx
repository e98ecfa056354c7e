/*
 * Sums up a withdrawal for a last look before the player confirms it. The figures and the account
 * come from the shared `entry`, and the sheet keeps no state of its own: it reports back or
 * confirm to its parent. Confirm stays blocked while the total is awaited or has failed, and the
 * error banner offers to fetch it again.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { lastFour } from '@/wallet/payout-accounts/accountRules';

import type { WithdrawEntry } from './useWithdrawEntry';

type Props = {
  readonly visible: boolean;
  readonly entry: WithdrawEntry;
  /**
   * Adds the note that an earlier try of this same withdrawal has no known outcome.
   */
  readonly repeatsUnconfirmed: boolean;
  readonly onBack: () => void;
  readonly onConfirm: () => void;
};

/**
 * Promises that a repeat sends nothing more, so it may stand only over a retry of the same
 * withdrawal.
 */
const REPEAT_NOTE =
  "We couldn't confirm your last try of this withdrawal. If it went through, confirming shows you that one and sends nothing more.";

/**
 * `arrival` must be a whole sentence with its full stop, because a second one follows it directly.
 */
export const arrivalNote = (arrival: string) => `${arrival} We'll notify you when it lands.`;

/**
 * Closing the sheet in any way it offers counts as `onBack`. Fees come on top of the amount: "You
 * will receive" repeats the amount itself, and only "Total to debit" includes them. An empty
 * account name, bank name or arrival text falls back like a missing one, which is why those use
 * `||`.
 */
export function ConfirmWithdrawalSheet({
  visible,
  entry: { account, currency, figures, awaitsTotal, totalError, refreshTotal },
  repeatsUnconfirmed,
  onBack,
  onConfirm,
}: Props) {
  const { money, amount, quote, waitNote } = figures;
  // A quote settles the total. Without one, `figures.totalDebit` still holds if nothing is awaited
  // and nothing failed; otherwise a dash stands there, so that the player doesn't take a
  // provisional sum for the final one. With a quote and a later error the sum stays visible, but
  // Confirm is disabled.
  const hasTotal = quote !== undefined || !(awaitsTotal || totalError);
  return (
    <SheetScaffold
      visible={visible}
      title="Confirm withdrawal"
      maxWidth={560}
      onRequestClose={onBack}
      contentContainerStyle={styles.body}
      footer={
        <Row gap={space.md}>
          <Button variant="secondary" label="Back" onPress={onBack} style={styles.fill} />
          <Button
            label="Confirm"
            busy={awaitsTotal}
            disabled={totalError !== null}
            onPress={onConfirm}
            style={styles.fill}
          />
        </Row>
      }
    >
      <ErrorBanner error={totalError} onRetry={refreshTotal} dismissible={false} />
      {repeatsUnconfirmed ? (
        <IconNote icon="help-circle-outline" tint="cta">
          {REPEAT_NOTE}
        </IconNote>
      ) : null}
      <Card gap={space.md}>
        <Figure label="Amount" value={money(amount)} />
        <Figure
          label="To"
          value={account?.bank_account_name || '—'}
          valueNote={account && `${account.bank_name || 'Bank'} •••• ${lastFour(account)}`}
        />
        <Figure label="Currency" value={currency} />
        {figures.showFees ? (
          <>
            <Divider />
            <Figure label="Platform fee" value={money(figures.platformFee)} />
            {quote && quote.unplayed_fee > 0 ? (
              <Figure
                label="Unplayed deposit fee"
                labelNote={`on ${money(quote.unplayed_part)} not yet played`}
                value={money(quote.unplayed_fee)}
              />
            ) : null}
            <Figure strong label="You will receive" value={money(amount)} />
            <Figure strong label="Total to debit" value={hasTotal ? money(figures.totalDebit) : '—'} />
          </>
        ) : null}
      </Card>
      <IconNote icon="time-outline" tint={waitNote ? 'cta' : undefined}>
        {waitNote ?? arrivalNote(quote?.payout_arrival || 'Withdrawals usually arrive in minutes.')}
      </IconNote>
    </SheetScaffold>
  );
}

/**
 * Values arrive as finished text, so money must be formatted by the caller.
 */
type FigureProps = {
  readonly label: string;
  readonly labelNote?: string;
  readonly value: string;
  readonly valueNote?: string;
  readonly strong?: boolean;
};

/**
 * The value column takes the width that the label leaves and aligns right, so amounts stand under
 * each other. `strong` sets both texts bold and takes the muted colour off the label.
 */
function Figure({ label, labelNote, value, valueNote, strong }: FigureProps) {
  return (
    <Row align="flex-start" gap={space.lg}>
      <View>
        <AppText variant={strong ? 'strong' : 'body'} muted={!strong}>
          {label}
        </AppText>
        {labelNote ? (
          <AppText size={11} muted>
            {labelNote}
          </AppText>
        ) : null}
      </View>
      <View style={styles.fill}>
        <AppText variant={strong ? 'strong' : 'body'} tabular style={styles.value}>
          {value}
        </AppText>
        {valueNote ? (
          <AppText variant="caption" muted style={styles.value}>
            {valueNote}
          </AppText>
        ) : null}
      </View>
    </Row>
  );
}

/**
 * `fill` serves twice: it gives the two footer buttons equal halves and stretches the value column
 * of a figure.
 */
const styles = StyleSheet.create({
  body: { gap: space.md, paddingTop: space.xs, paddingBottom: space.lg },
  fill: { flex: 1 },
  value: { textAlign: 'right' },
});
