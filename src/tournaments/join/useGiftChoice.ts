import { useEffect, useState } from 'react';

import { useLoad } from '@/kit/data/useLoad';
import { fetchUsableGifts } from '@/wallet/giftsApi';
import type { UsableGift } from '@/wallet/giftTypes';

import { canPayWithGift, pickUsableGift } from './entryPricing';
import type { EntryFunds } from './useEntryFunds';

export type GiftChoice = {
  /** The gift that could pay this entry, and how many do. */
  readonly offered: UsableGift | null;
  readonly count: number;
  readonly inUse: boolean;
  readonly setInUse: (inUse: boolean) => void;
};

/** Asks for the gifts that fit the entry each time the sheet opens. A new answer puts its first gift in use. */
export function useGiftChoice({ priced, options, onSelect }: EntryFunds, isOpen: boolean): GiftChoice {
  const { _id, currency, entry_price } = priced;
  const isWanted = isOpen && canPayWithGift(priced);
  const { data: gifts } = useLoad(
    async (token) => ({ data: pickUsableGift(await fetchUsableGifts(currency, entry_price, token)) }),
    [_id, currency, entry_price],
    { enabled: isWanted },
  );
  const [declined, setDeclined] = useState<readonly UsableGift[]>();

  const offered = (isWanted && gifts?.[0]) || null;
  const inUse = offered !== null && declined !== gifts;

  // A gift pays only in the tournament's own currency, which is the first option.
  const ownCurrency = options[0]?.currency ?? currency;
  const isInOtherCurrency = ownCurrency !== currency.toUpperCase();
  useEffect(() => {
    if (inUse && isInOtherCurrency) onSelect(ownCurrency);
  }, [inUse, isInOtherCurrency, ownCurrency, onSelect]);

  return { offered, count: gifts?.length ?? 0, inUse, setInUse: (use) => setDeclined(use ? undefined : gifts) };
}
