/*
 * Picks what a wallet screen shows about the personal account number from the state its parent
 * read with useStaticAccount. A press on the card opens the account number screen.
 */
import { useRouter } from 'expo-router';

import { getCurrencySymbol } from '@/core/money/currencies';
import { useInPlace } from '@/kit/data/useHold';
import { ACCOUNT_NUMBER_HREF } from '@/wallet/walletRoutes';

import { StaticAccountCard } from './StaticAccountCard';
import { StaticAccountPromo } from './StaticAccountPromo';
import type { useStaticAccount } from './useStaticAccount';

/** The player's account number in short, or the offer of one, or nothing. */
export function StaticAccountOffer({
  state: { account, available },
  promo,
}: {
  readonly state: ReturnType<typeof useStaticAccount>;
  readonly promo?: 'card' | 'inline';
}) {
  const router = useRouter();
  const isInPlace = useInPlace(account !== null || available);
  if (!isInPlace) return null;
  if (!account) return <StaticAccountPromo variant={promo} />;
  // An account with no currency counts as naira here, as it does in useStaticAccount, so the
  // symbol and the currency match agree.
  return (
    <StaticAccountCard
      account={account}
      symbol={getCurrencySymbol(account.currency || 'NGN')}
      variant="compact"
      onOpen={() => router.push(ACCOUNT_NUMBER_HREF)}
    />
  );
}
