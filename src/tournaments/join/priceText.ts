import { money } from '@/home/boardTexts';
import { formatUsdCents } from '@/tournaments/entryRules';

import { pausedPrice } from './entryPricing';
import type { EntryFunds } from './useEntryFunds';

/** The entry in the paying currency. A global pot without a paying wallet shows its dollar price, never "Free". */
export function priceText({ status, priced, payable }: EntryFunds): string {
  if (status === 'paused') return pausedPrice(payable);
  if (status === 'unknown' && payable.unavailable) return formatUsdCents(payable.usdCents);
  return money(priced.entry_price, priced.currency);
}
