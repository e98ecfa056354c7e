import type { Transaction } from '../../../../src/wallet/transactionTypes';
import { isoTime } from '../../../core/clock';
import type { LedgerRow } from '../../../core/ledger';
import type { Service } from '../../../service';
import { detailsOf, isOpen, type RowDetails } from './rowDetails';

/** A ledger row as the history and the home feed send it. */
export function transactionRecord(service: Service, row: LedgerRow): Transaction {
  const { provider = 'WALLET', method, stage } = detailsOf(service, row);
  // The ledger's amounts have no sign, and the app can't tell an adjustment's direction from its type.
  const sign = row.type === 'ADJUSTMENT' && takesFromWallet(row) ? -1 : 1;
  return {
    _id: row.id,
    type: row.type,
    status: row.status,
    amount: sign * row.amount,
    currency: row.currency,
    created: isoTime(row.createdAt),
    description: row.description,
    service_fee: row.fee,
    total_amount: sign * (row.amount + row.fee),
    provider,
    payment_method: method,
    payment_reference: row.reference,
    ...(row.type === 'WITHDRAWAL' && { withdrawal_stage: stage, withdrawal_stage_label: stageLabel(row, stage) }),
  };
}

export function takesFromWallet(row: LedgerRow): boolean {
  return row.steps[0]?.moves.some(({ from }) => from.endsWith(`:${row.playerId}`)) ?? false;
}

/** Only while the withdrawal is open: the app draws this label in place of its status. */
function stageLabel(row: LedgerRow, stage: RowDetails['stage']): string | undefined {
  if (!isOpen(row)) return undefined;
  if (stage === 'on_hold') return 'On hold';
  return row.status === 'INSUFFICIENT_FLOAT' ? 'Waiting to send' : 'Being sent';
}
