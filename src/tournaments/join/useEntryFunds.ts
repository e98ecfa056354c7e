import { useState } from 'react';

import {
  fetchWallets,
  selectActiveWalletCurrency,
  selectWallets,
  selectWalletsLoaded,
  type Wallet,
} from '@/core/money/walletSlice';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { heldWallets } from '@/tournaments/rowRules';
import type { Tournament } from '@/tournaments/tournamentTypes';
import { useFreshWallets } from '@/wallet/useFreshWallets';

import { type EntryPricing, priceEntry } from './entryPricing';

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

/** Refreshes the wallets, since the balance decides what the join sheet offers. */
export function useEntryFunds(tournament: Tournament | undefined): EntryFunds | null {
  const dispatch = useAppDispatch();
  const wallets = heldWallets(useAppSelector(selectWallets));
  const active = useAppSelector(selectActiveWalletCurrency);
  const hasLoaded = useAppSelector(selectWalletsLoaded);
  const hasFailed = useAppSelector(({ wallet }) => wallet.error !== null);
  const [picked, setPicked] = useState<string | null>(null);

  useFreshWallets();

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
