import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { AmountKeypad } from '@/kit/controls/AmountKeypad';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { Screen } from '@/kit/controls/Screen';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { AmountCard } from '@/wallet/AmountCard';
import { currencyChip } from '@/wallet/currencyChip';
import { QuickAmounts } from '@/wallet/QuickAmounts';
import { StaticAccountOffer } from '@/wallet/static-account/StaticAccountOffer';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import type { Deposit } from './useDeposit';

export function DepositAmountStep({ deposit, error }: { readonly deposit: Deposit; readonly error: string | null }) {
  const { state, send, currency, depositWallets, amountMinor } = deposit;
  const scroller = useRef<ScrollView>(null);

  return (
    <Screen
      narrow
      header={<BackHeader title="Deposit" fallbackHref={WALLET_HREF} />}
      scroll
      scrollRef={scroller}
      contentStyle={styles.content}
      footer={
        <>
          <ErrorBanner error={error} />
          <Button label="Continue" iconAfter="arrow-forward" disabled={amountMinor <= 0} onPress={deposit.proceed} />
        </>
      }
    >
      {/* Where a small phone can't show everything, the whole keypad comes before the account number above it. */}
      <View style={styles.form} onLayout={() => scroller.current?.scrollToEnd({ animated: false })}>
        <StaticAccountOffer state={deposit.staticAccount} />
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
        <AmountKeypad onKey={(key) => send({ type: 'keyPressed', key })} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: 0 }, form: { gap: space.sm } });
