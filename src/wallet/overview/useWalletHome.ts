/*
 * Gathers what the wallet home shows: wallets, recent rows, static account and gifts. The wallets
 * come first, because their active one decides which currency the rows and the static account are
 * loaded for. The separate states are then folded into one list state, with a single refresh and a
 * single retry.
 */
import { useEffect } from 'react';

import { cacheSet } from '@/core/device/appCache';
import { isPlayerWalletCurrency } from '@/core/money/currencies';
import { depositCurrencies, useMonetizationConfig } from '@/core/money/monetization';
import { fetchWallets } from '@/core/money/walletSlice';
import type { ListState } from '@/kit/data/DataList';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { fetchGifts } from '@/wallet/giftsApi';
import { useStaticAccount } from '@/wallet/static-account/useStaticAccount';
import { useFreshWallets } from '@/wallet/useFreshWallets';
import { useWalletList, WALLET_LIST_CACHE_KEY } from '@/wallet/useHeaderWallet';

import { useRecentActivity } from './useRecentActivity';

export type WalletHome = ReturnType<typeof useWalletHome>;

export function useWalletHome() {
  const { wallets, activeWallet, status, error, reloadWallets } = useWallets();
  const activeCurrency = activeWallet?.currency ?? null;
  const { config } = useMonetizationConfig();
  const recent = useRecentActivity(activeWallet);
  const staticAccount = useStaticAccount(activeCurrency);
  const gifts = useLoad(fetchGifts, [], { onFocus: true });
  // Refreshes all four sources as one action, so the busy flag covers them together.
  const pull = useAction(() => Promise.all([reloadWallets(), recent.reload(), staticAccount.reload(), gifts.reload()]));

  const list: ListState = {
    // Without a wallet there is no currency to ask about, and the rows stand as the wallets do.
    status: activeWallet ? recent.status : status,
    // The balances on screen may be old.
    error: recent.error ?? (wallets.length > 0 ? error : null),
    // Reloads the wallets as well as the rows, since the error on show may belong to either.
    retry: () => Promise.all([recent.retry(), reloadWallets()]),
    refreshing: pull.busy,
    refresh: pull.run,
  };

  // A currency is missing when the configuration takes deposits in it, a player may hold it and no
  // wallet has it yet.
  return {
    wallets,
    walletsStatus: status,
    walletsError: error,
    reloadWallets,
    activeCurrency,
    missingCurrencies: depositCurrencies(config).filter(
      (code) => isPlayerWalletCurrency(code) && wallets.every(({ currency }) => currency !== code),
    ),
    staticAccount,
    gifts: gifts.data,
    recentRows: recent.rows,
    list,
  };
}

/** Loads the wallets, and keeps a copy for the next start. */
function useWallets() {
  const dispatch = useAppDispatch();
  const { wallets, activeWallet, isLoading, hasLoaded, error } = useAppSelector(({ wallet }) => wallet);
  useWalletList();
  useFreshWallets();

  useEffect(() => {
    // An empty list is not written, so the store's state before the first load cannot wipe the
    // copy kept from last time.
    if (wallets.length > 0) void cacheSet(WALLET_LIST_CACHE_KEY, wallets);
  }, [wallets]);

  // The order matters. Wallets on screen win over an error, so a failed reload keeps the cards. An
  // empty list counts as "ready" only after a load has finished, so "No wallets yet" does not
  // flash up during loading.
  function status(): ListState['status'] {
    if (wallets.length > 0) return 'ready';
    if (error) return 'failed';
    return hasLoaded && !isLoading ? 'ready' : 'loading';
  }

  return { wallets, activeWallet, status: status(), error, reloadWallets: () => dispatch(fetchWallets()) };
}
