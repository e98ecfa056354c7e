/*
 * Shows the days of the current Lagos week in one card, each as a cell with its label and number.
 * The clock gives a moment, lagosWeekDays turns it into days that already know whether they are
 * today or past, and DayCell turns those flags into colours and spoken text. The link and the day
 * cells share one handler, so they lead to the same schedule route.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { useClock } from '@/core/device/clock';
import { lagosMidnight } from '@/core/time/lagosTime';
import { type LagosWeekDay, lagosWeekDays } from '@/home/programmeDay';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

import { SectionFrame } from './SectionFrame';
import { TextLink } from './TextLink';

const openSchedule = () => router.push(SCHEDULE_ROUTE);

export function ThisWeekStrip() {
  // The clock is read through lagosMidnight, so the week follows the date in Lagos and not the one
  // set on the phone.
  const days = lagosWeekDays(useClock(lagosMidnight));
  return (
    <SectionFrame>
      <Card padding={space.md}>
        <Row justify="space-between" style={styles.head}>
          <AppText variant="heading" header>
            This week
          </AppText>
          <TextLink text="See the games" onPress={openSchedule} chevron />
        </Row>
        <Row gap={2}>
          {days.map((day) => (
            <DayCell key={day.date} {...day} />
          ))}
        </Row>
      </Card>
    </SectionFrame>
  );
}

/**
 * The pressed day is not passed on to the schedule, so the spoken label speaks of this week's
 * games and not of that day's.
 */
function DayCell({ label, day, isToday, isPast }: LagosWeekDay) {
  const { colors } = useAppTheme();
  // Today's cell is filled with the primary colour and needs the matching ink to stay readable;
  // the other cells have no fill.
  const ink = isToday ? 'onPrimary' : 'onBackground';
  return (
    <Touchable
      label={`${label} ${day}${isToday ? ', today' : ''}. See this week's games`}
      onPress={openSchedule}
      style={[styles.cell, isToday && { backgroundColor: colors.primary }, isPast && styles.past]}
    >
      <AppText size={11} color={ink} numberOfLines={1}>
        {label}
      </AppText>
      <AppText variant="strong" color={ink} tabular>
        {day}
      </AppText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: space.xs },
  cell: { flex: 1, alignItems: 'center', paddingVertical: space.sm, borderRadius: radius.control },
  past: { opacity: 0.5 },
});
