import type { Href } from 'expo-router';

import { formatMoneyMinor } from '@/core/money/formatMoney';

export const WALLET_HREF = '/user/wallet';
export const HISTORY_HREF = '/user/wallet/transactions';
export const ACCOUNT_NUMBER_HREF = '/user/wallet/account-number';

export function depositHref(currency: string | null): Href {
  return { pathname: '/user/wallet/deposit', params: { currency: currency ?? 'NGN' } };
}

export function withdrawHref(currency: string | null): Href {
  return { pathname: '/user/wallet/withdraw', params: { currency: currency ?? 'NGN' } };
}

type GiftedEntry = {
  /** The tournament's own price, whichever wallet the player would pay from: the friend pays in that currency too. */
  readonly price: number;
  readonly currency: string;
  readonly game: string;
  readonly tournamentId: string;
  readonly groupId?: string;
};

/** The gift screen, set up to pay this entry for a friend. */
export function giftEntryHref({ price, currency, game, tournamentId, groupId = '' }: GiftedEntry): Href {
  const label = `${game} · ${formatMoneyMinor(price, currency)} entry`;
  const params = { amount: String(price), currency, for_tournament_id: tournamentId, for_group_id: groupId, label };
  return { pathname: '/user/wallet/send-gift', params };
}

export const GIFTS_HREF = '/user/wallet/gifts';
export const PAYOUT_ACCOUNTS_HREF = '/user/wallet/payout-accounts';

export function addPayoutAccountHref(currency: string | null): Href {
  return { pathname: '/user/wallet/payout-accounts/add', params: currency ? { currency } : {} };
}
