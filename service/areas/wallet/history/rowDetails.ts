import type { LedgerRow, TransactionStatus } from '../../../core/ledger';
import type { Service } from '../../../service';

/** What the history tells of a row beyond its money. */
export type RowDetails = {
  readonly provider?: string;
  readonly method?: string;
  /** A withdrawal that the bank has not confirmed: still held, or given back. */
  readonly stage?: 'on_hold' | 'released';
  readonly supportNote?: { readonly author: string; readonly at: number; readonly body: string };
};

const OPEN: readonly TransactionStatus[] = [
  'INITIATED',
  'PENDING',
  'PROCESSING',
  'INSUFFICIENT_FLOAT',
  'MANUAL_IN_PROGRESS',
];

export function detailsOf(service: Service, row: LedgerRow): RowDetails {
  return service.world.wallet.rowDetails.get(row.id) ?? {};
}

export function addDetails(service: Service, row: LedgerRow, details: RowDetails): void {
  service.world.wallet.rowDetails.set(row.id, { ...detailsOf(service, row), ...details });
}

/** Whether the row still waits for its outcome. */
export function isOpen(row: LedgerRow): boolean {
  return OPEN.includes(row.status);
}
