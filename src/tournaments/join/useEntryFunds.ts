import { useEffect, useState } from 'react';

import {
  fetchWallets,
  selectActiveWalletCurrency,
  selectWallets,
  selectWalletsLoaded,
  type Wallet,
} from '@/core/money/walletSlice';
import { money } from '@/home/boardTexts';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { formatUsdCents } from '@/tournaments/entryRules';
import { heldWallets } from '@/tournaments/rowRules';
import type { Tournament } from '@/tournaments/tournamentTypes';

import { type EntryPricing, pausedPrice, priceEntry } from './entryPricing';

/** What an entry costs this player, and the wallet that pays it. */
export type EntryFunds = EntryPricing & {
  /**
   * 'unknown' while a paid entry waits for the wallets' first load: the player is then neither short nor without a
   * wallet. 'paused' when none of their wallets can pay a global pot.
   */
  readonly status: 'unknown' | 'paused' | 'ready';
  readonly wallet: Wallet | null;
  readonly onSelect: (currency: string) => void;
  /** Why the status is still 'unknown'. */
  readonly error: string | null;
  readonly reloadWallets: () => void;
};

const WALLETS_FAILED = "Couldn't load your wallets.";

/** Refreshes the wallets on mount, since the balance decides what the join sheet offers. */
export function useEntryFunds(tournament: Tournament | undefined): EntryFunds | null {
  const dispatch = useAppDispatch();
  const wallets = heldWallets(useAppSelector(selectWallets));
  const active = useAppSelector(selectActiveWalletCurrency);
  const hasLoaded = useAppSelector(selectWalletsLoaded);
  const hasFailed = useAppSelector(({ wallet }) => wallet.error !== null);
  const [picked, setPicked] = useState<string | null>(null);

  useEffect(() => {
    void dispatch(fetchWallets());
  }, [dispatch]);

  if (!tournament) return null;
  const pricing = priceEntry(tournament, { held: wallets.map(({ currency }) => currency), active, picked });
  const isUnknown = tournament.entry_price > 0 && !hasLoaded;
  const isPaused = tournament.entry_price > 0 && pricing.payable.unavailable;
  return {
    ...pricing,
    status: isUnknown ? 'unknown' : isPaused ? 'paused' : 'ready',
    wallet: wallets.find(({ currency }) => currency === pricing.priced.currency) ?? null,
    onSelect: setPicked,
    error: isUnknown && hasFailed ? WALLETS_FAILED : null,
    reloadWallets: () => void dispatch(fetchWallets()),
  };
}

/** The entry in the paying currency. A global pot without a paying wallet shows its dollar price, never "Free". */
export function priceText({ status, priced, payable }: EntryFunds): string {
  if (status === 'paused') return pausedPrice(payable);
  if (status === 'unknown' && payable.unavailable) return formatUsdCents(payable.usdCents);
  return money(priced.entry_price, priced.currency);
}
