import * as v from 'valibot';

import { listOf, listOrEmpty, minorUnits, optionalMinorUnits } from '@/core/api/schemas';
import { feeTier, ladderBand, payAllRow, prizePlace } from '@/tournaments/prizeTypes';

/** What a sample entry pays out when `players` players scored. */
export type PrizeGuideRow = v.InferOutput<typeof prizeGuideRow>;
const prizeGuideRow = v.object({
  players: v.number(),
  gross_pool: minorUnits,
  fee_total: minorUnits,
  net_pool: minorUnits,
  places: listOrEmpty(prizePlace),
  /** The last paid place's amount as a multiple of the entry. */
  last_place_multiple: v.number(),
});

export type PrizeGuideExample = v.InferOutput<typeof prizeGuideExample>;
const prizeGuideExample = v.object({
  tier: v.string(),
  entry: minorUnits,
  fee_percent: v.number(),
  rows: listOrEmpty(prizeGuideRow),
});

/** The published fees and prize shares of one currency. */
export type PrizeGuide = v.InferOutput<typeof prizeGuide>;
export const prizeGuide = v.object({
  currency: v.string(),
  tiers: listOrEmpty(feeTier),
  /** The prize of the free daily game. */
  free_prize: optionalMinorUnits,
  /** First place's share of the pool when three or more players scored. */
  winner_percent: v.number(),
  ladder: listOrEmpty(ladderBand),
  pay_all_rows: v.nullish(listOf(payAllRow)),
  /** The numbers of players that the worked example offers. */
  fields: listOrEmpty(v.number()),
  examples: listOrEmpty(prizeGuideExample),
  levels: v.nullish(v.object({ rookie_max_games: v.number(), starter_entries: listOrEmpty(minorUnits) })),
});
