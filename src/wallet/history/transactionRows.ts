import { now } from '@/core/device/clock';
import type { Transaction } from '@/wallet/transactionTypes';
import { type TxDirection, txDirectionFor } from '@/wallet/txDisplay';

/** A transaction with every gap filled, as a list draws it. */
export type TransactionListRow = {
  readonly id: string;
  readonly type: string;
  readonly status: string;
  readonly direction: TxDirection;
  readonly amount: number;
  readonly currency: string;
  readonly created: string;
  /** The service's wording of a withdrawal's stage. */
  readonly stage_label?: string;
};

/** The row of the wallet home, which words a withdrawal's status itself. */
export function toRecentRow(tx: Transaction, fallbackCurrency: string): TransactionListRow {
  return {
    id: tx._id || tx.id || '',
    type: tx.type || 'ADJUSTMENT',
    status: tx.status || 'COMPLETED',
    direction: txDirectionFor(tx.type, tx.amount),
    amount: tx.amount ?? 0,
    currency: tx.currency || fallbackCurrency,
    created: tx.created || tx.timestamp || new Date(now()).toISOString(),
  };
}

export function toHistoryRow(tx: Transaction): TransactionListRow {
  return { ...toRecentRow(tx, 'NGN'), stage_label: tx.withdrawal_stage_label ?? undefined };
}
