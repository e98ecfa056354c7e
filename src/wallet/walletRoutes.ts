import type { Href } from 'expo-router';

export const WALLET_HREF = '/user/wallet';
export const HISTORY_HREF = '/user/wallet/transactions';
export const ACCOUNT_NUMBER_HREF = '/user/wallet/account-number';

export function depositHref(currency: string | null): Href {
  return { pathname: '/user/wallet/deposit', params: { currency: currency ?? 'NGN' } };
}

export function withdrawHref(currency: string | null): Href {
  return { pathname: '/user/wallet/withdraw', params: { currency: currency ?? 'NGN' } };
}

/** The gift screen, set up to pay an entry for a friend. It asks the service for the names and the price. */
export function giftEntryHref(entry: { for_tournament_id: string; for_group_id?: string; game?: string }): Href {
  return { pathname: '/user/wallet/send-gift', params: entry };
}

export const GIFTS_HREF = '/user/wallet/gifts';
export const PAYOUT_ACCOUNTS_HREF = '/user/wallet/payout-accounts';

export function addPayoutAccountHref(currency: string | null): Href {
  return { pathname: '/user/wallet/payout-accounts/add', params: currency ? { currency } : {} };
}
