import * as v from 'valibot';

import { minorUnits } from '@/core/api/schemas';
import { now } from '@/core/device/clock';
import type { Transaction } from '@/wallet/transactionTypes';
import { TX_DIRECTIONS, txDirectionFor } from '@/wallet/txDisplay';

/** A transaction with every gap filled, as a list draws it. */
export type TransactionListRow = Readonly<v.InferOutput<typeof transactionListRow>>;
export const transactionListRow = v.object({
  id: v.string(),
  type: v.string(),
  status: v.string(),
  direction: v.picklist(TX_DIRECTIONS),
  amount: minorUnits,
  currency: v.string(),
  created: v.string(),
  /** The service's wording of a withdrawal's stage. */
  stage_label: v.optional(v.string()),
});

/** The row of the wallet home, which words a withdrawal's status itself. */
export function toRecentRow(tx: Transaction, fallbackCurrency: string): TransactionListRow {
  return {
    id: tx._id || tx.id || '',
    type: tx.type || 'ADJUSTMENT',
    status: tx.status || 'COMPLETED',
    direction: txDirectionFor(tx.type, tx.amount),
    amount: tx.amount,
    currency: tx.currency || fallbackCurrency,
    created: tx.created || tx.timestamp || new Date(now()).toISOString(),
  };
}

export function toHistoryRow(tx: Transaction): TransactionListRow {
  return { ...toRecentRow(tx, 'NGN'), stage_label: tx.withdrawal_stage_label ?? undefined };
}
