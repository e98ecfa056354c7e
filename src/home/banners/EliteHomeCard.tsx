/*
 * Shows an Elite player a gold-on-dark card that greets them and opens their Elite page, and
 * renders nothing for other players. The loaded state decides whether the card appears, while the
 * greeting is built from the stored first name and the Lagos day number. When the state has a
 * weekly part, a row of segments and a progress line are drawn from it. The wording comes from
 * eliteTexts, so loading, visibility and layout are what is left here.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { fetchEliteState } from '@/account/elite/eliteApi';
import { ELITE_GOLD } from '@/account/EliteBadge';
import { useClock } from '@/core/device/clock';
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { lagosDayNumber } from '@/core/time/lagosTime';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { useInPlace } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';

import { eliteGreeting, eliteProgressLine, type EliteWeek } from './eliteTexts';

/** The card looks the same in both themes. */
const LOOK = { background: '#121010', cream: '#F6EBD0', unlit: '#3A3020' } as const;

/** Greets an Elite player and shows how near this week's reward is. */
export function EliteHomeCard() {
  // The state is wrapped in an object because the hook hands back what stands in its data field.
  const { data, failure } = useLoad(async (token) => ({ data: await fetchEliteState(token) }), [], { onFocus: true });
  const firstName = useAppSelector(({ auth }) => auth.user?.first_name);
  const greeting = eliteGreeting(firstName, useClock(lagosDayNumber));
  // The strict comparison keeps the card hidden while data is still undefined, and a failed load
  // counts as not Elite.
  const isInPlace = useInPlace(!failure && data?.elite === true);
  // The flag and the data are separate values, so data is tested again; that also lets the code
  // below read it without null checks.
  if (!isInPlace || !data) return null;
  return (
    <SectionFrame>
      <Card
        label={`${greeting}. Open your Elite games`}
        onPress={() => router.push('/user/account/elite')}
        style={styles.card}
      >
        <AppText variant="overline" color={ELITE_GOLD}>
          {'🏆  ELITE PLAYER'}
        </AppText>
        <AppText variant="heading" color={LOOK.cream}>
          {greeting}
        </AppText>
        {data.weekly ? <WeekProgress week={data.weekly} /> : null}
        <AppText variant="label" weight="semiBold" color={ELITE_GOLD}>
          {'Your Elite games  ›'}
        </AppText>
      </Card>
    </SectionFrame>
  );
}

/**
 * Draws one segment for each needed game and lights those whose index is below the games played.
 * With 2 of 5 played, segments 0 and 1 are gold and three stay unlit; with 7 played all five are
 * gold and none is added.
 */
function WeekProgress({ week }: { readonly week: EliteWeek }) {
  const { games, needed, last_week } = week;
  return (
    <>
      <Row gap={space.xs}>
        {Array.from({ length: needed }, (_, index) => (
          <View key={index} style={[styles.segment, { backgroundColor: index < games ? ELITE_GOLD : LOOK.unlit }]} />
        ))}
      </Row>
      <AppText size={13} color={LOOK.cream}>
        {eliteProgressLine(week)}
      </AppText>
      {last_week ? (
        <AppText variant="caption" color={ELITE_GOLD}>
          {`Last week you earned ${formatMoneyMinor(last_week.amount, last_week.currency)} 👏`}
        </AppText>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: LOOK.background, borderColor: ELITE_GOLD },
  segment: { flex: 1, height: 6, borderRadius: 3 },
});
