/*
 * Draws a horizontally scrolling row of day buttons, one for each day it is given. It holds no
 * choice of its own: the parent says which date is shown and which dates have a reminder. A press
 * goes back through onSelect, and the highlight moves when the parent passes down a new shownDate.
 */
import { ScrollView, StyleSheet } from 'react-native';

import type { ScheduleDay } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  /**
   * The number on a button is cut from characters 8 and 9 of the date string and passed through
   * Number, so "07" shows as 7.
   */
  readonly days: readonly ScheduleDay[];
  readonly shownDate: string | undefined;
  /**
   * Looked up by exact string, so its dates must be written the same way as those in days.
   */
  readonly reminded: ReadonlySet<string>;
  /** Null stands for today, so that the choice follows the week past midnight. */
  readonly onSelect: (date: string | null) => void;
};

export function DayStrip({ days, shownDate, reminded, onSelect }: Props) {
  const { colors } = useAppTheme();
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {days.map(({ date, weekday_name, is_today, is_past }) => {
        // An undefined shownDate matches no day, and then no button is highlighted.
        const selected = date === shownDate;
        // The bell takes this ink only on the selected day, where its usual colour would sit on
        // the cta background.
        const ink = selected ? 'onCta' : 'onBackground';
        return (
          <Touchable
            key={date}
            label={is_today ? `Today, ${weekday_name}` : weekday_name}
            selected={selected}
            onPress={() => onSelect(is_today ? null : date)}
            style={[
              styles.day,
              { backgroundColor: selected ? colors.cta : colors.cardSurface },
              is_past && !selected && styles.past,
            ]}
          >
            <AppText weight="medium" size={11} color={ink}>
              {is_today ? 'Today' : weekday_name.slice(0, 3)}
            </AppText>
            <Row gap={2}>
              <AppText variant="strong" color={ink} tabular>
                {Number(date.slice(8, 10))}
              </AppText>
              {reminded.has(date) ? <Icon name="notifications" size={10} color={selected ? ink : 'ctaText'} /> : null}
            </Row>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // The gap at which seven days fit a phone of 360 points.
  strip: { flexGrow: 1, gap: 3 },
  day: {
    flexGrow: 1,
    minWidth: MIN_TOUCH,
    alignItems: 'center',
    paddingVertical: space.sm,
    borderRadius: radius.control,
  },
  past: { opacity: 0.55 },
});
