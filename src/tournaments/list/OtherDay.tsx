/*
 * Shows the programme of one chosen day with its reminder control, a line of explanation and two
 * ways onward. Currency, reminders and the busy mark are read from the schedule state passed in,
 * and reminder presses go back to it. Returning to today is left to the parent, while the whole
 * week opens as another screen.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { ScheduleDay } from '@/home/homeTypes';
import { ScheduleDayCard } from '@/home/schedule/ScheduleDayCard';
import type { ScheduleWeekState } from '@/home/schedule/useScheduleWeek';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Row } from '@/kit/controls/Row';
import { space } from '@/kit/theme/tokens';
import { SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

/**
 * The schedule's reminded set and busyDate are matched against day.date by exact string, so they
 * must write dates alike.
 */
type Props = { readonly day: ScheduleDay; readonly schedule: ScheduleWeekState; readonly onToday: () => void };

/** Stands in the list's place while a day other than today is chosen. */
export function OtherDay({ day, schedule, onToday }: Props) {
  // The explanation depends on is_past alone: any day that is not past is described as still to
  // open. Today would get that text too, so the parent has to keep today out.
  return (
    <View style={styles.view}>
      <ScheduleDayCard
        day={day}
        currency={schedule.week?.corridor ?? 'NGN'}
        reminded={schedule.reminded.has(day.date)}
        busy={schedule.busyDate === day.date}
        onToggleRemind={schedule.toggleRemind}
        showPlayToday={false}
      />
      <AppText size={13} muted>
        {day.is_past
          ? 'This day has finished. Results are in My games.'
          : `These games open on ${day.weekday_name}. Remind me sends one notification that evening. Hosting a game with friends works on any day.`}
      </AppText>
      <Row wrap>
        <Button label="Back to today" size="medium" onPress={onToday} style={styles.button} />
        <Button
          label="See the whole week"
          variant="secondary"
          size="medium"
          onPress={() => router.push(SCHEDULE_ROUTE)}
          style={styles.button}
        />
      </Row>
    </View>
  );
}

/**
 * Growing buttons fill the row together, and each fills its own line when they wrap.
 */
const styles = StyleSheet.create({ view: { gap: space.md }, button: { flexGrow: 1 } });
