/*
 * Builds the short texts and the game list of the detail screen from a tournament, its funds and
 * the fee settings. The functions are pure and hold no state. Most of them are ladders of early
 * returns, so the order of their checks decides which text wins.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { getRakePctForTier, type MonetizationConfig } from '@/core/money/monetization';
import { longMinutesText } from '@/core/time/spanTexts';
import { money } from '@/home/boardTexts';
import { formatUsdCents, isGlobalPot } from '@/tournaments/entryRules';
import { gameAvailability, isLeaderboard, todayGameNames } from '@/tournaments/gameAvailability';
import { HOST_ONLY_NOTE, usualFeeNote } from '@/tournaments/join/entryOffer';
import { priceText } from '@/tournaments/join/priceText';
import type { Entry } from '@/tournaments/join/useJoinFlow';
import { warmupPrizeOf } from '@/tournaments/prizeTexts';
import type { Tournament, TournamentGame } from '@/tournaments/tournamentTypes';

/** Stands for a figure that the tournament doesn't give. */
export const NO_VALUE = '—';

/** "45 min", "2h", "1h 30m". */
export function durationText(seconds: number | null | undefined): string {
  // Missing, zero and negative lengths all read as a dash.
  if (!seconds || seconds < 0) return NO_VALUE;
  return longMinutesText(Math.round(seconds / 60));
}

/** A local tournament keeps its own price here, whichever wallet pays. */
export function entryStat({ tournament, funds }: Pick<Entry, 'tournament' | 'funds'>): string {
  if (!isGlobalPot(tournament)) return money(tournament.entry_price, tournament.currency);
  // With no payable currency the payable amount is no price, so the dollar figure isn't set beside
  // it.
  if (funds.payable.unavailable) return priceText(funds);
  return `${priceText(funds)} · ${formatUsdCents(funds.payable.usdCents)}`;
}

/**
 * Goes from the most definite prize to the vaguest: a warmup prize, a fixed prize, then words. A
 * free tournament with a fixed prize therefore shows the amount, and "Free" appears only when
 * there is none.
 */
export function prizeStat({ tournament, funds: { priced } }: Pick<Entry, 'tournament' | 'funds'>): string {
  const warmup = warmupPrizeOf(tournament);
  if (warmup) return formatMoneyMinor(warmup.total_minor, warmup.currency);
  if (priced.win_price > 0) return formatMoneyMinor(priced.win_price, priced.currency);
  if (tournament.entry_price === 0) return 'Free';
  return isGlobalPot(tournament) ? 'One global pot' : 'Live pool';
}

export function feeNote(tournament: Tournament, config: MonetizationConfig | null): string | null {
  const { entry_price, win_price, tier, rake_percentage, game_night } = tournament;
  // `||` and not `??`: a configured fee of 0 also falls back to the tournament's own rate. With
  // 12.5 configured and 15 on the tournament, the result is 12.5.
  const percent = getRakePctForTier(tier ?? '', config) || (rake_percentage ?? 0);
  // Only an explicit `false` hides the note. A config that is null or lacks the flag leaves it
  // visible.
  if (entry_price === 0 || config?.show_rake_on_tournament === false || percent <= 0) return null;
  // Parts that don't apply come out as false or empty and are filtered away before joining, so no
  // stray spaces or words remain.
  return [
    `Platform fee: ${percent}% of the entry pool.`,
    // Without a fixed pool there is no amount above.
    win_price > 0 &&
      'The prize pool above already reflects the fee — what you see is what gets paid out across top placements.',
    game_night && `Game Night takes ${game_night.fee_percent}%${usualFeeNote(game_night)}.`,
  ]
    .filter(Boolean)
    .join(' ');
}

/** The picker's games: today's and the one that the link asked for, or all where the schedule doesn't narrow them. */
export function pickerGames(tournament: Tournament, requestedGameId: string): readonly TournamentGame[] {
  const { schedule, available_games } = tournament;
  // No schedule, or a host-only one, narrows nothing, so the full list is returned.
  if (!schedule || schedule.role === 'host_only') return available_games;
  // The requested game stays even when it isn't on today, so a link's game can be seen in the
  // picker. Filtering keeps the order of `available_games`.
  return available_games.filter(
    ({ id }) => id === requestedGameId || ['quick', 'window'].includes(gameAvailability(tournament, id)),
  );
}

export function pickerSubtitle(tournament: Tournament): string {
  const { schedule, available_games } = tournament;
  // The closed and host-only roles are settled before the leaderboard check, because they hold for
  // either mode. The schedule's own note, if not empty, replaces the stock text.
  if (schedule?.role === 'off') return schedule.note || 'This one is not open today.';
  if (schedule?.role === 'host_only') return schedule.note || HOST_ONLY_NOTE;
  if (isLeaderboard(tournament)) {
    const window = schedule?.window;
    if (!window) return 'Each game has its own live leaderboard.';
    // The window may name a game that isn't in the list; the sentence then says "one game".
    const game = available_games.find(({ id }) => id === window.game_id);
    return `Today's ${(window.label || 'Daily pot').toLowerCase()} is on ${game?.name ?? 'one game'}.`;
  }
  const names = todayGameNames(tournament);
  return names ? `Quick games today: ${names}.` : 'Everyone in your group plays this game.';
}
