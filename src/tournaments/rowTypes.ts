import * as v from 'valibot';

import {
  idText,
  minorUnitsOrZero,
  numberOrZero,
  optionalFlag,
  optionalId,
  optionalMinorUnits,
  optionalNumber,
  optionalText,
  orNull,
} from '@/core/api/schemas';

import { groupStatus } from './groupTypes';
import { prizeRules } from './prizeTypes';
import { priced, tournamentPriceMap } from './tournamentTypes';

export const GAME_KINDS = [
  'game_night',
  'warmup',
  'lunch_pot',
  'daily_pot',
  'free_daily',
  'quick',
  'hosted',
  'private',
] as const;
export type GameKind = (typeof GAME_KINDS)[number];

/** What `kindOf` and the Elite chip read of a row. */
export type KindFields = v.InferOutput<typeof kindFields>;
const kindFields = v.object({
  /** A `GameKind`, when the service has settled the question. */
  game_kind: optionalText,
  /** "warmup", "night" or "lunch". */
  game_night_role: optionalText,
  /** A flag on rows and a record on tournaments; only its presence counts. */
  game_night: v.optional(v.unknown()),
  /** "pot" or "free". */
  roster_role: optionalText,
  is_private: optionalFlag,
  /** "quick" or "hosted". */
  kind: optionalText,
  elite: optionalFlag,
  lane: optionalText,
});

/** What the chips under a row's title read. */
export const tagFields = v.object({
  ...kindFields.entries,
  tier: optionalText,
  scope: optionalText,
  country_code: optionalText,
});

const openRowFields = {
  ...tagFields.entries,
  tournament_id: idText,
  tournament_name: optionalText,
  game_name: optionalText,
  game_icon_url: optionalText,
  /** The player is in it already. */
  joined: optionalFlag,
  entry_price: minorUnitsOrZero,
  currency: v.string(),
  global_prices: orNull(tournamentPriceMap),
};

/** A public group that still takes players. */
export type OpenGroupRow = v.InferOutput<typeof openGroupRow>;
export const openGroupRow = priced(
  v.object({
    ...openRowFields,
    group_id: idText,
    status: groupStatus,
    member_count: numberOrZero,
    group_users_limit: numberOrZero,
    /** How many more players the group needs before it can start. */
    players_needed: optionalNumber,
    fill_deadline_at: optionalText,
    /** The key is there, even as null, on groups that take players while they play; it then replaces the fill deadline. */
    closes_at: optionalText,
    invite_code: optionalText,
    host_username: optionalText,
    host_avatar_url: optionalText,
  }),
);

/** A live leaderboard. */
export type OpenBoardRow = v.InferOutput<typeof openBoardRow>;
export const openBoardRow = priced(
  v.object({
    ...openRowFields,
    game_id: idText,
    /** Absent until the first entry opens the window's group. */
    window_group_id: optionalId,
    member_count: optionalNumber,
    ends_at: optionalText,
    window_seconds: optionalNumber,
    split: orNull(prizeRules),
    prize_pool: optionalMinorUnits,
  }),
);

/** One of the player's groups, live or past. */
export type MyGroupRow = v.InferOutput<typeof myGroupRow>;
export const myGroupRow = v.object({
  ...tagFields.entries,
  group_id: idText,
  tournament_id: optionalId,
  group_status: groupStatus,
  /** "WITHDRAWN", in any letter case, when the player left. */
  member_status: optionalText,
  /** Still live for the player. */
  is_active: optionalFlag,
  tournament_name: optionalText,
  game_name: optionalText,
  game_slug: optionalText,
  game_icon_url: optionalText,
  member_count: numberOrZero,
  group_users_limit: numberOrZero,
  attempts_used: numberOrZero,
  joined_at: optionalText,
  settled_amount: optionalMinorUnits,
  settled_rank: optionalNumber,
  currency: optionalText,
  entry_price: optionalMinorUnits,
  /** Read when `entry_price` is absent. */
  entry_fee: optionalMinorUnits,
  is_free: optionalFlag,
});
