/*
 * Lays out the step where the player chooses a currency and an amount, beside the offer of an
 * account number. The controls keep nothing themselves: they send events to the deposit's state
 * and show what it then holds, and Continue calls `proceed`. Two placements are decided here, the
 * keypad's by whether the phone is turned and the offer's by measuring the room and the form once.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';

import { AmountKeypad } from '@/kit/controls/AmountKeypad';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { AmountCard } from '@/wallet/AmountCard';
import { currencyChip } from '@/wallet/currencyChip';
import { QuickAmounts } from '@/wallet/QuickAmounts';
import { StaticAccountOffer } from '@/wallet/static-account/StaticAccountOffer';
import { useAmountFormLayout } from '@/wallet/useAmountFormLayout';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import type { Deposit } from './useDeposit';

export function DepositAmountStep({ deposit, error }: { readonly deposit: Deposit; readonly error: string | null }) {
  const { state, send, currency, depositWallets, amountMinor } = deposit;
  const { gap, isLow, buttonSize, ...layout } = useAmountFormLayout();
  // A turned phone has room for the keypad only in the footer, which then stands beside the amount.
  const isTurned = useIsTurned();
  // Both layout handlers have to stay attached: an undecided place is settled only when the two
  // measurements are in.
  const { isOfferFirst, onFormLayout, onRoomLayout } = useOfferPlace(deposit);
  const keypad = <AmountKeypad onKey={(key) => send({ type: 'keyPressed', key })} />;
  const offer = <StaticAccountOffer state={deposit.staticAccount} promo={isLow ? 'inline' : 'card'} />;

  return (
    <Screen
      narrow
      header={<BackHeader title="Deposit" fallbackHref={WALLET_HREF} />}
      scroll
      {...layout}
      onScrollerLayout={onRoomLayout}
      footer={
        <>
          <ErrorBanner error={error} />
          {isTurned ? keypad : null}
          <Button
            label="Continue"
            iconAfter="arrow-forward"
            size={buttonSize}
            disabled={amountMinor <= 0}
            onPress={deposit.proceed}
          />
        </>
      }
    >
      <View style={{ gap }} onLayout={onFormLayout}>
        {isOfferFirst ? offer : null}
        <ChipRow
          label="Currency"
          layout="wrap"
          // Until the wallets are known, the currency in use keeps the row's place.
          options={(depositWallets.length > 0 ? depositWallets : [{ currency }]).map(currencyChip)}
          value={currency}
          onChange={(chosen) => chosen !== currency && send({ type: 'currencyChosen', currency: chosen })}
        />
        <AmountCard label="Amount to deposit" currency={currency} amountText={state.form.amountText} />
        <QuickAmounts
          currency={currency}
          amountMinor={amountMinor}
          onChoose={(major) => send({ type: 'quickAmountChosen', major })}
        />
        {isTurned ? null : keypad}
        {isOfferFirst ? null : offer}
      </View>
    </Screen>
  );
}

/**
 * The account number comes first when it is known as the screen opens and leaves room for the whole form. It is placed
 * once: nothing may move the keypad under a finger.
 */
function useOfferPlace({ staticAccount: { account, available } }: Deposit) {
  // Null means undecided, which happens only if an account or an offer is there on the first
  // render. Otherwise the place is 'last' from the start, and an account that loads later appears
  // below the keypad.
  const [place, setPlace] = useState<'first' | 'last' | null>(() => (account || available ? null : 'last'));
  const [room, setRoom] = useState<number | null>(null);
  const [formEnd, setFormEnd] = useState<number | null>(null);
  // Set during render, so React renders again with the place before it goes on to the children.
  // The test for null makes the decision final: in a room of 600, a form that ends at 580 keeps
  // the offer first, and one that ends at 620 moves it last.
  if (place === null && room !== null && formEnd !== null) setPlace(formEnd <= room ? 'first' : 'last');
  // Undecided counts as first, because the form must be measured with the offer in it to tell
  // whether everything fits.
  return {
    isOfferFirst: place !== 'last',
    onRoomLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setRoom(layout.height),
    // Rounded down, so a fraction of a pixel doesn't count as overflow: 600.4 still fits a room of
    // 600.
    onFormLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setFormEnd(Math.floor(layout.y + layout.height)),
  };
}
