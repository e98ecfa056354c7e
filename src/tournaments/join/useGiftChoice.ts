import { useEffect, useState } from 'react';

import { sleep } from '@/core/time/sleep';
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
  /** The answer may still change what pays, so nothing can be confirmed yet. */
  readonly isPending: boolean;
  readonly setInUse: (inUse: boolean) => void;
};

/** Nobody is kept from joining for longer. Without an answer by then, this opening offers no gift. */
const PATIENCE_MS = 5000;

/**
 * Asks for the gifts that fit the entry each time the sheet opens: one from before may have been used since. The answer
 * puts its first gift in use.
 */
export function useGiftChoice({ priced, options, onSelect }: EntryFunds, isOpen: boolean): GiftChoice {
  const { _id, currency, entry_price } = priced;
  const isWanted = isOpen && canPayWithGift(priced);
  const [opening, setOpening] = useState({ isOpen, count: 0 });
  if (opening.isOpen !== isOpen) setOpening({ isOpen, count: opening.count + 1 });
  const { data: gifts, status } = useLoad(
    async (token) => {
      const late = sleep(PATIENCE_MS).then(() => []);
      return { data: pickUsableGift(await Promise.race([fetchUsableGifts(currency, entry_price, token), late])) };
    },
    [opening.count, _id, currency, entry_price],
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

  return {
    offered,
    count: gifts?.length ?? 0,
    inUse,
    isPending: isWanted && status === 'loading',
    setInUse: (use) => setDeclined(use ? undefined : gifts),
  };
}
