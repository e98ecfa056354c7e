/*
 * Shows the payment details of a started deposit and follows it until the money is credited. One
 * watcher from useDepositWatch feeds the whole screen: its outlook decides whether details,
 * countdown, warning, closed notice and help appear, and the progress marks read the same object,
 * so the parts change together. The countdown ticks in a small component apart from the rest.
 */
import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { shareText } from '@/kit/messages/shareText';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { DepositRail, DepositStart } from '@/wallet/depositTypes';
import { displayBankName, formatClock, formatCountdown, formatMinor } from '@/wallet/payInTexts';
import { type RipplesMode, WaitingRipples } from '@/wallet/WaitingRipples';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import { DepositHelp } from './DepositHelp';
import { isKnownRail } from './depositRails';
import { PayInDetails } from './PayInDetails';
import { type DepositWatcher, useDepositWatch } from './useDepositWatch';

type Props = {
  readonly start: DepositStart;
  readonly token: string;
  readonly symbol: string;
  /** The rail's typical time to credit. */
  readonly medianSeconds: number | null;
  /** Called once, a moment after the credit is seen. */
  readonly onCredited: (amountMinor: number | null) => void;
  /** Asks for new payment details on the same rail. */
  readonly onNewAccount: () => void;
  readonly onClose: () => void;
};

/**
 * The Record type makes the compiler ask for a title when DepositRail gains a member. A rail that
 * only the service knows isn't covered by that, which is why the header tests isKnownRail before
 * it looks a title up.
 */
const DEPOSIT_WAITING_TITLES: Readonly<Record<DepositRail, string>> = {
  bank_transfer: 'Pay by bank transfer',
  ussd: 'Pay with USSD',
  opay: 'Pay with OPay',
  mobile_money: 'Pay with mobile money',
  static_account: 'Add money',
};

/** Shows how to pay one started deposit, and waits for the money. */
export function DepositWaiting({ start, token, symbol, medianSeconds, onCredited, onNewAccount, onClose }: Props) {
  // The watcher is made once here and handed down, so a check from the help section, from a closed
  // payment page or from the hook itself shows up in the same progress marks.
  const watcher = useDepositWatch(start, token, onCredited);
  const { outlook, expiry } = watcher;
  // Tied to isAwaited so that nobody is sent details for a deposit that is no longer awaited. It
  // is also null for instructions other than an account, and a null message leaves the share
  // button out.
  const shareMessage = outlook.isAwaited ? transferMessage(start, symbol) : null;

  // The blocks below are independent conditions, not a switch, so several can show at once. The
  // countdown needs both an awaited deposit and an expiry; a null expiry just leaves it out. The
  // button for new details asks for the same rail again, and the machine still accepts a credit
  // for the old deposit while that request runs.
  return (
    <Screen
      narrow
      scroll
      header={
        <BackHeader
          title={isKnownRail(start.rail) ? DEPOSIT_WAITING_TITLES[start.rail] : 'Add money'}
          button="close"
          fallbackHref={WALLET_HREF}
          onBack={onClose}
          trailing={<Icon name="lock-closed" size={16} color="successText" />}
        />
      }
    >
      <Progress watcher={watcher} />
      {outlook.showsDetails ? <PayInDetails start={start} symbol={symbol} onPageClosed={watcher.check} /> : null}
      {outlook.isAwaited && expiry !== null ? <OpenFor expiry={expiry} /> : null}
      {outlook.isAwaited ? (
        <IconNote icon="shield-checkmark-outline">
          {start.instruction.kind === 'other'
            ? "This version of Brevanto can't show how to pay this way. Update it, or choose another way to pay."
            : 'Only pay to the details shown here. Brevanto will never ask you to transfer to a personal account.'}
        </IconNote>
      ) : null}
      {outlook.isClosed ? (
        <Card tint="warning" gap={space.md}>
          <AppText size={13}>
            {`Don't send money to this account any more. If you already paid, tap "I've paid" and we'll keep watching for it.`}
          </AppText>
          <Button label="Get new payment details" size="medium" onPress={onNewAccount} />
        </Card>
      ) : null}
      {outlook.isCredited ? null : <DepositHelp watcher={watcher} medianSeconds={medianSeconds} />}
      {shareMessage ? (
        <Button
          label="Share these details"
          icon="share-social-outline"
          variant="text"
          size="small"
          onPress={() => shareText({ message: shareMessage })}
        />
      ) : null}
    </Screen>
  );
}

function Progress({ watcher: { watch, outlook, playerCheck } }: { readonly watcher: DepositWatcher }) {
  const { colors } = useAppTheme();
  const { isCredited } = outlook;
  // Only the fallback of the three-way choice below: credited wins over stopped, and stopped wins
  // over this. A check by the player that is busy while the outlook is stopped therefore still
  // shows "stopped".
  const moving: RipplesMode = playerCheck.busy ? 'checking' : 'waiting';
  // The headline is a polite live region, so a screen reader announces a change without the player
  // moving to it. The middle step also counts as done once the money is credited, even if
  // lastChecked is still null, so a finished deposit has no open step.
  return (
    <View style={styles.progress}>
      <WaitingRipples
        mode={isCredited ? 'credited' : outlook.isStopped ? 'stopped' : moving}
        color={colors.primaryLight}
        coreColor={isCredited ? colors.success : colors.primary}
        iconColor={colors.onPrimary}
        size={88}
      />
      <AppText variant="heading" header center aria-live="polite">
        {outlook.headline}
      </AppText>
      <Row gap={space.md} justify="center" wrap>
        <Step label="Details ready" done />
        <Step
          label={watch.lastChecked ? `Checked ${formatClock(watch.lastChecked)}` : 'Checking'}
          done={isCredited || watch.lastChecked !== null}
        />
        <Step label="Added" done={isCredited} />
      </Row>
    </View>
  );
}

function Step({ label, done }: { readonly label: string; readonly done: boolean }) {
  // The icon has a label of its own because its shape and colour say nothing to a screen reader.
  return (
    <Row gap={space.xs}>
      <Icon
        name={done ? 'checkmark-circle' : 'ellipse-outline'}
        label={done ? 'Done' : 'Not yet'}
        size={16}
        color={done ? 'successText' : 'mutedText'}
      />
      <AppText variant="caption" muted={!done}>
        {label}
      </AppText>
    </Row>
  );
}

/** A component of its own, so that only this line renders again each second. */
function OpenFor({ expiry }: { readonly expiry: number }) {
  // The expiry must be in milliseconds on the same clock as nowMs: a difference of 90,000 means a
  // minute and a half is left.
  const remaining = useClock((nowMs) => formatCountdown(expiry - nowMs));
  return (
    <Row gap={space.xs} justify="center">
      <Icon name="time-outline" size={16} color="ctaText" />
      <AppText variant="label" color="ctaText" tabular>{`Open for ${remaining}`}</AppText>
    </Row>
  );
}

/** What somebody else needs to make the transfer; null for the other ways to pay. */
function transferMessage({ instruction, payer_amount_minor }: DepositStart, symbol: string): string | null {
  if (instruction.kind !== 'account') return null;
  // Empty parts are dropped before joining, so a missing account name gives "(Bank)" and not
  // "(Bank, )".
  const holder = [displayBankName(instruction.bank_name), instruction.account_name].filter(Boolean).join(', ');
  // Uses what the payer has to send, which includes any customer fee, and not the smaller amount
  // that reaches the wallet.
  return `Pay ${formatMinor(payer_amount_minor, symbol)} to ${instruction.account_number} (${holder})`;
}

const styles = StyleSheet.create({
  progress: { gap: space.sm, marginTop: -space.sm },
});
