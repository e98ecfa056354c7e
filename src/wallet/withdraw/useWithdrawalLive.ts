import { useState } from 'react';
import * as v from 'valibot';

import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { fetchTransactions } from '@/wallet/transactionsApi';
import type { Transaction } from '@/wallet/transactionTypes';
import { usePaymentPolling } from '@/wallet/usePaymentPolling';
import { type WithdrawalLiveState, withdrawalUpdate } from '@/wallet/withdrawalTypes';

type LiveState = WithdrawalLiveState['state'];
type Known = ReadonlyMap<string, WithdrawalLiveState>;

/** Events can outrun the request's answer, so those of this many other references are kept. */
const MAX_EARLY_EVENTS = 8;

/** What became of a withdrawal, from socket events and, in case one is missed, from polling while `active`. */
export function useWithdrawalLive(
  reference: string | null,
  token: string,
  active: boolean,
): WithdrawalLiveState | null {
  const [known, setKnown] = useState<Known>(new Map());
  const live = (reference && known.get(reference)) || null;
  const isPolling = active && reference !== null && token !== '' && !isFinalWithdrawalState(live?.state);

  useSocketEvent('wallet:withdrawal-updated', (payload) => {
    const update = v.safeParse(withdrawalUpdate, payload);
    if (!update.success) return;
    const { reference: about, ...state } = update.output;
    setKnown((before) => withoutOldest(new Map(before).set(about, state), reference));
  });

  async function poll(): Promise<void> {
    if (!isPolling) return;
    const answer = await fetchTransactions(token, { type: 'WITHDRAWAL', limit: 10 }).catch(() => null);
    const row = answer?.data.records.find(({ payment_reference }) => payment_reference === reference);
    const state = row && liveStateOfRow(row);
    if (!state) return;
    setKnown((before) => {
      const held = before.get(reference)?.state;
      return held === state || isFinalWithdrawalState(held) ? before : new Map(before).set(reference, { state });
    });
  }

  usePaymentPolling(poll, isPolling);
  useSocketEvent('connect', () => void poll());

  return live;
}

export function isFinalWithdrawalState(state: LiveState | null | undefined): boolean {
  return state === 'completed' || state === 'returned' || state === 'released';
}

export function liveStateOfRow({
  status,
  withdrawal_stage: stage,
}: Pick<Transaction, 'status' | 'withdrawal_stage'>): LiveState | null {
  if (status === 'COMPLETED') return 'completed';
  if (status === 'FAILED' || status === 'REFUNDED' || status === 'CANCELLED') {
    return stage === 'released' ? 'released' : 'returned';
  }
  if (stage === 'on_hold') return 'on_hold';
  return status === 'INSUFFICIENT_FLOAT' ? 'queued' : null;
}

function withoutOldest(known: Map<string, WithdrawalLiveState>, current: string | null): Known {
  const others = [...known.keys()].filter((reference) => reference !== current);
  for (const reference of others.slice(0, -MAX_EARLY_EVENTS)) known.delete(reference);
  return known;
}
