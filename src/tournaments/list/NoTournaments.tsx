/*
 * Chooses the message for a tab without cards from the format and the currency filter. With a
 * filter set, it offers to clear it. Without one, group play suggests hosting a game, and the
 * leaderboard tab uses the week's schedule to say what has closed and what comes next. The buttons
 * either change the shared list state, which redraws the list, or open another screen.
 */
import { router } from 'expo-router';

import { useClock } from '@/core/device/clock';
import { MINUTE_MS } from '@/core/time/durations';
import { closedLine, tomorrowLine, weekClosedParts } from '@/home/closedBoards';
import type { ButtonProps } from '@/kit/controls/Button';
import { EmptyState } from '@/kit/data/EmptyState';
import { HOST_ROUTE, SCHEDULE_ROUTE } from '@/tournaments/tournamentRoutes';

import type { TournamentList } from './useTournamentList';

type Props = { readonly list: TournamentList };

/**
 * Depends on no props, so both group messages can share one object.
 */
const HOST = { label: 'Host a game', onPress: () => router.push(HOST_ROUTE) };

/** Why the chosen tab has no cards. */
export function NoTournaments({ list }: Props) {
  const allCurrencies = { label: 'All currencies', onPress: () => list.setFilter(null) };
  if (list.format === 'GROUP') {
    return list.filter ? (
      <EmptyState
        icon="trophy-outline"
        title="No quick games in this currency right now"
        text="Try another currency, or host a game for friends."
        actions={[allCurrencies, HOST]}
      />
    ) : (
      <EmptyState
        icon="trophy-outline"
        title="No quick games right now"
        text="Host a game for friends on any game, at any entry."
        actions={[HOST]}
      />
    );
  }
  // A filter may itself be the reason for an empty tab, so the schedule is used as the explanation
  // only when none is set.
  if (!list.filter) return <NoDailyPot list={list} />;
  return (
    <EmptyState
      icon="podium-outline"
      title="No daily pot in this currency right now"
      text="Show every currency to see what is running."
      actions={[allCurrencies]}
    />
  );
}

/**
 * As a component of its own, it runs the clock hook only while this message is on screen.
 */
function NoDailyPot({ list }: Props) {
  const { week, reminded, busyDate, toggleRemind } = list.schedule;
  // Rounds down to the start of the minute, so 90,500 ms becomes 60,000 and the closing texts get
  // a new time once a minute, not at every tick.
  const minute = useClock((ms) => ms - (ms % MINUTE_MS));
  const { closed, next, nextDate } = weekClosedParts(week, minute);
  const closedText = closedLine(closed, true);
  // Missing lines are dropped before joining, so no stray blank lines appear. If both are missing,
  // the joined text is empty and the fallback sentence below takes over.
  const lines = [closedText, tomorrowLine(next, week?.corridor ?? 'NGN')].filter(Boolean);

  // Builds the reminder button for one date. The button is left out when the schedule gives no
  // next date, and it is disabled while busyDate names that same date.
  const reminder = (date: string): ButtonProps => ({
    ...(reminded.has(date)
      ? { label: 'Reminder on', icon: 'notifications', color: 'ctaText' }
      : { label: 'Remind me tomorrow', icon: 'notifications-outline' }),
    disabled: busyDate === date,
    onPress: () => toggleRemind(date),
  });

  return (
    <EmptyState
      icon={closedText ? 'moon-outline' : 'podium-outline'}
      title={closedText ? "Today's daily pot has closed" : 'No daily pot is running right now'}
      text={lines.join('\n\n') || 'See this week for the next pot and its game.'}
      actions={[
        { label: 'Play a quick game', onPress: () => list.setFormat('GROUP') },
        ...(nextDate ? [reminder(nextDate)] : []),
        { label: 'See this week', variant: 'text', onPress: () => router.push(SCHEDULE_ROUTE) },
      ]}
    />
  );
}
