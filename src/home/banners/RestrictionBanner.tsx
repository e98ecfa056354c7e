/*
 * Polls the account's restriction state and, while the account is under review, shows a warning
 * card with the service's message and a way to support. Visibility hangs on the last answer alone;
 * no state is kept here.
 */
import { router } from 'expo-router';
import { View } from 'react-native';

import { getRestriction } from '@/account/accountExtras';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { TextLink } from '@/home/sections/TextLink';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { IconLine } from '@/kit/controls/IconLine';
import { useInPlace } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';

/**
 * Five minutes, in milliseconds; a review that starts or ends while the home screen is open shows
 * up at a later poll.
 */
const POLL_MS = 300_000;

/** Tells a player that their account is under review. It blocks nothing itself: the service does. */
export function RestrictionBanner() {
  const { data, failure } = useLoad(getRestriction, [], { pollMs: POLL_MS });
  // Nothing shows before the first answer or after a failure, so a player isn't told of a review
  // that no answer confirms.
  const isInPlace = useInPlace(!failure && data?.under_review === true);
  if (!isInPlace || !data) return null;
  return (
    <SectionFrame>
      <View role="alert">
        <Card tint="warning">
          <IconLine icon="alert-circle" variant="strong" color="onBackground" iconColor="ctaText">
            Your account is under review
          </IconLine>
          <AppText size={13}>{data.message || 'Your account is under review.'}</AppText>
          <AppText size={13}>Until we finish, deposits, withdrawals and games are paused. Your money is safe.</AppText>
          <TextLink
            text="Contact support"
            label="Contact support about your account review"
            color="ctaText"
            chevron
            onPress={() => router.navigate('/user/support')}
          />
        </Card>
      </View>
    </SectionFrame>
  );
}
