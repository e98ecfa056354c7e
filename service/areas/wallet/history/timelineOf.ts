/*
 * Turns a ledger row and its stored details into the steps that the app shows as progress.
 * `stepsOf` picks the wording by the row's type, then by status and, for withdrawals, by stage.
 * `timelineOf` then adds keys and times, so the step builders deal only in state and text. Nothing
 * is stored: the steps are worked out afresh from the row at each call.
 */
import { formatMoneyMinor } from '../../../../src/core/money/formatMoney';
import type { TransactionTimelineStep } from '../../../../src/wallet/transactionTypes';
import { isoTime } from '../../../core/clock';
import type { LedgerRow } from '../../../core/ledger';
import { isOpen, type RowDetails } from './rowDetails';
import { takesFromWallet } from './transactionRecord';

/** A step's state, title and body. */
type Step = readonly ['done' | 'current' | 'failed' | 'upcoming', string, string];

/** The progress of a row. The first step carries the time it began; the others that of its last change. */
export function timelineOf(row: LedgerRow, details: RowDetails): TransactionTimelineStep[] {
  // A row without steps has not changed since it was created, so its creation time stands in.
  const changedAt = row.steps.at(-1)?.at ?? row.createdAt;
  return stepsOf(row, details).map(([state, title, body], index) => ({
    key: `step-${index + 1}`,
    state,
    title,
    body,
    at: state === 'upcoming' ? '' : isoTime(index === 0 ? row.createdAt : changedAt),
  }));
}

/**
 * Deposits and withdrawals branch off before the status check because they have steps for
 * unfinished and failed rows too.
 */
function stepsOf(row: LedgerRow, details: RowDetails): Step[] {
  if (row.type === 'DEPOSIT') return depositSteps(row);
  if (row.type === 'WITHDRAWAL') return withdrawalSteps(row, details.stage);
  // Without steps the app words the status itself.
  if (row.status !== 'COMPLETED') return [];
  const way = takesFromWallet(row) ? 'was taken from' : 'was added to';
  return [['done', 'Completed', `${money(row, row.amount)} ${way} your ${row.currency} wallet.`]];
}

/**
 * The payer sends amount plus fee, but the wallet gets the amount: with 10000 and a fee of 150,
 * the first step names 10150 and the last 10000.
 */
function depositSteps(row: LedgerRow): Step[] {
  const started: Step = ['done', 'Deposit started', `A payment of ${money(row, row.amount + row.fee)} was set up.`];
  const added = `${money(row, row.amount)} in your ${row.currency} wallet.`;
  if (isOpen(row)) {
    return [
      started,
      ['current', 'Waiting for your payment', 'We add it the moment your bank sends it.'],
      ['upcoming', 'Added to your wallet', added],
    ];
  }
  if (row.status === 'COMPLETED') {
    return [started, ['done', 'Payment received', 'Your bank confirmed it.'], ['done', 'Added to your wallet', added]];
  }
  if (row.status === 'REVERSED') {
    return [
      started,
      ['failed', 'Reversed by your bank', 'Your bank took the payment back, so it left your wallet again.'],
    ];
  }
  // Open, completed and reversed rows have returned by now, so what remains ended without a
  // credit.
  const title = row.status === 'CANCELLED' ? 'Payment window closed' : "Payment didn't go through";
  return [started, ['failed', title, 'No money reached us, and nothing was added to your wallet.']];
}

/**
 * The fee is set aside with the amount but does not reach the payout account: 200000 with a fee of
 * 1000 holds 201000 and sends 200000.
 */
function withdrawalSteps(row: LedgerRow, stage: RowDetails['stage']): Step[] {
  const total = money(row, row.amount + row.fee);
  const requested: Step = ['done', 'Withdrawal requested', `${total} was set aside from your balance.`];
  const sent = ['Sent to your account', `${money(row, row.amount)} to your payout account.`] as const;
  if (row.status === 'COMPLETED') return [requested, ['done', ...sent]];
  if (isOpen(row)) return [requested, waitingStep(row, stage), ['upcoming', ...sent]];
  // The stage is asked first, since a released withdrawal needs its own explanation whatever its
  // closing status.
  const why: Step =
    stage === 'released'
      ? ['failed', 'Your bank never confirmed', 'We stopped waiting and released the money.']
      : [
          'failed',
          row.status === 'CANCELLED' ? 'Withdrawal cancelled' : "Withdrawal didn't go through",
          'Nothing reached your account.',
        ];
  return [requested, why, ['done', 'Back in your balance', `${total} was returned, fees included.`]];
}

/**
 * The stage outranks the status, in the same order as `stageLabel` in `transactionRecord.ts`.
 * Change both together, or the label in the list and the current step will disagree.
 */
function waitingStep(row: LedgerRow, stage: RowDetails['stage']): Step {
  if (stage === 'on_hold')
    return ['current', 'On hold', 'Your bank has not confirmed yet. The money is safe meanwhile.'];
  if (row.status === 'INSUFFICIENT_FLOAT')
    return ['current', 'Waiting to send', "It is in the queue. We'll notify you when it is sent."];
  return ['current', 'Being sent', 'We are handing it to your bank.'];
}

function money(row: LedgerRow, minor: number): string {
  return formatMoneyMinor(minor, row.currency);
}
