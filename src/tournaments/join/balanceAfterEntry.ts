import { entryPaymentSplit } from '@/tournaments/entryRules';

import type { EntryFunds } from './useEntryFunds';

/** What the paying wallet keeps; null while that isn't known, or when it is short of the entry. */
export function balanceAfterEntry({ status, priced, wallet }: EntryFunds, isGiftInUse: boolean): number | null {
  if (status !== 'ready') return null;
  const balance = Math.max(0, wallet?.balance ?? 0);
  if (isGiftInUse) return balance;
  const { balanceUsed, shortfall } = entryPaymentSplit(priced, wallet);
  return shortfall > 0 ? null : balance - balanceUsed;
}
