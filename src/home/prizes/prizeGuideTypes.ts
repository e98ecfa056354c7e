import * as v from 'valibot';

import { finiteNumber, listOf, listOrEmpty, minorUnits, numberOrZero, orNull, rowsOrEmpty } from '@/core/api/schemas';
import { feeTier, ladderBand, payAllRow, prizePlace } from '@/tournaments/prizeTypes';

/** What a sample entry pays out when `players` players scored. */
export type PrizeGuideRow = v.InferOutput<typeof prizeGuideRow>;
const prizeGuideRow = v.object({
  players: finiteNumber,
  gross_pool: minorUnits,
  fee_total: minorUnits,
  net_pool: minorUnits,
  places: listOrEmpty(prizePlace),
  /** The last paid place's amount as a multiple of the entry. */
  last_place_multiple: finiteNumber,
});

export type PrizeGuideExample = v.InferOutput<typeof prizeGuideExample>;
const prizeGuideExample = v.object({
  tier: v.string(),
  entry: minorUnits,
  fee_percent: numberOrZero,
  rows: rowsOrEmpty(prizeGuideRow),
});

/** The published fees and prize shares of one currency. */
export type PrizeGuide = v.InferOutput<typeof prizeGuide>;
export const prizeGuide = v.object({
  currency: v.string(),
  tiers: rowsOrEmpty(feeTier),
  /** The prize of the free daily game. */
  free_prize: orNull(minorUnits),
  /** First place's share of the pool when three or more players scored. */
  winner_percent: numberOrZero,
  ladder: rowsOrEmpty(ladderBand),
  pay_all_rows: orNull(listOf(payAllRow)),
  /** The numbers of players that the worked example offers. */
  fields: rowsOrEmpty(finiteNumber),
  examples: rowsOrEmpty(prizeGuideExample),
  levels: orNull(v.object({ rookie_max_games: finiteNumber, starter_entries: rowsOrEmpty(minorUnits) })),
});
