/*
 * Takes a withdrawal through the ledger from the hold to its end. Opening moves the amount and the
 * fee from the player's cash to an account held under the withdrawal's reference. The payout plan
 * then settles it at once, after a delay or not at all. Settling checks that the row is still
 * open, moves the held money and then tells the player, while the bare ledger step is exported
 * too, for callers that want no message sent.
 */
import type { WalletCurrency } from '../../../../src/core/money/currencies';
import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import { SECOND_MS } from '../../../../src/core/time/durations';
import type { WithdrawalUpdate } from '../../../../src/wallet/withdrawalTypes';
import { newId } from '../../../core/ids';
import { advance, type LedgerRow, type Move, post, type TransactionStatus } from '../../../core/ledger';
import { pushToPlayer } from '../../../core/rooms';
import { scheduleIn } from '../../../core/timeline';
import type { Service } from '../../../service';
import { notify } from '../../notifications/notify';
import { addDetails, isOpen } from '../history/rowDetails';

type State = WithdrawalUpdate['state'];

/** What the bank does with the withdrawals that are requested from now on, and how soon. "wait" leaves them open. */
export type PayoutPlan = { readonly outcome: State | 'wait'; readonly afterSeconds: number };

type NewWithdrawal = Pick<LedgerRow, 'playerId' | 'amount' | 'fee' | 'description'> & {
  readonly currency: WalletCurrency;
  readonly method: string;
};

/**
 * Maps each state the player hears about to a ledger status and its wording. `news` finishes the
 * sentence "Your withdrawal of … ", so it has to start with a verb.
 */
const STEPS: Record<State, { readonly status: TransactionStatus; readonly title: string; readonly news: string }> = {
  completed: { status: 'COMPLETED', title: 'Withdrawal sent', news: 'has been sent to your account' },
  returned: {
    status: 'REFUNDED',
    title: 'Withdrawal returned',
    news: 'did not go through and is back in your balance',
  },
  released: { status: 'FAILED', title: 'Withdrawal released', news: 'was never confirmed and is back in your balance' },
  on_hold: { status: 'PROCESSING', title: 'Withdrawal on hold', news: 'is on hold until your bank confirms it' },
  queued: { status: 'INSUFFICIENT_FLOAT', title: 'Withdrawal received', news: 'is waiting to be sent' },
};

const NOTIFICATION_KINDS: Record<State, string> = {
  completed: 'withdrawal_completed',
  returned: 'withdrawal_failed',
  released: 'withdrawal_released',
  on_hold: 'withdrawal_on_hold',
  queued: 'withdrawal_processing',
};

/** Sets the amount and its fee aside; they stay held until the bank has answered. */
export function openWithdrawal(service: Service, { method, ...facts }: NewWithdrawal): LedgerRow {
  const { playerId, currency, amount, fee } = facts;
  // The reference also names the held account, and `advanceWithdrawal` builds that name again from
  // the row. Both must stay the same, or the money can't be found again.
  const reference = `WD-${newId().toUpperCase()}`;
  const row = post(service, { ...facts, reference, type: 'WITHDRAWAL', status: 'INITIATED' }, [
    { from: `cash:${playerId}`, to: `held:${reference}`, currency, amount: amount + fee },
  ]);
  addDetails(service, row, { provider: 'DEMO_PAY', method });
  return row;
}

/**
 * A queued plan ignores the delay and settles immediately. For the other outcomes the plan is read
 * now and not when the timer fires, so changing it later doesn't affect withdrawals already
 * scheduled.
 */
export function followPayoutPlan(service: Service, row: LedgerRow): void {
  const { outcome, afterSeconds } = service.world.wallet.payoutPlan;
  if (outcome === 'queued') settleWithdrawal(service, row, outcome);
  else if (outcome !== 'wait')
    scheduleIn(service, afterSeconds * SECOND_MS, () => settleWithdrawal(service, row, outcome));
}

/** Takes an open withdrawal to its next state and tells the player. One that has ended stays as it is. */
export function settleWithdrawal(service: Service, row: LedgerRow, state: State): void {
  // A scheduled settlement and one made by hand can both reach the same row. Whichever ends it
  // first wins, and the later one neither moves money nor sends a message.
  if (!isOpen(row)) return;
  const { status, title, news } = STEPS[state];
  // The ledger goes first, so a client that reloads on the push finds the new status.
  advanceWithdrawal(service, row, status);
  // Only these two states are kept as a stage. The wallet list looks for `on_hold` to tell held
  // withdrawals from those on their way.
  addDetails(service, row, { stage: state === 'on_hold' || state === 'released' ? state : undefined });
  const update: WithdrawalUpdate = { reference: row.reference, state };
  pushToPlayer(service, row.playerId, 'wallet:withdrawal-updated', update);
  notify(service, row.playerId, {
    category: 'transactional',
    kind: NOTIFICATION_KINDS[state],
    title,
    body: `Your withdrawal of ${formatMoneyMinor(row.amount, row.currency)} ${news}.`,
    deep_link: `/user/wallet/transactions/${row.id}`,
    source_kind: 'wallet',
  });
}

/** Completing pays the held money out; every other end gives all of it back, the fee too. */
export function advanceWithdrawal(service: Service, row: LedgerRow, status: TransactionStatus): void {
  // The row must still be open, which this function doesn't check itself. With an amount of 1,000
  // and a fee of 50, completing sends 1,000 outside and 50 to the house, and any other end returns
  // 1,050 to cash.
  const { currency, amount, fee } = row;
  const from = `held:${row.reference}` as const;
  const paid: Move[] = [
    { from, to: 'outside', currency, amount },
    { from, to: 'house', currency, amount: fee },
  ];
  const returned: Move[] = [{ from, to: `cash:${row.playerId}`, currency, amount: amount + fee }];
  // Asks `isOpen` about a copy that has the new status. If the withdrawal would still be open, as
  // when it is put on hold, no money moves and the hold stays.
  advance(service, row, status, status === 'COMPLETED' ? paid : isOpen({ ...row, status }) ? [] : returned);
}
