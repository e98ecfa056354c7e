/*
 * Gathers the currencies that matter to the player and returns their referral offers, both as data
 * and as ready text.
 */
import { useAppSelector } from '@/store/hooks';

import { useMonetizationConfig } from './monetization';
import { inviteLine, referOffers, referOfferText } from './referralTerms';
import { selectLocalWallet, selectWallets } from './walletSlice';

/** The refer-a-friend offers in the player's currencies; none until the configuration has loaded. */
export function useReferOffers(currency?: string | null) {
  const { config } = useMonetizationConfig();
  const local = useAppSelector(selectLocalWallet);
  const wallets = useAppSelector(selectWallets);
  // A wallet without a status counts as usable.
  const held = wallets.filter(({ wallet_type, status }) => wallet_type === 'LOCAL' && (!status || status === 'ACTIVE'));
  // The caller's currency leads, then the local wallet's. Repeats are harmless, because
  // `referOffers` removes them.
  const candidates = [currency, local?.currency, ...held.map((wallet) => wallet.currency)].filter(Boolean);
  // NGN stands in only when no currency is known, not when the known ones have no reward.
  const offers = referOffers(config, candidates.length > 0 ? candidates : ['NGN']);
  const text = referOfferText(offers);
  return { offers, text, line: inviteLine(text), open: offers.length > 0 };
}
