/*
 * Works out which of a day's boards have closed and what the next day brings, and words both for
 * the player. `weekClosedParts` reads the schedule and yields the values that `closedLine` and
 * `tomorrowLine` take. `endedCards` builds cards from today's boards instead, and `endedLine`
 * words the state of one. Functions that depend on the time get it as `now`, and the arrays passed
 * in are left unchanged.
 */
import { upperFirst } from '@/core/text/textUtils';
import { clockTime } from '@/core/time/dateTexts';

import { money } from './boardTexts';
import type { ClosedBoard, EndedBoard, HomeToday, NextDayPreview, ScheduleDay, ScheduleWeek } from './homeTypes';
import { boardOpen } from './programmeDay';

export type WeekClosedParts = {
  readonly closed: readonly ClosedBoard[];
  readonly next: NextDayPreview | null;
  readonly nextDate: string | null;
};

/** "Today's Daily pot (2048) and the free game (Sudoku) closed at 10:00 PM." */
export function closedLine(closed: readonly ClosedBoard[] | null | undefined, quickGamesOpen: boolean): string | null {
  const pot = closed?.find(({ kind }) => kind === 'pot');
  const free = closed?.find(({ kind }) => kind === 'free');
  // The sentence has room for one time: the pot's, or the free game's when no pot has closed.
  const first = pot ?? free;
  if (!first) return null;
  // The free game has no article here because "Today's" or the joining " and the " supplies what
  // goes before it. Alone it reads "Today's free game (Sudoku) closed".
  const subjects = [pot && `${pot.label} (${pot.game_name})`, free && `free game (${free.game_name})`];
  const time = clockTime(first.closed_at);
  const sentence = `Today's ${subjects.filter(Boolean).join(' and the ')} closed${time ? ` at ${time}` : ''}.`;
  return quickGamesOpen ? `${sentence} Quick games are open until midnight.` : sentence;
}

export function tomorrowLine(next: NextDayPreview | null | undefined, currency: string): string | null {
  if (!next) return null;
  const { pot, free_game_name, game_names, weekday_name } = next;
  const parts: string[] = [];
  if (pot) {
    const subject = pot.continuing ? `the ${pot.label} continues` : pot.label;
    parts.push(`${subject} on ${pot.game_name} · ${money(pot.price, currency)} entry`);
  }
  if (free_game_name) parts.push(`free game: ${free_game_name}`);
  // Quick games are named only when there is neither a pot nor a free game to announce.
  if (parts.length === 0 && game_names.length > 0) parts.push(`quick games on ${game_names.join(', ')}`);
  return parts.length > 0 ? `Tomorrow, ${weekday_name}, from midnight: ${parts.map(upperFirst).join('. ')}.` : null;
}

/** What has closed today and what opens tomorrow, read from the week's schedule. */
export function weekClosedParts(week: Pick<ScheduleWeek, 'days'> | null | undefined, now: number): WeekClosedParts {
  const days = week?.days ?? [];
  const index = days.findIndex(({ is_today }) => is_today);
  const today = days[index];
  // With no day marked as today, `index` is -1. Leaving here matters, since `index + 1` would then
  // be 0 and the first day would pass for tomorrow. When today is the last day listed, only the
  // preview is missing.
  if (!today) return { closed: [], next: null, nextDate: null };
  const tomorrow = days[index + 1];
  return {
    closed: closedOn(today, now),
    next: tomorrow ? previewOf(tomorrow) : null,
    nextDate: tomorrow?.date ?? null,
  };
}

/** The service's ended boards, and those that have closed since it answered. Pots come first. */
export function endedCards(today: Pick<HomeToday, 'ended' | 'pot' | 'free'> | null | undefined, now: number) {
  // A copy, because the pushes and the sort below would otherwise change the service's own list.
  const cards: EndedBoard[] = [...(today?.ended ?? [])];
  for (const board of [today?.pot, today?.free]) {
    if (!board || boardOpen(board, now)) continue;
    const { kind, label, tournament_id, game_id, game_slug, game_name, game_icon_url, currency, players } = board;
    // The service's card wins over one made here, which is always CLOSED and has no winners. Kind
    // and tournament must both match.
    if (cards.some((card) => card.kind === kind && card.tournament_id === tournament_id)) continue;
    cards.push({
      kind,
      state: 'CLOSED',
      label,
      tournament_id,
      game_id,
      game_slug,
      game_name,
      game_icon_url,
      group_id: board.window_group_id,
      currency,
      closed_at: board.closes_at,
      players,
      pool: kind === 'pot' ? board.pool_so_far : 0,
      top: [],
    });
  }
  // A pot counts 1 and any other board 0, so pots move to the front. The sort is stable: within a
  // kind, the service's cards stay ahead of those added above.
  return cards.sort((a, b) => Number(b.kind === 'pot') - Number(a.kind === 'pot'));
}

/**
 * The reason is looked at before the state, so a board with too few players gets the fuller text,
 * and a free one mentions no refund. A state other than SETTLED or CANCELLED reads as closed with
 * results to come.
 */
export function endedLine({ kind, state, reason }: Pick<EndedBoard, 'kind' | 'state' | 'reason'>): string {
  if (reason === 'not_enough_players') {
    return `Cancelled — fewer than 2 players${kind === 'free' ? ', no prize' : ' · entries refunded'}`;
  }
  if (state === 'SETTLED') return 'Settled · see the winners';
  return state === 'CANCELLED' ? 'Cancelled — entries refunded' : 'Closed · results soon';
}

function closedOn({ pot, free_game, free_closes_at }: ScheduleDay, now: number): ClosedBoard[] {
  // A time that can't be read parses to NaN, and a comparison with NaN is false, so such a board
  // doesn't count as closed.
  const hasPassed = (time: string | null | undefined) => now >= Date.parse(time ?? '');
  const closed: ClosedBoard[] = [];
  // A pot must be marked as not open and also be past its time; the free game has no such mark
  // here and goes by its time alone.
  if (pot && !pot.open && hasPassed(pot.closes_at)) {
    closed.push({ kind: 'pot', label: pot.label, game_name: pot.game?.name ?? '', closed_at: pot.closes_at });
  }
  if (free_game && hasPassed(free_closes_at)) {
    closed.push({ kind: 'free', label: 'Free game', game_name: free_game.name, closed_at: free_closes_at });
  }
  return closed;
}

/**
 * A pot with a price of 0 is dropped from the preview, so `tomorrowLine` turns to the free game or
 * the quick games.
 */
function previewOf({ date, weekday_name, games, pot, free_game }: ScheduleDay): NextDayPreview {
  return {
    date,
    weekday_name,
    opens_at: '',
    game_names: games.map(({ name }) => name),
    pot: pot && pot.price > 0 ? { ...pot, game_name: pot.game?.name ?? '' } : null,
    free_game_name: free_game?.name ?? null,
  };
}
