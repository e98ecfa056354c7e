import { StyleSheet, View } from 'react-native';

import { formatMoneyMinor } from '@/core/money/formatMoney';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconNote } from '@/kit/controls/IconNote';
import { Row } from '@/kit/controls/Row';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { acceptsBonus, BONUS_NOT_ACCEPTED_NOTE, entryPaymentSplit } from '@/tournaments/entryRules';
import { AmountRow } from '@/tournaments/prizes/AmountRow';
import { FinePrint } from '@/tournaments/prizes/FinePrint';

import { balanceAfterEntry } from './balanceAfterEntry';
import { GiftOptions, PayFromOptions } from './PaymentOptions';
import type { EntryFunds } from './useEntryFunds';
import type { GiftChoice } from './useGiftChoice';

type Props = {
  readonly funds: EntryFunds;
  readonly gift: GiftChoice;
  /** The entry may be paid already, so the wallet is not called short of it. */
  readonly isInDoubt: boolean;
  readonly disabled: boolean;
};

type SplitProps = Pick<Props, 'funds' | 'isInDoubt'> & { readonly isGiftInUse: boolean };

type SplitRowProps = {
  readonly icon: IconName;
  readonly label: string;
  readonly available: string;
  readonly applied: string;
  readonly dimmed: boolean;
};

const NOTHING_USED = { bonusUsed: 0, balanceUsed: 0, shortfall: 0 } as const;

/** Which wallet or gift pays the entry, and what it takes from bonus and from cash. */
export function FundsCard({ funds, gift, isInDoubt, disabled }: Props) {
  return (
    <Card gap={space.md}>
      <AppText variant="overline" muted header>
        Funds to use
      </AppText>
      {gift.inUse ? null : <PayFromOptions funds={funds} disabled={disabled} />}
      <GiftOptions priced={funds.priced} gift={gift} disabled={disabled} />
      <WalletSplit funds={funds} isGiftInUse={gift.inUse} isInDoubt={isInDoubt} />
    </Card>
  );
}

function WalletSplit({ funds, isGiftInUse, isInDoubt }: SplitProps) {
  const { status, priced, wallet, error } = funds;
  if (error) return <ErrorBanner error={error} onRetry={funds.reloadWallets} dismissible={false} />;
  if (status === 'unknown') return <Skeleton count={2} height={36} />;
  if (status === 'paused') {
    return (
      <IconNote icon="pause-circle" tint="cta">
        None of your wallets can pay for this game right now.
      </IconNote>
    );
  }

  const money = (amount: number | undefined) => formatMoneyMinor(amount, priced.currency);
  const split = entryPaymentSplit(priced, wallet);
  const { bonusUsed, balanceUsed, shortfall } = isGiftInUse ? NOTHING_USED : split;
  const balanceAfter = balanceAfterEntry(funds, isGiftInUse);
  const takesBonus = acceptsBonus(priced);
  const hasUnusableBonus = !takesBonus && !isGiftInUse && priced.entry_price > 0 && (wallet?.bonus_balance ?? 0) > 0;
  const shortNote = wallet
    ? `Short by ${money(shortfall)} — add funds to join.`
    : `You don't have a ${priced.currency} wallet yet — add funds to create one.`;
  return (
    <>
      <SplitRow
        icon="gift-outline"
        label="From bonus"
        available={
          takesBonus
            ? `${money(wallet?.bonus_balance)} (at most ${money(split.bonusCap)} per entry) available`
            : 'Cash only'
        }
        applied={`−${money(bonusUsed)}`}
        dimmed={!takesBonus || isGiftInUse}
      />
      {hasUnusableBonus ? <FinePrint>{BONUS_NOT_ACCEPTED_NOTE}</FinePrint> : null}
      <Divider />
      <SplitRow
        icon="wallet-outline"
        label="From balance"
        available={`${money(wallet?.balance)} available`}
        applied={`−${money(balanceUsed)}`}
        dimmed={isGiftInUse}
      />
      {balanceAfter === null ? null : <AmountRow label="Balance after entry" value={money(balanceAfter)} strong />}
      {shortfall > 0 && !isInDoubt ? (
        <IconNote icon="alert-circle" tint="cta">
          {shortNote}
        </IconNote>
      ) : null}
    </>
  );
}

function SplitRow({ icon, label, available, applied, dimmed }: SplitRowProps) {
  return (
    <Row accessible aria-disabled={dimmed} gap={space.md} style={dimmed && styles.dimmed}>
      <IconBadge icon={icon} size={36} />
      <View style={styles.texts}>
        <AppText weight="semiBold">{label}</AppText>
        <FinePrint>{available}</FinePrint>
      </View>
      <AppText variant="strong" tabular>
        {applied}
      </AppText>
    </Row>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1 }, dimmed: { opacity: 0.55 } });
