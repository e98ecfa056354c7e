import * as v from 'valibot';

import {
  finiteNumber,
  idOrEmpty,
  idText,
  listOrEmpty,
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

import { prizePlace, prizeRules } from './prizeTypes';
import { tournamentFields } from './tournamentTypes';

/** FILLING waits for players, STARTED plays, ENDED waits for results, SETTLED has paid, CANCELLED has refunded. */
export type GroupStatus = 'FILLING' | 'STARTED' | 'ENDED' | 'SETTLED' | 'CANCELLED';

/** A `GroupStatus`, or one that this version doesn't know: a group that the player has paid for must still show. */
export const groupStatus = v.pipe(textOrEmpty, v.toUpperCase());

/** What a table says of a status, with `other` for a status that it doesn't list. */
export function byStatus<T>(table: Readonly<Partial<Record<GroupStatus, T>>>, status: string, other: T): T {
  return Object.entries(table).find(([key]) => key === status)?.[1] ?? other;
}

/** @public */
export type TournamentGroup = v.InferOutput<typeof tournamentGroup>;
const tournamentGroup = v.object({
  _id: idText,
  status: groupStatus,
  member_count: numberOrZero,
  /** The tournament's `group_users_limit` applies when this is absent or 0. */
  users_limit: optionalNumber,
  host_user_id: optionalId,
  invite_code: optionalText,
  is_private: optionalFlag,
  fill_deadline_at: optionalText,
  competition_ends_at: optionalText,
  /** "not_enough_players" when too few played for a prize. */
  settle_outcome: optionalText,
  /** "group_underfilled_at_close" when too few joined. */
  cancel_reason: optionalText,
  created: optionalText,
});

const groupTournament = v.object({
  ...v.pick(tournamentFields, [
    'entry_price',
    'mode',
    'scope',
    'attempts_per_user',
    'group_users_limit',
    'minimum_floor_to_start',
    'win_price',
  ]).entries,
  _id: optionalId,
  name: optionalText,
  currency: optionalText,
});

/** @public */
export type GroupGame = v.InferOutput<typeof groupGame>;
const groupGame = v.object({ name: optionalText, slug: optionalText, icon_url: optionalText });

export type GroupMember = v.InferOutput<typeof groupMember>;
const groupMember = v.object({
  _id: optionalId,
  user_id: idOrEmpty,
  username: optionalText,
  avatar_url: optionalText,
  best_score: optionalNumber,
  attempts_used: numberOrZero,
  /** Listed last, without a rank. */
  ranked_out: optionalFlag,
  /** Why a fair-play check took the member's score out of the prizes. */
  fair_play_label: optionalText,
  /** Staff play for fun and are never paid. */
  staff: optionalFlag,
  elite: optionalFlag,
  max_level: optionalNumber,
  joined_at: optionalText,
});

export type GroupWinner = v.InferOutput<typeof groupWinner>;
const groupWinner = v.object({
  _id: optionalId,
  user_id: idOrEmpty,
  username: optionalText,
  rank: finiteNumber,
  /** What was paid, in `currency` or else the group's. */
  amount: minorUnits,
  currency: optionalText,
  /** The prize before it was converted to the winner's wallet. */
  prize_amount: optionalMinorUnits,
  prize_currency: optionalText,
});

/** @public */
export type GroupMembership = v.InferOutput<typeof groupMembership>;
export const groupMembership = v.object({
  user_id: optionalId,
  /** "PLAYING", in any letter case, while an attempt is open. */
  status: optionalText,
  attempts_used: numberOrZero,
  /** When present, the member's score didn't count and they can't play again in this group. */
  fair_play_label: optionalText,
});

export type CurrentAttempt = v.InferOutput<typeof currentAttempt>;
export const currentAttempt = v.object({
  /** "in_play" while the attempt runs; anything else means its score is on its way. */
  play_state: optionalText,
  deadline_at: optionalText,
});

/** Kind "finish_first" is what 1st place would win; any other kind is the player's place now. */
export type YourPrizeLine = v.InferOutput<typeof yourPrizeLine>;
const yourPrizeLine = v.object({
  kind: textOrEmpty,
  rank: numberOrZero,
  amount: minorUnits,
});

/**
 * What a member would be paid if play ended now.
 * @public
 */
export type ProjectedPayout = v.InferOutput<typeof projectedPayout>;
const projectedPayout = v.object({ user_id: idText, amount: minorUnits });

export type GroupPrize = v.InferOutput<typeof groupPrize>;
const groupPrize = v.object({
  is_free: optionalFlag,
  /** The pool after the fee. */
  net_pool: minorUnitsOrZero,
  breakdown: v.fallback(listOrEmpty(prizePlace), []),
  rules: orNull(prizeRules),
  your_line: orNull(yourPrizeLine),
  projected_payouts: rowsOrEmpty(projectedPayout),
  currency: optionalText,
});

/** One group as the signed-in player sees it. */
export type GroupSnapshot = v.InferOutput<typeof groupSnapshot>;
export const groupSnapshot = v.object({
  group: tournamentGroup,
  tournament: v.nullish(groupTournament),
  game: orNull(groupGame),
  members: rowsOrEmpty(groupMember),
  /** Empty until the group is SETTLED. */
  winners: rowsOrEmpty(groupWinner),
  your_membership: orNull(groupMembership),
  your_attempt: orNull(currentAttempt),
  prize: orNull(groupPrize),
  /** The service's own invite text. */
  share_text: optionalText,
});

/** The group behind an invite code. */
export type InviteLinkSummary = v.InferOutput<typeof inviteLinkSummary>;
export const inviteLinkSummary = v.object({
  is_member: optionalFlag,
  can_join: optionalFlag,
  group_id: idText,
  tournament_id: idText,
  game_id: optionalId,
  tournament_name: optionalText,
  game_name: optionalText,
  game_icon_url: optionalText,
  is_leaderboard: optionalFlag,
  entry_price: orNull(minorUnits),
  currency: optionalText,
  member_count: optionalNumber,
  /** Absent or 0 when there is no limit. */
  group_users_limit: optionalNumber,
  joinable_until: optionalText,
  fill_deadline_at: optionalText,
  status: groupStatus,
});
