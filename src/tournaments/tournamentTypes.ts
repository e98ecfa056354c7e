import * as v from 'valibot';

import {
  finiteNumber,
  idText,
  minorUnitsOrZero,
  optionalFlag,
  optionalId,
  optionalMinorUnits,
  optionalNumber,
  optionalText,
  orNull,
  rowsOf,
  rowsOrEmpty,
  textOrEmpty,
} from '@/core/api/schemas';
import { isObject, isString } from '@/core/text/textUtils';

import { prizeExample, prizeRules, warmupPrize } from './prizeTypes';

/** A game that a player may pick on a tournament's screen. */
export type TournamentGame = v.InferOutput<typeof tournamentGame>;
const tournamentGame = v.object({ id: idText, name: v.string(), slug: optionalText, icon_url: optionalText });

/** @public */
export type ScheduleWindow = v.InferOutput<typeof scheduleWindow>;
const scheduleWindow = v.object({ game_id: optionalId, label: optionalText, closes_at: optionalText });

/** Today's programme of a tournament. A tournament without one is open all day. */
export type TournamentSchedule = v.InferOutput<typeof tournamentSchedule>;
const tournamentSchedule = v.object({
  /** "off", "host_only", "pot", "free" or "quick"; `gameAvailability` reads it. */
  role: textOrEmpty,
  /** A daily pot, also on the days when it is not open. */
  is_pot: optionalFlag,
  note: optionalText,
  window: orNull(scheduleWindow),
  today_game_ids: orNull(rowsOf(idText)),
});

/** An entry in another currency. An amount converts as round(amount × `rate_ppm` / 1,000,000). */
export type ConvertedPrice = v.InferOutput<typeof convertedPrice>;
const convertedPrice = v.object({ entry_minor: optionalMinorUnits, rate_ppm: optionalNumber });

/** Prices by upper-case currency code, in the service's order. */
export type TournamentPriceMap = v.InferOutput<typeof tournamentPriceMap>;
export const tournamentPriceMap = v.record(v.string(), orNull(convertedPrice));

/** The night's fee applies only when the featured game is the chosen one. */
export type TournamentGameNight = v.InferOutput<typeof tournamentGameNight>;
const tournamentGameNight = v.object({
  featured_game_id: optionalId,
  fee_percent: finiteNumber,
  usual_fee_percent: optionalNumber,
});

/** An offer: some games, an entry price, a prize rule and a schedule. Those who enter are put into groups. */
export type Tournament = v.InferOutput<typeof tournament>;
export const tournamentFields = v.object({
  _id: idText,
  name: v.string(),
  description: optionalText,
  cover_image_url: optionalText,
  /** A `TournamentTier`. */
  tier: optionalText,
  /** "GLOBAL", or local when it is anything else. */
  scope: optionalText,
  country_code: optionalText,
  currency: v.string(),
  /** 0 is free. A global pot is priced in US cents. */
  entry_price: minorUnitsOrZero,
  /** A fixed prize pool, or 0 when the pool grows with the entries. */
  win_price: minorUnitsOrZero,
  /** "LEADERBOARD" for a board that runs in time windows, or group play when it is anything else. */
  mode: optionalText,
  group_users_limit: optionalNumber,
  host_max_group_size: optionalNumber,
  attempts_per_user: optionalNumber,
  competition_duration_seconds: optionalNumber,
  fill_timeout_seconds: optionalNumber,
  minimum_floor_to_start: optionalNumber,
  payout_curve: optionalText,
  rake_percentage: optionalNumber,
  prize_rules: orNull(prizeRules),
  prize_examples: rowsOrEmpty(prizeExample),
  warmup_prize: orNull(warmupPrize),
  /** "Yes" or "No", in any letter case. */
  allow_bonus_entry: optionalText,
  /** A cap that is no number counts as absent, also as text. */
  max_bonus_entry_pct: orNull(v.pipe(v.number(), v.finite())),
  /** Every game that the tournament offers; `available_games` are those a player may pick. */
  games: rowsOrEmpty(idText),
  available_games: rowsOrEmpty(tournamentGame),
  schedule: orNull(tournamentSchedule),
  game_night: orNull(tournamentGameNight),
  /** On a global pot: its price in each currency that can pay it. */
  global_prices: orNull(tournamentPriceMap),
  /** On a local tournament: its price when another wallet pays. */
  cross_wallet_prices: orNull(tournamentPriceMap),
});

export const tournament = priced(tournamentFields);

/** An empty request asks for a place in any group of the tournament. */
export type JoinRequest = {
  /** The wallet that pays a global pot, or the other wallet chosen for a local tournament. */
  readonly pay_currency?: string;
  /** Joins this very group. Never sent with `create_mode`, `group_size` or `game_id`. */
  readonly invite_code?: string;
  /** Hosts a new group of `group_size` seats. */
  readonly create_mode?: 'public' | 'private';
  readonly group_size?: number;
  readonly game_id?: string;
  readonly gift_id?: string;
};

/** The entry is paid even when the answer doesn't name the group. */
export type JoinAnswer = v.InferOutput<typeof joinAnswer>;
export const joinAnswer = v.object({ group_id: optionalId });

/**
 * A record without an `entry_price` reads as free. When its tier says that it is paid it is malformed instead: the
 * player would be charged for an entry that was shown as free.
 */
export function priced<T>(record: v.GenericSchema<unknown, T>) {
  const lacksPrice = (sent: unknown) =>
    isObject(sent) && (sent.entry_price ?? null) === null && isString(sent.tier) && !/^(free)?$/i.test(sent.tier);
  return v.pipe(
    v.unknown(),
    v.check((sent) => !lacksPrice(sent)),
    record,
  );
}
