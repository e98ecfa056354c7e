/*
 * Offers the wallets to switch between, filtered from the store's list, and sends a choice back
 * through the store. A separate check tells whether another wallet can be added.
 */
import { ADDABLE_CURRENCIES } from '@/core/analytics/buildInfo';
import {
  persistActiveWalletCurrency,
  selectActiveWalletCurrency,
  selectWallets,
  type Wallet,
} from '@/core/money/walletSlice';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { visibleWallets } from './visibleWallets';

export function useWalletSwitcher() {
  const dispatch = useAppDispatch();
  const wallets = visibleWallets(useAppSelector(selectWallets));
  const activeCurrency = useAppSelector(selectActiveWalletCurrency);

  function switchTo(currency: string) {
    if (currency !== activeCurrency) void dispatch(persistActiveWalletCurrency(currency));
  }

  return { wallets, activeCurrency, switchTo };
}

/** Whether a currency is left in which the player could open a wallet. */
export function canAddWallet(wallets: readonly Wallet[]): boolean {
  // With NGN and GHS addable and one NGN wallet, GHS is still free, so this is true. Without
  // wallets, one addable currency is enough.
  return ADDABLE_CURRENCIES.some((currency) => wallets.every((wallet) => wallet.currency !== currency));
}
