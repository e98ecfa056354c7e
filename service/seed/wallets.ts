/*
 * Gives players their wallets: one in the currency of their country, and for seeded players a
 * starting balance plus a bonus of a tenth. seedPurses builds on newPurse, which builds on
 * newWallet, and files each purse under its player's id.
 */
import { CURRENCY_SYMBOLS, type WalletCurrency } from '../../src/core/money/currencies';
import type { Player } from './players';

/** Amounts in whole minor units. */
export type Wallet = {
  readonly currency: WalletCurrency;
  readonly wallet_type: 'LOCAL' | 'GLOBAL';
  readonly status: 'ACTIVE';
  readonly currency_symbol: string;
  balance: number;
  bonus_balance: number;
  bonus_expires_at?: string;
  on_its_way: number;
  on_hold: number;
  owed: number;
};

export type Purse = { wallets: Wallet[]; preferred: WalletCurrency };

export function newWallet(currency: WalletCurrency, local: boolean, balance = 0): Wallet {
  return {
    currency,
    wallet_type: local ? 'LOCAL' : 'GLOBAL',
    status: 'ACTIVE',
    currency_symbol: CURRENCY_SYMBOLS[currency],
    balance,
    bonus_balance: 0,
    on_its_way: 0,
    on_hold: 0,
    owed: 0,
  };
}

/** Every player has a wallet from the first day: that of the country. */
export function newPurse(player: Player, balance = 0): Purse {
  // Only GH leads to cedis; an empty or other country code falls back to naira.
  const currency = player.user.country_code === 'GH' ? 'GHS' : 'NGN';
  return { wallets: [newWallet(currency, true, balance)], preferred: currency };
}

export function seedPurses(players: Iterable<Player>): Map<string, Purse> {
  return new Map(
    [...players].map((player) => {
      const purse = newPurse(player, player.user.country_code === 'GH' ? 25_000 : 1_250_000);
      const [wallet] = purse.wallets;
      // Both starting balances divide by ten, so the bonus stays a whole number: 1_250_000 gives
      // 125_000, and 25_000 gives 2_500.
      if (wallet) wallet.bonus_balance = wallet.balance / 10;
      return [player.user.id, purse];
    }),
  );
}
