import type { ApiResponse } from '@/core/api/apiTypes';
import { AppClientApi } from '@/core/api/AppClientApi';
import { takePresentData } from '@/core/api/takeData';
import { FETCH_WALLETS_ERROR } from '@/core/constants';
import { isObject, isString } from '@/core/text/textUtils';

import type { Wallet } from './walletSlice';

export type WalletsAnswer = {
  readonly wallets?: readonly Wallet[];
  /** The wallet that the player chose last, on any device. */
  readonly preferred_wallet_currency?: string | null;
};

const ADD_WALLET_ERROR = "Couldn't add wallet.";

export const walletApi = { fetchWallets, addWallet, setActiveWallet };

export async function fetchWallets(token: string): Promise<ApiResponse<WalletsAnswer>> {
  const answer = await AppClientApi.setUrl('/v1/user/wallets').setHeader(bearer(token)).get<WalletsAnswer>();
  return takePresentData(answer, { message: FETCH_WALLETS_ERROR });
}

/** Rejects with the message and, when the service names one, the field. */
export async function addWallet(token: string, currency: string): Promise<ApiResponse<unknown>> {
  const answer = await AppClientApi.setUrl('/v1/user/wallets/add')
    .setHeader(bearer(token))
    .setPostData({ currency })
    .post()
    .catch((failure: unknown) => Promise.reject(toRefusal(failure)));
  return takePresentData(answer, toRefusal(answer.data));
}

export async function setActiveWallet(token: string, currency: string): Promise<ApiResponse<unknown>> {
  const answer = await AppClientApi.setUrl('/v1/user/wallets/active')
    .setHeader(bearer(token))
    .setPostData({ currency })
    .patch();
  return takePresentData(answer, { message: "Couldn't save your wallet selection." });
}

function bearer(token: string): Readonly<Record<string, string>> {
  return { Authorization: `Bearer ${token}` };
}

function toRefusal(source: unknown): { readonly field: unknown; readonly message: string } {
  const body = isObject(source) ? source : {};
  const data = isObject(body.data) ? body.data : {};
  const message = [data.message, body.message].find((text) => isString(text) && text !== '');
  return { field: data.field, message: isString(message) ? message : ADD_WALLET_ERROR };
}
