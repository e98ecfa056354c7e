import { useState } from 'react';
import { View } from 'react-native';

import { AmountKeypad } from '@/kit/controls/AmountKeypad';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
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
  const [room, setRoom] = useState(Infinity);
  const [formEnd, setFormEnd] = useState(0);
  // Where they don't all fit, the amount and its keypad come before the account number.
  const isOfferFirst = formEnd <= room;
  const keypad = <AmountKeypad onKey={(key) => send({ type: 'keyPressed', key })} />;
  const offer = <StaticAccountOffer state={deposit.staticAccount} promo={isLow ? 'inline' : 'card'} />;

  return (
    <Screen
      narrow
      header={<BackHeader title="Deposit" fallbackHref={WALLET_HREF} />}
      scroll
      {...layout}
      onScrollerLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      footer={
        <>
          <ErrorBanner error={error} />
          {layout.isFooterBeside ? keypad : null}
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
      <View
        style={{ gap }}
        onLayout={({ nativeEvent: { layout: form } }) => setFormEnd(Math.floor(form.y + form.height))}
      >
        {isOfferFirst ? offer : null}
        {depositWallets.length > 0 ? (
          <ChipRow
            label="Currency"
            layout="wrap"
            options={depositWallets.map(currencyChip)}
            value={currency}
            onChange={(chosen) => chosen !== currency && send({ type: 'currencyChosen', currency: chosen })}
          />
        ) : null}
        <AmountCard label="Amount to deposit" currency={currency} amountText={state.form.amountText} />
        <QuickAmounts
          currency={currency}
          amountMinor={amountMinor}
          onChoose={(major) => send({ type: 'quickAmountChosen', major })}
        />
        {layout.isFooterBeside ? null : keypad}
        {isOfferFirst ? null : offer}
      </View>
    </Screen>
  );
}
