/*
 * Draws one day of the schedule as a card: its title and state, the games, the prices and pot, and
 * the actions that still make sense for that day. It keeps no state of its own; the reminder and
 * busy flags come from the parent, and a press is reported back with the day's date. Whether the
 * day is past, today or still to come decides which parts appear. The play button is the one piece
 * that reads the store, to choose where it leads.
 */
import { router } from 'expo-router';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { money } from '@/home/boardTexts';
import { selectEliteLane } from '@/home/homeSlice';
import type { ScheduleDay } from '@/home/homeTypes';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconLine } from '@/kit/controls/IconLine';
import { Pill } from '@/kit/controls/Pill';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { MIN_TOUCH, radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppSelector } from '@/store/hooks';

import { closesPart, dayTitle, potLine } from './dayTexts';

type Props = {
  readonly day: ScheduleDay;
  readonly currency: string;
  /**
   * Both this flag and the busy flag concern this card's day alone, so the parent has to work them
   * out per date before passing them in.
   */
  readonly reminded: boolean;
  readonly busy: boolean;
  readonly onToggleRemind: (date: string) => unknown;
  /**
   * Matters only on today's card, since other days have no play button in either case. Leaving it
   * out shows the button.
   */
  readonly showPlayToday?: boolean;
};

/** One day of the week's programme. */
export function ScheduleDayCard({ day, currency, reminded, busy, onToggleRemind, showPlayToday = true }: Props) {
  const { colors } = useAppTheme();
  // The pot and the free game may be missing, and their lines then disappear. The games and quick
  // prices must be arrays, because their length is read without a check; empty ones are handled
  // below.
  const { games, pot, free_game, quick_prices } = day;
  // The game whose slug matches the pot's game gets the starred outline, and the rest get a plain
  // grey pill. A past day is dimmed and loses the whole action row, so no reminder can be switched
  // on it, while a coming day keeps the reminder but has no play button.
  return (
    <Card style={[day.is_today && { borderColor: colors.cta }, day.is_past && styles.past]}>
      <Row>
        <AppText variant="heading" header style={styles.fill}>
          {dayTitle(day)}
        </AppText>
        {day.is_today ? <Pill label="TODAY" variant="solid" color="cta" textColor="onCta" /> : null}
        {day.is_past ? <AppText variant="label">Done</AppText> : null}
      </Row>
      {day.note ? (
        <AppText variant="label" color="ctaText">
          {day.note}
        </AppText>
      ) : null}
      <Row wrap>
        {games.map(({ slug, name }) =>
          slug === pot?.game?.slug ? (
            <Pill key={slug} label={name} size={13} icon="star" color="cta" variant="outline" />
          ) : (
            <Pill key={slug} label={name} size={13} color="neutralGray" textColor="onBackground" />
          ),
        )}
        {games.length === 0 ? <AppText muted>No games on the roster this day.</AppText> : null}
      </Row>
      {quick_prices.length > 0 ? (
        <Fact label="Quick games" text={quick_prices.map((price) => money(price, currency)).join(' · ')} />
      ) : null}
      {pot ? <Fact label="Daily pot" text={potLine(pot, currency)} /> : null}
      {free_game ? <Fact label="Free game" text={free_game.name + closesPart(day.free_closes_at)} /> : null}
      {day.global ? <IconLine icon="globe-outline">Global games are open today too.</IconLine> : null}
      {day.is_past ? null : (
        <Row wrap style={styles.actions}>
          {day.is_today && showPlayToday ? <PlayTodayButton /> : null}
          <ReminderSwitch day={day} reminded={reminded} busy={busy} onToggleRemind={onToggleRemind} />
        </Row>
      )}
    </Card>
  );
}

/**
 * The label is nested inside the outer text so that both wrap together as one paragraph. Two
 * spaces after the label set it apart from the fact.
 */
function Fact({ label, text }: { readonly label: string; readonly text: string }) {
  return (
    <AppText size={13} muted>
      <AppText size={13} weight="semiBold">{`${label}  `}</AppText>
      {text}
    </AppText>
  );
}

/**
 * The label and the destination hang on the same flag and have to change together: an elite player
 * goes to the tournaments, others to the home page.
 */
function PlayTodayButton() {
  const isElite = useAppSelector(selectEliteLane);
  return (
    <Button
      size="medium"
      label={isElite ? 'Play Elite games' : "Play today's games"}
      onPress={() => router.navigate(isElite ? '/user/tournaments' : '/user/home')}
    />
  );
}

/**
 * The spoken label stays the same whether the reminder is set or not, so the state is carried by
 * the selected flag. While busy, a spinner takes the place of the icon and text and is hidden from
 * screen readers.
 */
function ReminderSwitch({ day, reminded, busy, onToggleRemind }: Omit<Props, 'currency'>) {
  const { colors } = useAppTheme();
  // The ink follows the background: a set reminder fills the switch with the cta colour, on which
  // the usual cta text colour would not stand out.
  const ink = reminded ? colors.onCta : colors.ctaText;
  return (
    <Touchable
      role="switch"
      label={`Remind me on ${day.weekday_name} at 7:45 pm`}
      selected={reminded}
      busy={busy}
      onPress={() => onToggleRemind(day.date)}
      style={[styles.switch, { borderColor: colors.ctaBorder }, reminded && { backgroundColor: colors.cta }]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={ink} aria-hidden />
      ) : (
        <>
          <Icon name={reminded ? 'notifications' : 'notifications-outline'} size={16} color={ink} />
          <AppText weight="semiBold" color={ink}>
            {reminded ? 'Reminder set · 7:45 pm' : 'Remind me'}
          </AppText>
        </>
      )}
    </Touchable>
  );
}

/**
 * The switch's minimum width keeps it from collapsing to the size of the spinner while a change is
 * under way.
 */
const styles = StyleSheet.create({
  past: { opacity: 0.55 },
  fill: { flex: 1 },
  actions: { marginTop: space.xs },
  switch: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    minWidth: 132,
    minHeight: MIN_TOUCH,
    paddingHorizontal: space.lg,
    borderRadius: radius.control,
    borderWidth: 1,
  },
});
