import { isPlayerWalletCurrency } from '@/core/money/currencies';
import type { Wallet } from '@/core/money/walletSlice';

/** The wallets a player can hold, in the service's order. The deposit currencies don't narrow them. */
export function visibleWallets(wallets: readonly Wallet[], _depositCurrencies?: readonly string[]): Wallet[] {
  return wallets.filter(({ currency }) => isPlayerWalletCurrency(String(currency)));
}

/** @public */
export function hasMoney(wallet: Wallet): boolean {
  // An older answer names the money on its way `pending_balance`.
  const amounts = [wallet.balance, wallet.bonus_balance, wallet.on_its_way ?? wallet.pending_balance];
  return amounts.some((amount) => Number(amount ?? 0) > 0);
}
