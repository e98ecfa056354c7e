import type { TransactionTimelineStep } from '@/wallet/transactionTypes';
import type { TxColorKey } from '@/wallet/txDisplay';

export type TransactionHeadline = { readonly text: string; readonly colorKey: TxColorKey | 'cream' };

const STATUS_COLORS: Readonly<Record<string, TxColorKey | undefined>> = {
  COMPLETED: 'successBright',
  PENDING: 'warning',
  PROCESSING: 'warning',
  INSUFFICIENT_FLOAT: 'warning',
  MANUAL_IN_PROGRESS: 'warning',
  FAILED: 'dangerBright',
  CANCELLED: 'dangerBright',
  REFUNDED: 'accentBlue',
};

/** Where a transaction stands: by its timeline, and by its own status when it has no steps. */
export function transactionHeadline(
  status: string | null | undefined,
  steps: readonly TransactionTimelineStep[],
): TransactionHeadline {
  const inState = (wanted: string) => steps.find(({ state }) => state === wanted);
  const step = inState('current') ?? inState('failed') ?? steps.at(-1);
  const text = step?.title || statusText(status ?? '');
  if (!step) return { text, colorKey: STATUS_COLORS[(status ?? '').toUpperCase()] ?? 'cream' };
  if (step.state === 'failed') return { text, colorKey: 'dangerBright' };
  return { text, colorKey: step.state === 'current' ? 'warning' : 'successBright' };
}

function statusText(status: string): string {
  const words = status.replaceAll('_', ' ').toLowerCase().trim();
  if (words === 'insufficient float') return 'Waiting to send';
  if (words === 'manual in progress') return 'Being sent';
  return words ? words.charAt(0).toUpperCase() + words.slice(1) : 'In progress';
}
