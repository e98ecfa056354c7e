import { isPlayerWalletCurrency, type WalletCurrency } from '@/core/money/currencies';
import { selectActiveWalletCurrency, type WalletState } from '@/core/money/walletSlice';

/** The currency whose programme and prices the player sees. Without one the service chooses. */
export function selectCorridor(state: { readonly wallet: WalletState }): WalletCurrency | null {
  const currency = selectActiveWalletCurrency(state);
  return isPlayerWalletCurrency(currency) ? currency : null;
}
