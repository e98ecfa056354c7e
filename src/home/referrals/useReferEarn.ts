import { router } from 'expo-router';
import { useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { selectUserId } from '@/core/auth/userId';
import { useMonetizationConfig } from '@/core/money/monetization';
import { useReferOffers } from '@/core/money/useReferOffers';
import { WEB_ORIGIN } from '@/core/settings/settings';
import { fetchReferral, REFERRAL_OFF } from '@/home/referralApi';
import { referralCodeOf } from '@/home/referralTypes';
import { useLoad } from '@/kit/data/useLoad';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { shareText } from '@/kit/messages/shareText';
import { useAppSelector } from '@/store/hooks';
import { useFreshWallets } from '@/wallet/useFreshWallets';

/** The player's code can be shared without the service, so a failed load shows only in place of the referrals. */
export function useReferEarn() {
  const token = useAppSelector(selectAuthToken);
  const userId = useAppSelector(selectUserId);
  const { config, isAwaited, refresh } = useMonetizationConfig();
  const { offers, text } = useReferOffers();
  const {
    data: summary,
    failure,
    error,
    retry,
    reload,
  } = useLoad(fetchReferral, [], { onFocus: true, silentWithData: true });

  const isOff = config?.referral?.enabled === false || failure?.code === REFERRAL_OFF;
  useWhileFocused(() => void refresh(), []);
  // The offer is told in the player's currencies, and a link can open this screen before any other has loaded them.
  useFreshWallets();
  useWhileFocused(() => void (isOff && router.replace('/')), [isOff]);

  // The claim card outlasts the reload after a claim, to show that it worked.
  const [wasEligible, setWasEligible] = useState(false);
  if (summary?.claim?.eligible && !wasEligible) setWasEligible(true);

  const code = summary?.code || referralCodeOf(userId);
  const link = summary?.link || `${WEB_ORIGIN}/invite?ref=${code}`;
  return {
    summary,
    error: isOff ? null : error,
    retry,
    code,
    /** Whether there is a reward is known only with the configuration. */
    isTermsKnown: config !== null,
    isAwaited,
    terms: offers.at(0)?.terms,
    offer: text,
    claim:
      wasEligible && token ? { token, until: summary?.claim?.until ?? null, onClaimed: () => void reload() } : null,
    share: () =>
      shareText({
        title: 'Join me on Brevanto',
        message: `Play skill games with me on Brevanto 🎮\nUse my code ${code} when you sign up.\n${link}`,
      }),
  };
}
