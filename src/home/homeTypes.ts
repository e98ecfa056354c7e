import * as v from 'valibot';

import {
  finiteNumber,
  idOrEmpty,
  idText,
  listOf,
  minorUnits,
  minorUnitsOrZero,
  numberOrZero,
  optionalFlag,
  optionalId,
  optionalMinorUnits,
  optionalNumber,
  optionalText,
  orNull,
  rowsOrEmpty,
  textOrEmpty,
} from '@/core/api/schemas';
import { prizeRules } from '@/tournaments/prizeTypes';
import { myGroupRow, tagFields } from '@/tournaments/rowTypes';
import { transaction } from '@/wallet/transactionTypes';

// Dates are "YYYY-MM-DD" in Lagos time.

const boardKind = v.picklist(['pot', 'free']);
/** Only the boolean true counts, not "yes" or 1. */
const exactlyTrue = v.optional(v.fallback(optionalFlag, false));

const boardIdentity = {
  kind: boardKind,
  label: v.string(),
  tournament_id: idText,
  game_id: idText,
  game_slug: optionalText,
  game_name: v.string(),
  game_icon_url: optionalText,
  currency: v.string(),
  players: numberOrZero,
};

/** The day's paid pot or its free game. */
export type DailyBoard = v.InferOutput<typeof dailyBoard>;
const dailyBoard = v.object({
  ...tagFields.entries,
  ...boardIdentity,
  /** The group of the running window. The player is in it only when it is among their active groups. */
  window_group_id: optionalId,
  entry_price: minorUnitsOrZero,
  fee_percent: optionalNumber,
  pool_so_far: minorUnitsOrZero,
  /** The free game's prize, paid as bonus. */
  prize: optionalMinorUnits,
  closes_at: optionalText,
  /** The second day of a two-day pot. */
  continuing: optionalFlag,
  split: orNull(prizeRules),
});

export type TilePrice = v.InferOutput<typeof tilePrice>;
const tilePrice = v.object({
  price: minorUnits,
  tournament_id: idText,
  /** Only on the Global quick chips. */
  game_id: optionalId,
  /** The group that is open at this price: playing when "STARTED", else filling. */
  group: orNull(v.object({ group_id: idText, status: textOrEmpty, members: numberOrZero, needs: numberOrZero })),
});

export type QuickGameTile = v.InferOutput<typeof quickGameTile>;
const quickGameTile = v.object({
  game_id: idText,
  name: v.string(),
  slug: v.string(),
  icon_url: optionalText,
  prices: rowsOrEmpty(tilePrice),
});

/**
 * A price that starts a game at once on any of today's games.
 * @public
 */
export type PlayNowPrice = v.InferOutput<typeof playNowPrice>;
const playNowPrice = v.object({ price: minorUnits, tournament_id: idText });

export type ClosedBoard = v.InferOutput<typeof closedBoard>;
const closedBoard = v.object({ kind: boardKind, label: v.string(), game_name: v.string(), closed_at: optionalText });

export type EndedBoard = v.InferOutput<typeof endedBoard>;
const endedBoard = v.object({
  ...boardIdentity,
  /** "SETTLED", "CANCELLED", or "CLOSED" while the results are pending. */
  state: textOrEmpty,
  /** "not_enough_players" when that is why it was cancelled. */
  reason: optionalText,
  group_id: optionalId,
  closed_at: optionalText,
  pool: minorUnitsOrZero,
  top: rowsOrEmpty(
    v.object({
      rank: finiteNumber,
      username: optionalText,
      score: numberOrZero,
      prize: minorUnitsOrZero,
      currency: optionalText,
    }),
  ),
});

export type NextDayPreview = v.InferOutput<typeof nextDayPreview>;
const nextDayPreview = v.object({
  date: v.string(),
  weekday_name: v.string(),
  opens_at: optionalText,
  game_names: rowsOrEmpty(v.string()),
  pot: orNull(
    v.object({
      label: v.string(),
      game_name: v.string(),
      price: minorUnits,
      closes_at: optionalText,
      continuing: optionalFlag,
    }),
  ),
  free_game_name: optionalText,
});

/** Today's Global games. Prices are in the corridor's currency. */
export type HomeGlobal = v.InferOutput<typeof homeGlobal>;
const homeGlobal = v.object({
  quick_prices: rowsOrEmpty(minorUnits),
  quick: rowsOrEmpty(tilePrice),
  pot: orNull(
    v.object({
      tournament_id: optionalId,
      game_id: optionalId,
      label: v.string(),
      game_name: optionalText,
      game_icon_url: optionalText,
      players: optionalNumber,
      /** In `pool_currency`; `pool_so_far_local` is the same pool in the corridor's currency. */
      pool_so_far: minorUnitsOrZero,
      pool_currency: optionalText,
      pool_so_far_local: optionalMinorUnits,
      entry_minor: minorUnits,
      closes_at: optionalText,
    }),
  ),
});

/** Today's programme in the player's corridor. */
export type HomeToday = v.InferOutput<typeof homeToday>;
const homeToday = v.object({
  date: v.string(),
  weekday_name: v.string(),
  /** "NGN" or "GHS", or empty when the answer doesn't say; `loadHomeFeed` then fills it in. */
  corridor: textOrEmpty,
  /** "ELITE", or the regular lane when it is anything else. */
  lane_view: optionalText,
  pot: orNull(v.object({ ...dailyBoard.entries, entry_price: minorUnits })),
  free: orNull(dailyBoard),
  games: rowsOrEmpty(quickGameTile),
  play_now: rowsOrEmpty(playNowPrice),
  closed: rowsOrEmpty(closedBoard),
  ended: rowsOrEmpty(endedBoard),
  tomorrow: orNull(nextDayPreview),
  global: orNull(homeGlobal),
});

export type CatalogGame = v.InferOutput<typeof catalogGame>;
export const catalogGame = v.object({
  _id: idOrEmpty,
  slug: textOrEmpty,
  name: v.string(),
  description: optionalText,
  icon_url: optionalText,
  cover_image_url: optionalText,
  category: optionalText,
  /** "featured" marks a tournament game; any other is a Game Lab game in testing. */
  placement: optionalText,
  sort_order: optionalNumber,
});

const playerFields = {
  user_id: idOrEmpty,
  username: optionalText,
  avatar_url: optionalText,
  elite: optionalFlag,
};

export type LeaderboardEntry = v.InferOutput<typeof leaderboardEntry>;
export const leaderboardEntry = v.object({
  ...playerFields,
  // On a winner's row:
  wins_count: optionalNumber,
  total_winnings_by_currency: v.nullish(v.record(v.string(), minorUnitsOrZero)),
  // On a scorer's row:
  best_score: optionalNumber,
  game_name: optionalText,
  game_icon_url: optionalText,
  max_level: optionalNumber,
  staff: optionalFlag,
});

export type RecentWin = v.InferOutput<typeof recentWin>;
export const recentWin = v.object({
  ...playerFields,
  _id: optionalId,
  tournament_name: optionalText,
  game_name: optionalText,
  /** 0 or absent when the prize has no place. */
  rank: optionalNumber,
  amount: minorUnits,
  currency: v.string(),
  paid_at: optionalText,
});

export type FeaturedCarouselItem = v.InferOutput<typeof featuredCarouselItem>;
export const featuredCarouselItem = v.object({
  _id: idText,
  title: v.string(),
  subtitle: optionalText,
  image_url: optionalText,
  cta_label: optionalText,
  /** A `FeaturedCarouselCtaEnum`, which says whether the payload is a tournament, a game, a screen or a URL. */
  cta_type: optionalText,
  cta_payload: optionalText,
});

export type HomeFeed = v.InferOutput<typeof homeFeed>;
export const homeFeed = v.object({
  featured_carousel: rowsOrEmpty(featuredCarouselItem),
  live_tournaments: rowsOrEmpty(v.unknown()),
  games: rowsOrEmpty(catalogGame),
  leaderboard: rowsOrEmpty(leaderboardEntry),
  top_scorers: rowsOrEmpty(leaderboardEntry),
  recent_activity: rowsOrEmpty(recentWin),
  my_active_groups: rowsOrEmpty(myGroupRow),
  my_past_games: rowsOrEmpty(myGroupRow),
  /** The service's counts, which may exceed the lists. */
  my_active_total: optionalNumber,
  my_past_total: optionalNumber,
  my_groups_capped: exactlyTrue,
  recent_transactions: rowsOrEmpty(transaction),
  today: orNull(homeToday),
  free_game_used_today: exactlyTrue,
  /** The sections that the service failed to build for this answer. */
  failed_sections: v.optional(v.fallback(listOf(v.string()), [])),
});

const rosterGame = v.object({ slug: v.string(), name: v.string() });

/** One large board on one of the day's games, which closes at night. */
export type SchedulePot = v.InferOutput<typeof schedulePot>;
const schedulePot = v.object({
  label: v.string(),
  game: orNull(rosterGame),
  /** 0 is free. */
  price: minorUnits,
  closes_at: optionalText,
  open: optionalFlag,
  span_days: optionalNumber,
  /** The pot began on an earlier day and runs on into this one. */
  continuing: optionalFlag,
});

export type ScheduleDay = v.InferOutput<typeof scheduleDay>;
const scheduleDay = v.object({
  date: v.string(),
  weekday_name: v.string(),
  is_today: optionalFlag,
  is_past: optionalFlag,
  note: optionalText,
  games: rowsOrEmpty(rosterGame),
  pot: orNull(schedulePot),
  quick_prices: rowsOrEmpty(minorUnits),
  free_game: orNull(v.object({ name: v.string() })),
  free_closes_at: optionalText,
  /** Global games are open that day too. */
  global: optionalFlag,
});

/** The programme of the current week. The service decides which day is today. */
export type ScheduleWeek = v.InferOutput<typeof scheduleWeek>;
export const scheduleWeek = v.object({
  /** The currency of the week's prices. */
  corridor: v.fallback(v.string(), 'NGN'),
  today: textOrEmpty,
  days: rowsOrEmpty(scheduleDay),
  /** The dates on which the player has a reminder. */
  reminded: rowsOrEmpty(v.string()),
});

export type LeaderboardWindow = 'week' | 'month' | 'all';

export type GlobalLeaderboard = {
  readonly top_scorers: readonly LeaderboardEntry[];
  readonly top_winners: readonly LeaderboardEntry[];
  readonly window_days: number;
};

export type WinsPage = {
  readonly wins: readonly RecentWin[];
  readonly page: number;
  readonly has_more: boolean;
  readonly window: string;
};
