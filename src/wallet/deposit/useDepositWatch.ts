import { useReducer, useRef } from 'react';

import { now, useClock } from '@/core/device/clock';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { timeOf } from '@/core/time/durations';
import { useAction } from '@/kit/data/useAction';
import { successHaptic } from '@/platform/haptics';
import type { DepositStart, DepositStatus, DepositWatchRequest } from '@/wallet/depositTypes';
import { getDepositStatus, watchDeposit } from '@/wallet/paymentsApi';
import { usePaymentPolling } from '@/wallet/usePaymentPolling';

import { depositOutlook, depositWatchReducer, NEW_DEPOSIT_WATCH } from './depositWatch';

/** How long "Money received" shows before the result. */
const CELEBRATION_MS = 900;

/** Watches one started deposit by polling, by the socket and on each return to the app, and credits it once. */
export function useDepositWatch(start: DepositStart, token: string, onCredited: (amountMinor: number | null) => void) {
  const [watch, send] = useReducer(depositWatchReducer, NEW_DEPOSIT_WATCH);
  const hasCredited = useRef(false);
  const expiry = timeOf(start.expires_at);
  const isPastExpiry = useClock((nowMs) => expiry !== null && nowMs >= expiry);
  const outlook = depositOutlook(watch, start.instruction.kind, isPastExpiry);

  function credit(amountMinor: number | null | undefined) {
    if (hasCredited.current) return;
    hasCredited.current = true;
    send({ type: 'credited' });
    successHaptic();
    // Not cancelled when the view closes: the wallets must be reloaded all the same.
    setTimeout(() => onCredited(amountMinor || null), CELEBRATION_MS);
  }

  function take(answer: DepositStatus): void {
    send({ type: 'answered', answer, at: new Date(now()).toISOString() });
    if (answer.status === 'credited') credit(answer.amount_minor);
  }

  /** A failed check is silent: the service credits the deposit whether or not the app hears of it. */
  async function check(): Promise<void> {
    if (hasCredited.current) return;
    const response = await getDepositStatus(start.tx_ref, token, true).catch(() => null);
    if (response) take(response.data);
  }

  usePaymentPolling(check, !outlook.isCredited);

  useSocketEvent('wallet:credited', ({ tx_ref, amount }) => {
    if (tx_ref === start.tx_ref) credit(Number(amount) > 0 ? Number(amount) : start.amount_minor);
  });

  const playerCheck = useAction(check);
  const report = useAction(
    async (transfer: DepositWatchRequest) => {
      const { data } = await watchDeposit(start.tx_ref, transfer, token);
      take(data);
      send({ type: 'reported' });
    },
    { fallback: "Couldn't record that. Please try again.", recheck: check },
  );

  return { watch, outlook, expiry, check, playerCheck, report };
}

export type DepositWatcher = ReturnType<typeof useDepositWatch>;
