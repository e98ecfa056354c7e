/*
 * Lists a player's wallets, opens new ones and sets the preferred currency. Each route resolves
 * the session first and then takes that player's purse from `purseOf`, which stores the very
 * object it returns. Handlers can therefore change the purse in place, with no save step.
 */
import type { FastifyInstance } from 'fastify';

import type { WalletCurrency } from '../../src/core/money/currencies';
import { fieldsOf, requiredText } from '../http/fields';
import { fieldRefusal } from '../http/refusal';
import { signedIn } from '../http/sessions';
import { MONETIZATION } from '../seed/platform';
import type { Player } from '../seed/players';
import { newPurse, newWallet, type Purse } from '../seed/wallets';
import type { Service } from '../service';

export function walletArea(api: FastifyInstance, service: Service): void {
  api.get('/v1/user/wallets', async (request) => {
    const purse = purseOf(service, signedIn(service, request));
    return { wallets: purse.wallets, preferred_wallet_currency: purse.preferred };
  });

  api.post('/v1/user/wallets/add', async (request) => {
    const purse = purseOf(service, signedIn(service, request));
    const code = requiredText(fieldsOf(request.body), 'currency');
    // The exact match also narrows the client's text to a known currency; a code that differs only
    // in case matches nothing.
    const currency = MONETIZATION.payments.deposit_currencies.find((one) => one === code);
    if (!currency) throw fieldRefusal('currency', 'This currency is not offered yet.');
    // Keeps one wallet per currency: `credit` and `walletOf` take the first match and would never
    // reach a second.
    if (purse.wallets.some((wallet) => wallet.currency === currency))
      throw fieldRefusal('currency', 'You already have this wallet.');
    const wallet = newWallet(currency, false);
    purse.wallets.push(wallet);
    return { wallet };
  });

  api.patch('/v1/user/wallets/active', async (request) => {
    const purse = purseOf(service, signedIn(service, request));
    const code = requiredText(fieldsOf(request.body), 'currency');
    // `walletOf` throws before the assignment, so a currency without a wallet leaves the old
    // preference in place.
    purse.preferred = walletOf(purse, code).currency;
    return { preferred_wallet_currency: purse.preferred };
  });
}

export function purseOf(service: Service, player: Player): Purse {
  const { purses } = service.world;
  const purse = purses.get(player.user.id) ?? newPurse(player);
  // Without this, a new player's purse would be made afresh on the next call and lose its changes.
  purses.set(player.user.id, purse);
  return purse;
}

/** Money that a player has won; the wallet is opened if need be. */
export function credit(purse: Purse, currency: WalletCurrency, amount: number): void {
  let wallet = purse.wallets.find((one) => one.currency === currency);
  // The purse holds this same object, so the balance added below shows up in it.
  if (!wallet) purse.wallets.push((wallet = newWallet(currency, false)));
  wallet.balance += amount;
}

function walletOf(purse: Purse, code: string): { readonly currency: WalletCurrency } {
  const wallet = purse.wallets.find((one) => one.currency === code);
  if (!wallet) throw fieldRefusal('currency', 'You have no wallet in this currency.');
  return wallet;
}
