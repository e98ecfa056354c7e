import { callApi } from '@/core/api/callApi';

import {
  createdPayoutAccount,
  type PayoutAccountCreateRequest,
  payoutAccounts,
  payoutBanks,
  payoutCorridors,
  type ResolveAccountRequest,
  resolvedAccount,
} from './payoutTypes';

const ACCOUNTS = '/v1/payouts/accounts';

export const fetchPayoutCorridors = (token: string, currency?: string) =>
  callApi('GET', '/v1/payouts/corridors', {
    token,
    query: { currency },
    schema: payoutCorridors,
    fallback: "Couldn't load payout options.",
  });

export const fetchBanksForCountry = (countryCode: string, token: string) =>
  callApi('GET', ['/v1/payouts/banks', countryCode], {
    token,
    schema: payoutBanks,
    fallback: "Couldn't load banks for this country.",
  });

export const resolveBankAccount = (body: ResolveAccountRequest, token: string) =>
  callApi('POST', '/v1/payouts/resolve-account', {
    token,
    body,
    schema: resolvedAccount,
    fallback: "Couldn't resolve this account. Check the bank + account number and try again.",
  });

/** The accounts of all currencies. */
export const fetchPayoutAccounts = (token: string) =>
  callApi('GET', ACCOUNTS, { token, schema: payoutAccounts, fallback: "Couldn't load your payout accounts." });

/** A refusal may carry the fields of `PayoutAccountRefusal`. */
export const createPayoutAccount = (body: PayoutAccountCreateRequest, token: string) =>
  callApi('POST', ACCOUNTS, {
    token,
    body,
    schema: createdPayoutAccount,
    fallback: "Couldn't add this payout account.",
  });

export const deletePayoutAccount = (id: string, token: string) =>
  callApi('DELETE', [ACCOUNTS, id], { token, fallback: "Couldn't remove this payout account." });

export const setPreferredPayoutAccount = (id: string, token: string) =>
  callApi('POST', [ACCOUNTS, id, 'set-preferred'], { token, fallback: "Couldn't set as preferred." });

/** @public */
export const fetchPayoutAccount = (id: string, token: string) =>
  callApi('GET', [ACCOUNTS, id], { token, fallback: "Couldn't load this payout account." });

/** @public */
export const updatePayoutAccount = (id: string, body: Readonly<Record<string, unknown>>, token: string) =>
  callApi('PATCH', [ACCOUNTS, id], { token, body, fallback: "Couldn't update this payout account." });
