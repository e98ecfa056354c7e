/*
 * Runs a deposit from amount to result by showing the one screen that fits the current step of a
 * state machine. The state comes from useDeposit; the steps report back through that hook's
 * functions, the step changes, and the switch picks the next screen. A counter above it serves as
 * the key of the whole deposit, so raising it throws one deposit away and begins another.
 */
import { useState } from 'react';

import { getCurrencySymbol } from '@/core/money/currencies';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { StatusMessage } from '@/wallet/StatusMessage';
import { WALLET_HREF } from '@/wallet/walletRoutes';

import { DepositAmountStep } from './DepositAmountStep';
import { DepositMethodStep } from './DepositMethodStep';
import { DepositSuccess } from './DepositSuccess';
import { DepositWaiting } from './DepositWaiting';
import { useDeposit } from './useDeposit';

export function DepositScreen() {
  const [count, setCount] = useState(1);
  // Whoever comes back to a result wants another deposit, perhaps of what another screen's "Add funds" asks for.
  return <OneDeposit key={count} onReturn={() => setCount(count + 1)} />;
}

function OneDeposit({ onReturn }: { readonly onReturn: () => void }) {
  const deposit = useDeposit();
  const leave = useHierarchicalBack(WALLET_HREF);
  const { state, send, options } = deposit;

  // The details request has a step of its own, so the method buttons are gone while it runs and
  // the same deposit can't be asked for twice from there.
  switch (state.step) {
    case 'ENTRY':
      return <DepositAmountStep deposit={deposit} error={state.error} />;
    case 'METHOD':
      return <DepositMethodStep deposit={deposit} error={state.error} />;
    case 'PROCESSING':
      return (
        <Screen>
          <StatusMessage title="Getting your payment details…" text="This takes a second. Nothing has been charged." />
        </Screen>
      );
    case 'WAITING':
      // The key ties the screen to one payment: a new tx_ref mounts it afresh, so nothing watched
      // for the old one carries over. The median is null while options are missing or don't list
      // this rail.
      return (
        <DepositWaiting
          key={state.start.tx_ref}
          start={state.start}
          token={deposit.token}
          symbol={getCurrencySymbol(state.start.currency)}
          medianSeconds={options?.rails.find(({ rail }) => rail === state.start.rail)?.median_credit_seconds ?? null}
          onCredited={(amountMinor) => deposit.credited(state.start, amountMinor)}
          onNewAccount={() => void deposit.start(state.rail)}
          onClose={leave}
        />
      );
    case 'SUCCESS':
      // "Again" keeps this deposit and its form but empties the amount, while onReturn replaces
      // the deposit altogether.
      return (
        <DepositSuccess
          currency={state.currency}
          addedMinor={state.addedMinor}
          offersAccount={deposit.staticAccount.available}
          onAgain={() => send({ type: 'restarted' })}
          onDone={leave}
          onReturn={onReturn}
        />
      );
  }
}
