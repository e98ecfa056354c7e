import * as v from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { asFailure } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { lenient, minorUnits, rowsOf } from '@/core/api/schemas';
import { FETCH_WALLETS_ERROR } from '@/core/constants';

import { WalletCurrency, WalletType } from './currencies';
import type { Wallet } from './walletSlice';

export type WalletsAnswer = {
  readonly wallets?: readonly Wallet[];
  /** The wallet that the player chose last, on any device. */
  readonly preferred_wallet_currency?: string | null;
};

const ADD_WALLET_ERROR = "Couldn't add wallet.";

export const walletApi = { fetchWallets, addWallet, setActiveWallet };

/** The wallets of an answer or of the cache. One without a readable balance is left out. */
export const walletList: v.GenericSchema<unknown, Wallet[]> = rowsOf(
  v.looseObject({
    currency: v.enum(WalletCurrency),
    wallet_type: v.fallback(v.enum(WalletType), WalletType.GLOBAL),
    status: lenient(v.string()),
    currency_symbol: lenient(v.string()),
    balance: minorUnits,
    bonus_balance: lenient(minorUnits),
    bonus_expires_at: lenient(v.string()),
    on_its_way: lenient(minorUnits),
    pending_balance: lenient(minorUnits),
    on_hold: lenient(minorUnits),
    owed: lenient(minorUnits),
  }),
);

function fetchWallets(token: string): Promise<ApiResponse<WalletsAnswer>> {
  const schema = v.object({ wallets: lenient(walletList), preferred_wallet_currency: lenient(v.string()) });
  return callApi('GET', '/v1/user/wallets', { token, schema, fallback: FETCH_WALLETS_ERROR, wording: 'fixed' });
}

/** Rejects with the message and, when the service names one, the field. */
export function addWallet(token: string, currency: string): Promise<ApiResponse<unknown>> {
  return callApi('POST', '/v1/user/wallets/add', { token, body: { currency }, fallback: ADD_WALLET_ERROR }).catch(
    (caught: unknown) => {
      const failure = asFailure(caught);
      // This endpoint explains itself inside `data`.
      throw { ...failure, message: messageOf(failure.data) ?? failure.message ?? ADD_WALLET_ERROR };
    },
  );
}

function setActiveWallet(token: string, currency: string): Promise<ApiResponse<unknown>> {
  const fallback = "Couldn't save your wallet selection.";
  return callApi('PATCH', '/v1/user/wallets/active', { token, body: { currency }, fallback, wording: 'fixed' });
}
