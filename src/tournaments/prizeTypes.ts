import * as v from 'valibot';

import {
  finiteNumber,
  listOf,
  listOrEmpty,
  minorUnits,
  numberOrZero,
  optionalFlag,
  optionalMinorUnits,
  optionalNumber,
  optionalText,
  orNull,
  rowsOrEmpty,
} from '@/core/api/schemas';

// Percents are plain numbers (12.5 is 12.5%), and lists of places begin with 1st.

const percentList = rowsOrEmpty(numberOrZero);

export type PrizePlace = v.InferOutput<typeof prizePlace>;
export const prizePlace = v.object({ rank: finiteNumber, percent: numberOrZero, amount: minorUnits });

/** A worked example of a tournament's prize. The service computes these; the app never does. */
export type PrizeExample = v.InferOutput<typeof prizeExample>;
export const prizeExample = v.object({
  players: numberOrZero,
  /** The example in which every seat of the group is taken. */
  is_full: optionalFlag,
  net_pool: minorUnits,
  places: listOrEmpty(prizePlace),
});

/** The shares of a game that pays everyone who scores, for one number of players. */
export type PayAllRow = v.InferOutput<typeof payAllRow>;
export const payAllRow = v.object({ players: numberOrZero, percents: percentList });

/** How many places are paid when `from` to `up_to` players scored. The last band has no `up_to`. */
export type LadderBand = v.InferOutput<typeof ladderBand>;
export const ladderBand = v.object({
  from: numberOrZero,
  up_to: v.fallback(v.nullable(finiteNumber), null),
  places: numberOrZero,
  percents: percentList,
});

export type PrizeRules = v.InferOutput<typeof prizeRules>;
export const prizeRules = v.object({
  fee_percent: optionalNumber,
  /** What one paid entry adds to the pool after the fee. */
  per_entry_net: optionalMinorUnits,
  winner_takes_all: optionalFlag,
  pay_all_rows: orNull(listOf(payAllRow)),
  /** `LADDER_SCHEDULE` when the paid places follow `ladder`. */
  schedule: optionalText,
  ladder: orNull(listOf(ladderBand)),
  /** The share of 1st place from 3 players up. */
  winner_percent: optionalNumber,
  /** Set on games that pay a fixed number of places. */
  paid_places: optionalNumber,
  /** The share of 1st place when exactly 2 play. */
  two_player_share: optionalNumber,
  is_leaderboard: optionalFlag,
  tier: optionalText,
  /** On a group's prize: the entries paid in so far, and their total. */
  entries_in: optionalNumber,
  gross_pool: optionalMinorUnits,
});

/** The fee of a range of entry prices, both ends included. */
export type FeeTier = v.InferOutput<typeof feeTier>;
export const feeTier = v.object({
  tier: v.string(),
  fee_percent: numberOrZero,
  entry_from: minorUnits,
  entry_to: minorUnits,
  entries: orNull(listOf(minorUnits)),
  allows_bonus: optionalFlag,
});

/** The house-funded prize of a free Game Night warm-up, paid as bonus. */
export type WarmupPrize = v.InferOutput<typeof warmupPrize>;
export const warmupPrize = v.object({
  total_minor: minorUnits,
  currency: v.string(),
  places_minor: listOrEmpty(minorUnits),
  split_percent: percentList,
});
