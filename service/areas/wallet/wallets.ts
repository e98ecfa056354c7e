/*
 * Lists a player's wallets, adds one and switches the preferred one. A wallet is no stored record:
 * it is put together on request from the purse, which knows the opened currencies and the
 * preference, and from the ledger, which knows the money. All three routes decide which currencies
 * a player has through `heldCurrencies`, so a currency that is only known from the ledger counts
 * everywhere.
 */
import type { FastifyInstance } from 'fastify';
import * as v from 'valibot';

import { CURRENCY_SYMBOLS, type WalletCurrency } from '../../../src/core/money/currencies';
import type { WalletsAnswer } from '../../../src/core/money/walletApi';
import type { Wallet } from '../../../src/core/money/walletSlice';
import { isoTime } from '../../core/clock';
import { balanceOf, currenciesUsedBy, type LedgerRow, rowsOf } from '../../core/ledger';
import { homeCurrency } from '../../core/players';
import { bodyOf } from '../../http/input';
import { fieldRefusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { bonusExpiry } from './bonus';
import { detailsOf, isOpen } from './history/rowDetails';
import { walletCurrency } from './moneyFields';
import type { Purse } from './records';

const currencyChoice = v.object({ currency: walletCurrency });

export function walletRoutes(api: FastifyInstance, service: Service): void {
  api.get('/v1/user/wallets', async (request): Promise<WalletsAnswer> => {
    const player = signedIn(service, request);
    return {
      wallets: heldCurrencies(service, player).map((currency) => walletRecord(service, player, currency)),
      preferred_wallet_currency: purseOf(service, player).preferred,
    };
  });

  api.post('/v1/user/wallets/add', async (request) => {
    const player = signedIn(service, request);
    const { currency } = bodyOf(request, currencyChoice);
    // Also refuses a currency that was never added by hand but already has a wallet through the
    // ledger.
    if (heldCurrencies(service, player).includes(currency))
      throw fieldRefusal('currency', 'You already have this wallet.');
    purseOf(service, player).opened.push(currency);
    return { wallet: walletRecord(service, player, currency) };
  });

  api.patch('/v1/user/wallets/active', async (request) => {
    const player = signedIn(service, request);
    const { currency } = bodyOf(request, currencyChoice);
    if (!heldCurrencies(service, player).includes(currency))
      throw fieldRefusal('currency', 'You have no wallet in this currency.');
    purseOf(service, player).preferred = currency;
    return { preferred_wallet_currency: currency };
  });
}

/**
 * Makes the purse on first use, with the home currency opened and preferred, and stores it before
 * returning it. Callers change the returned object directly, so it has to be the stored one and
 * not a copy.
 */
function purseOf(service: Service, player: Player): Purse {
  const { purses } = service.world.wallet;
  const purse = purses.get(player.user.id) ?? { opened: [homeCurrency(player)], preferred: homeCurrency(player) };
  purses.set(player.user.id, purse);
  return purse;
}

/** The currencies of a player's wallets. Money that arrives in another currency opens a wallet for it. */
export function heldCurrencies(service: Service, player: Player): WalletCurrency[] {
  // The set drops currencies that are both opened and used. Opened ones come first, so the home
  // currency stays at the head of the list.
  return [...new Set([...purseOf(service, player).opened, ...currenciesUsedBy(service, player.user.id)])];
}

function walletRecord(service: Service, player: Player, currency: WalletCurrency): Wallet {
  // Withdrawals that have ended are left out, as their money has been paid out or is back in the
  // balance.
  const leaving = rowsOf(service, player.user.id).filter(
    (row) => row.type === 'WITHDRAWAL' && row.currency === currency && isOpen(row),
  );
  // Splits the open withdrawals in two, so that each counts either as on hold or as on its way.
  const isHeld = (row: LedgerRow) => detailsOf(service, row).stage === 'on_hold';
  const bonusEnds = bonusExpiry(service, player.user.id, currency);
  // The balance is already without the open withdrawals, because opening one moves its money out
  // of cash; don't subtract them again. With 300,000 in cash, a withdrawal of 100,000 with a fee
  // of 1,000 leaves a balance of 199,000 and 100,000 on its way.
  return {
    currency,
    wallet_type: currency === homeCurrency(player) ? 'LOCAL' : 'GLOBAL',
    status: 'ACTIVE',
    currency_symbol: CURRENCY_SYMBOLS[currency],
    balance: balanceOf(service, `cash:${player.user.id}`, currency),
    bonus_balance: balanceOf(service, `bonus:${player.user.id}`, currency),
    bonus_expires_at: bonusEnds === null ? null : isoTime(bonusEnds),
    on_its_way: total(leaving.filter((row) => !isHeld(row))),
    on_hold: total(leaving.filter(isHeld)),
    owed: 0,
  };
}

/**
 * Adds up the amounts without their fees, and gives 0 when there are no rows.
 */
function total(rows: readonly LedgerRow[]): number {
  return rows.reduce((sum, row) => sum + row.amount, 0);
}
