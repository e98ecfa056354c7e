import { useRouter } from 'expo-router';

import { useProfileRefresh } from '@/account/useUserRecord';
import { selectUserId } from '@/core/auth/userId';
import { getPreference, setPreference } from '@/core/device/preferences';
import { SocialProvidersEnum } from '@/core/enums';
import { AppText } from '@/kit/controls/AppText';
import { useInPlace } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';
import { useAppSelector } from '@/store/hooks';
import { EDIT_PROFILE_HREF, legalNameOf, needsLegalNameConfirm } from '@/wallet/legalName';

import { NudgeCard } from './NudgeCard';

const DISMISSED = 'dismissed';

/** A name that came from a social account is often a nickname, and no bank account would match it. */
export function LegalNameNudge() {
  const router = useRouter();
  const { isDue, legalName, dismiss } = useLegalNameNudge();
  if (!useInPlace(isDue)) return null;

  return (
    <NudgeCard
      icon="id-card-outline"
      title="Is your name right for withdrawals?"
      actionLabel="Check my name"
      onAction={() => router.push(EDIT_PROFILE_HREF)}
      dismissLabel="It's correct"
      onDismiss={dismiss}
    >
      We use{' '}
      <AppText size={13} weight="bold">
        {legalName || 'the name on your account'}
      </AppText>
      . Withdrawals only go to a bank account in your legal name, so make sure it matches your bank before you add one.
    </NudgeCard>
  );
}

function useLegalNameNudge() {
  const user = useAppSelector(({ auth }) => auth.user);
  const userId = useAppSelector(selectUserId);
  // The record that a sign-in gives may lack the legal-name fields.
  const hasFields = user?.legal_name_locked !== undefined;
  useProfileRefresh(!hasFields);

  const provider = user?.loginProvider?.toLowerCase();
  const isSocial = Object.values(SocialProvidersEnum).some((social) => social === provider);
  const applies = hasFields && userId !== '' && isSocial && needsLegalNameConfirm(user);
  const key = `legal-name-nudge:${userId}`;
  const dismissed = useLoad(async () => ({ data: (await getPreference(key)) === DISMISSED }), [key], {
    enabled: applies,
  });

  function dismiss() {
    dismissed.setData(() => true);
    void setPreference(key, DISMISSED);
  }

  return { isDue: applies && dismissed.data === false, legalName: legalNameOf(user), dismiss };
}
