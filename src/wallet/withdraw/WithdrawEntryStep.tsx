/*
 * Lays out the first step of a withdrawal: currency, payout account, amount and keypad, with fees
 * and limits beside them. What the player enters is held in `entry`, and `figures` from the same
 * object gives the amounts and hints to show, so each key press or quick amount goes through
 * `entry.setAmountText` and returns as new figures. The footer button leads to review, or to the
 * account form when there is no account to pay to.
 */
import { router } from 'expo-router';
import { View } from 'react-native';

import { pressAmountKey } from '@/core/money/typedAmount';
import { fetchWallets, selectWalletsLoaded } from '@/core/money/walletSlice';
import { AmountKeypad } from '@/kit/controls/AmountKeypad';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { IconNote } from '@/kit/controls/IconNote';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { FormError } from '@/kit/messages/FormError';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { AmountCard } from '@/wallet/AmountCard';
import { currencyChip } from '@/wallet/currencyChip';
import { DetailRow } from '@/wallet/DetailRow';
import { QuickAmounts } from '@/wallet/QuickAmounts';
import { useAmountFormLayout } from '@/wallet/useAmountFormLayout';
import { addPayoutAccountHref, WALLET_HREF } from '@/wallet/walletRoutes';

import { AccountPicker, PendingAccountsNote } from './AccountPicker';
import { useAmountInView } from './useAmountInView';
import type { WithdrawEntry } from './useWithdrawEntry';
import type { WithdrawalFigures } from './withdrawalFigures';

/**
 * `error` comes from the parent and has its own banner in the footer, apart from the wallet error
 * above the form and the limit hint.
 */
type Props = { readonly entry: WithdrawEntry; readonly error?: string; readonly onReview: () => void };

/**
 * The limit hint is shown only once the wallets are loaded, but it blocks the review even while
 * hidden. Quick amounts are read in minor units and chosen in major ones, so a choice can be put
 * in as typed text without conversion.
 */
export function WithdrawEntryStep({ entry, error, onReview }: Props) {
  const dispatch = useAppDispatch();
  const { currency, account, figures } = entry;
  const { amount, money, limitHint } = figures;
  // Until the wallets and the accounts are known, neither "₦0.00" nor "Add a payout account" would be true.
  const knowsBalance = useAppSelector(selectWalletsLoaded);
  // Shown only while the balance is unknown. A reload that fails after that leaves the known
  // balance on screen without a banner.
  const walletsError = useAppSelector(({ wallet }) => wallet.error);
  const knowsAccounts = entry.accountsLoad.status === 'ready';
  // Requires a finished load, so a slow or failed one doesn't send the player off to add an
  // account that may already exist.
  const needsAccount = knowsAccounts && !account;
  // Decides the button together with `needsAccount`. With accounts still loading both are false
  // and it is disabled. With none saved and an amount typed it opens the account form, even if
  // `limitHint` is set. With an account it waits for the hint to clear. An amount of 0 disables it
  // in every case.
  const canReview = account !== undefined && limitHint === null;

  // What remains in `layout` is the content and footer style, which goes to `Screen` as it is.
  // `isLow` also hides the fee rows until an amount is typed, which leaves a small phone more room
  // for the keypad.
  const { gap, isLow, buttonSize, ...layout } = useAmountFormLayout();
  // `onLayout` gives a position relative to the parent view, so finding the amount in the scrolled
  // content takes both handlers. Keep the amount's view a direct child of the form's view, or the
  // two positions no longer add up.
  const { scroller, onFormLayout, onAmountLayout } = useAmountInView(entry.amountText);

  return (
    <Screen
      narrow
      header={<BackHeader title="Withdraw" fallbackHref={WALLET_HREF} />}
      scroll
      scrollRef={scroller}
      {...layout}
      footer={
        <>
          <FormError text={knowsBalance ? limitHint : null} center />
          <ErrorBanner error={error} />
          <AmountKeypad onKey={(key) => entry.setAmountText((text) => pressAmountKey(text, key))} />
          <Button
            label={needsAccount ? 'Add a payout account' : 'Review withdrawal'}
            iconAfter="arrow-forward"
            size={buttonSize}
            disabled={amount <= 0 || !(needsAccount || canReview)}
            onPress={needsAccount ? () => router.push(addPayoutAccountHref(currency)) : onReview}
          />
        </>
      }
    >
      <View style={{ gap }} onLayout={onFormLayout}>
        {knowsBalance ? null : (
          <ErrorBanner error={walletsError} onRetry={() => void dispatch(fetchWallets())} dismissible={false} />
        )}
        {entry.wallets.length === 0 && walletsError ? null : (
          <ChipRow
            label="Currency"
            layout="wrap"
            options={entry.wallets.map(currencyChip)}
            value={currency}
            onChange={entry.chooseCurrency}
          />
        )}
        <AccountPicker entry={entry} />
        <View onLayout={onAmountLayout}>
          <AmountCard
            label="Amount"
            aside={`Available: ${knowsBalance ? money(figures.balance) : '—'}`}
            currency={currency}
            amountText={entry.amountText}
          >
            {figures.showFees && !(isLow && amount <= 0) ? (
              <View style={{ alignSelf: 'stretch' }}>
                <DetailRow onGradient label="Fee" value={amount > 0 ? money(figures.totalFee) : null} />
                <DetailRow onGradient label="Total to debit" value={amount > 0 ? money(figures.totalDebit) : null} />
              </View>
            ) : null}
          </AmountCard>
        </View>
      </View>
      <QuickAmounts currency={currency} amountMinor={amount} onChoose={(major) => entry.setAmountText(String(major))} />
      <PendingAccountsNote {...entry} />
      <QuoteNotes figures={figures} />
    </Screen>
  );
}

/**
 * The fee note needs a quote with the unplayed-deposit fee switched on, and then speaks even when
 * that fee is 0, to tell the player why nothing is charged. The waiting note doesn't depend on
 * fees and can stand alone.
 */
function QuoteNotes({ figures: { quote, showFees, waitNote, money } }: { readonly figures: WithdrawalFigures }) {
  return (
    <>
      {showFees && quote?.unplayed_fee_enabled ? (
        <IconNote icon="information-circle-outline">
          {quote.unplayed_fee > 0
            ? `Includes ${money(quote.unplayed_fee)} because ${money(quote.unplayed_part)} of this was deposited and never played. Play it first and this part is free.`
            : 'No unplayed-deposit fee on this: money you played and your winnings leave first.'}
        </IconNote>
      ) : null}
      {waitNote ? <IconNote icon="time-outline">{waitNote}</IconNote> : null}
    </>
  );
}
