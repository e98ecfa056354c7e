import { useEffect, useRef } from 'react';

import { validRows } from '@/core/api/schemas';
import { userIdOf } from '@/core/auth/userId';
import { cacheGetSyncFor, ensureAppCacheLoaded } from '@/core/device/appCache';
import { CURRENCY_SYMBOLS } from '@/core/money/currencies';
import { walletList } from '@/core/money/walletApi';
import {
  fetchWallets,
  selectActiveWallet,
  selectWalletLoading,
  selectWallets,
  setWallets,
} from '@/core/money/walletSlice';
import { selectMessagesUnread } from '@/messaging/selectConversations';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

import { useFreshWallets } from './useFreshWallets';

/** The wallet home writes the last loaded wallets under this key. */
export const WALLET_LIST_CACHE_KEY = 'wallet:list';

export type HeaderWallet = {
  /** Lower case; empty without an active wallet. */
  readonly currencyKey: string;
  readonly currencySymbol: string;
  /** Null until an amount is known. */
  readonly balance: string | null;
  readonly messagesUnread: number;
  readonly notificationsUnread: number;
};

/** What both header bars show. It also sees to it that a wallet list is there to show. */
export function useHeaderWallet(): HeaderWallet {
  useWalletList();
  useFreshWallets();
  const wallet = useAppSelector(selectActiveWallet);
  const messagesUnread = useAppSelector(selectMessagesUnread);
  const notificationsUnread = useAppSelector(({ notifications }) => notifications.unreadCount);
  return {
    currencyKey: wallet?.currency.trim().toLowerCase() ?? '',
    currencySymbol: wallet ? (CURRENCY_SYMBOLS[wallet.currency] ?? wallet.currency_symbol ?? '') : '',
    balance: wallet && formatHeaderBalance(wallet.balance),
    messagesUnread,
    notificationsUnread,
  };
}

/** Minor units as "1,234.56", on every phone alike. */
export function formatHeaderBalance(minor?: number | string | null): string {
  const major = Number(minor ?? 0) / 100;
  if (Number.isNaN(major)) return '0.00';
  return major.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
}

/** The stored list and a fresh one start together; what the service says always wins. */
export function useWalletList() {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const count = useAppSelector((state) => selectWallets(state).length);
  const isLoading = useAppSelector(selectWalletLoading);
  // Once for each signed-in period: a header must not repeat a load that failed.
  const fetched = useRef(false);
  const seeded = useRef(false);

  useEffect(() => {
    if (!isLoggedIn) fetched.current = false;
    else if (count === 0 && !isLoading && !fetched.current) {
      fetched.current = true;
      void dispatch(fetchWallets());
    }
  }, [isLoggedIn, count, isLoading, dispatch]);

  useEffect(() => {
    async function seed() {
      await ensureAppCacheLoaded();
      // Somebody else may have signed in meanwhile.
      const { auth, wallet } = store.getState();
      if (!auth.isLoggedIn || wallet.wallets.length > 0) return;
      const [stored = []] = validRows(walletList, [cacheGetSyncFor(WALLET_LIST_CACHE_KEY, userIdOf(auth.user))?.value]);
      if (stored.length > 0) dispatch(setWallets(stored));
    }

    if (!isLoggedIn) seeded.current = false;
    else if (count === 0 && !seeded.current) {
      seeded.current = true;
      void seed();
    }
  }, [isLoggedIn, count, store, dispatch]);
}
