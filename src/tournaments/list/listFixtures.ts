import * as v from 'valibot';

import type { WalletCurrency } from '@/core/money/currencies';
import { setWallets } from '@/core/money/walletSlice';
import { tournament, type Tournament } from '@/tournaments/tournamentTypes';

/** For tests: a naira group tournament whose name is its id. */
export function offer(_id: string, fields: Partial<Tournament> = {}): Tournament {
  return v.parse(tournament, { _id, name: _id, currency: 'NGN', entry_price: 10_000, ...fields });
}

/** For tests: a global pot of $5 that these currencies pay at these prices. */
export function globalPot(_id: string, prices: Record<string, number>, fields: Partial<Tournament> = {}): Tournament {
  const global_prices = Object.fromEntries(
    Object.entries(prices).map(([code, entry_minor]) => [code, { entry_minor }]),
  );
  return offer(_id, { scope: 'GLOBAL', currency: 'USD', entry_price: 500, global_prices, ...fields });
}

/** For tests: the action that gives the player these wallets. */
export const holding = (...currencies: WalletCurrency[]) =>
  setWallets(currencies.map((currency) => ({ currency, wallet_type: 'LOCAL', balance: 0, bonus_balance: 0 })));
