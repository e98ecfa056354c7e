/*
 * Lists the week's days as cards, with a short explanation of the games below them. The
 * useScheduleWeek hook supplies the week, the set of reminded dates and the toggle, and the screen
 * matches these to each card by date. Once today's card has been laid out, the view jumps to it a
 * single time.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import { type LayoutChangeEvent, type ScrollView, View } from 'react-native';

import { HowItWorksSteps } from '@/home/HowItWorksSteps';
import { PrizeGuideLink } from '@/home/prizes/PrizeGuideLink';
import { TextLink } from '@/home/sections/TextLink';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Screen } from '@/kit/controls/Screen';
import { shownLoad } from '@/kit/data/LoadFailure';
import { Skeleton } from '@/kit/data/Skeleton';
import { space } from '@/kit/theme/tokens';
import { PageMeta } from '@/kit/web/PageMeta';
import { HOST_ROUTE, SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

import { ScheduleDayCard } from './ScheduleDayCard';
import { useScheduleWeek } from './useScheduleWeek';

export function ScheduleWeekScreen() {
  const { week, reminded, busyDate, error, loading, refreshing, load, toggleRemind } = useScheduleWeek();
  const scroller = useRef<ScrollView>(null);
  // A ref rather than state, because setting it should not cause another render and its value must
  // outlast the later ones.
  const hasShownToday = useRef(false);

  /** Past days stand above today. Only once, so that a reload doesn't move what the player is reading. */
  function showToday({ nativeEvent }: LayoutChangeEvent): void {
    // The offset is measured from the wrapper's parent, and space.md is taken off so that a small
    // gap stays above the card. The jump is not animated, so the player does not watch the past
    // days scroll by.
    if (!hasShownToday.current) scroller.current?.scrollTo({ y: nativeEvent.layout.y - space.md, animated: false });
    hasShownToday.current = true;
  }

  // Only today's wrapper gets the layout handler, so a week without a day marked as today stays at
  // the top. There is one busy date at a time, which means at most one card shows a spinner,
  // provided the dates are distinct, as their use as keys also requires.
  return (
    <Screen
      scroll
      scrollRef={scroller}
      title="This week"
      fallbackHref="/user/home"
      refresh={{ refreshing, refresh: load }}
      load={shownLoad(week, error, load)}
    >
      <PageMeta title="This week · Brevanto" canonicalPath={SCHEDULE_ROUTE} noindex />
      <AppText muted>
        The same games for everyone, day by day. Quick games start at 2 players; the daily pot closes at night and the
        top places share it.
      </AppText>
      {loading ? <Skeleton count={3} height={220} /> : null}
      {week?.days.map((day) => (
        <View key={day.date} onLayout={day.is_today ? showToday : undefined}>
          <ScheduleDayCard
            day={day}
            currency={week.corridor}
            reminded={reminded.has(day.date)}
            busy={busyDate === day.date}
            onToggleRemind={toggleRemind}
          />
        </View>
      ))}
      <Card gap={space.md}>
        <AppText variant="heading" header>
          How it works
        </AppText>
        <HowItWorksSteps numbered />
        <PrizeGuideLink label="How prizes and fees work" />
        <TextLink text="Host a game" color="ctaText" chevron onPress={() => router.push(HOST_ROUTE)} />
      </Card>
    </Screen>
  );
}
