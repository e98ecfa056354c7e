/*
 * Lists the ways to pay that the service offers for this currency and starts the deposit with the
 * chosen one. USSD first opens a sheet for the bank, mobile money has its form inside its own
 * card, and any other known rail starts when its row is pressed. The chosen bank is kept in the
 * deposit's state as a code and looked up in the current options at each render, so the rail's
 * line and the sheet agree.
 */
import { useState } from 'react';

import { getCurrencySymbol } from '@/core/money/currencies';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Card } from '@/kit/controls/Card';
import { IconNote } from '@/kit/controls/IconNote';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import type { DepositRail } from '@/wallet/depositTypes';
import { formatMinor } from '@/wallet/payInTexts';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import { DEPOSIT_RAIL_COPY, isKnownRail, railLine } from './depositRails';
import { MobileMoneyForm } from './MobileMoneyForm';
import type { Deposit } from './useDeposit';
import { UssdBankSheet } from './UssdBankSheet';

export function DepositMethodStep({ deposit, error }: { readonly deposit: Deposit; readonly error: string | null }) {
  const { state, send, currency, options, optionsLoad, start } = deposit;
  // Closing the sheet doesn't undo the choice, because the bank is in the deposit's state and not
  // here.
  const [isBankSheetOpen, setBankSheetOpen] = useState(false);
  const banks = options?.ussd_banks ?? [];
  // A code that the current list lacks leaves no bank chosen.
  const bank = banks.find(({ code }) => code === state.form.ussdBank);
  // An empty array drops a rail that `isKnownRail` refuses. Without options the result is
  // undefined, which must stay distinct from an empty list: only the latter says that deposits
  // aren't available, and it also arises when every offered rail is unknown.
  const rails = options?.rails.flatMap(({ rail, customer_fee_bps }) =>
    isKnownRail(rail) ? [{ rail, line: railLine(rail, customer_fee_bps, bank?.name) }] : [],
  );

  // For USSD nothing starts here; the sheet's confirmation does that.
  function choose(rail: DepositRail) {
    if (rail !== 'ussd') return void start(rail);
    send({ type: 'methodChanged', change: {} });
    return setBankSheetOpen(true);
  }

  // Two errors can show at once: the one handed in, and that of the options, which can't be
  // dismissed and offers a retry because the rails come from that load.
  return (
    <Screen
      narrow
      scroll
      header={
        <BackHeader
          title="How do you want to pay?"
          fallbackHref={WALLET_HREF}
          onBack={() => send({ type: 'steppedBack' })}
        />
      }
    >
      <AppText muted center>
        <AppText variant="heading" tabular>
          {formatMinor(deposit.amountMinor, getCurrencySymbol(currency))}
        </AppText>{' '}
        · No deposit fee
      </AppText>
      <ErrorBanner error={error} />
      <ErrorBanner error={optionsLoad.error} onRetry={() => void optionsLoad.retry()} dismissible={false} />
      {optionsLoad.status === 'loading' ? <Skeleton count={3} height={78} /> : null}
      {rails?.length === 0 ? (
        <Card>
          <AppText center>{`Deposits in ${currency} aren't available right now.`}</AppText>
        </Card>
      ) : null}
      {rails?.map(({ rail, line }) => (
        <Card key={rail} padding={space.xs} gap={0}>
          <ListRow
            icon={DEPOSIT_RAIL_COPY[rail].icon}
            title={DEPOSIT_RAIL_COPY[rail].title}
            subtitle={line}
            onPress={rail === 'mobile_money' ? undefined : () => choose(rail)}
          />
          {rail === 'mobile_money' ? <MobileMoneyForm deposit={deposit} /> : null}
        </Card>
      ))}
      <IconNote icon="lock-closed-outline">
        Payments are processed by licensed providers. Your bank may charge its own transfer fee.
      </IconNote>
      {deposit.hasUnplayedFee ? (
        <IconNote icon="information-circle-outline">
          {"Deposits are free. If you withdraw money you haven't played, a small fee covers our bank's charge on it."}
        </IconNote>
      ) : null}
      <UssdBankSheet
        visible={isBankSheetOpen}
        banks={banks}
        chosen={bank}
        onChoose={({ code }) => send({ type: 'methodChanged', change: { ussdBank: code } })}
        onClose={() => setBankSheetOpen(false)}
        onConfirm={() => {
          setBankSheetOpen(false);
          // Only the rail is passed, since `onChoose` has already put the bank's code into the
          // deposit's state.
          void start('ussd');
        }}
      />
    </Screen>
  );
}
