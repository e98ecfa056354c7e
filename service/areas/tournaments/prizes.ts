import type { LadderBand, PrizeExample, PrizePlace, PrizeRules } from '../../../src/tournaments/prizeTypes';
import { isBoard, type Offer } from './offers';

/** What a pool is made of: a group's terms, or those that a group would get now. */
export type PoolTerms = { readonly offer: Offer; readonly feePercent: number };

export const WINNER_PERCENT = 70;
const TWO_PLAYER_SHARE = 90;
const WARMUP_PERCENTS = [50, 30, 20];

/** The paid places by the number of players who scored. */
export const LADDER: readonly LadderBand[] = [
  { from: 1, up_to: 1, percents: [100] },
  { from: 2, up_to: 2, percents: [TWO_PLAYER_SHARE, 100 - TWO_PLAYER_SHARE] },
  { from: 3, up_to: 4, percents: [WINNER_PERCENT, 30] },
  { from: 5, up_to: 9, percents: [WINNER_PERCENT, 20, 10] },
  { from: 10, up_to: null, percents: [WINNER_PERCENT, 15, 7, 5, 3] },
].map((band) => ({ ...band, places: band.percents.length }));

/** The pool after the fee; in a free game, the house's prize. */
export function netPool({ offer, feePercent }: PoolTerms, entries: number): number {
  return offer.housePrize + entries * (offer.entry - Math.floor((offer.entry * feePercent) / 100));
}

/** Splits the pool to the last minor unit: what rounding leaves over goes to 1st place. */
export function paidPlaces(terms: PoolTerms, entries: number, scorers: number): PrizePlace[] {
  const pool = netPool(terms, entries);
  const percents = percentsFor(terms.offer, scorers);
  const shareOf = (percent: number) => Math.floor((pool * percent) / 100);
  const leftOver = shareOf(sum(percents)) - sum(percents.map(shareOf));
  return percents.map((percent, index) => ({
    rank: index + 1,
    percent,
    amount: shareOf(percent) + (index === 0 ? leftOver : 0),
  }));
}

/**
 * The rank and the prize of each score; `scores` come best first. Equal scores share the places that they tie for,
 * and the first of them get the minor units that don't divide.
 */
export function sharePlaces(places: readonly PrizePlace[], scores: readonly number[]) {
  return scores.map((score, position) => {
    const first = scores.indexOf(score);
    const tied = scores.lastIndexOf(score) - first + 1;
    const total = sum(places.slice(first, first + tied).map((place) => place.amount));
    return { rank: first + 1, amount: Math.floor(total / tied) + (position - first < total % tied ? 1 : 0) };
  });
}

export function prizeRules(terms: PoolTerms): PrizeRules {
  const { offer } = terms;
  const common = { fee_percent: terms.feePercent, is_leaderboard: isBoard(offer), tier: offer.tier };
  if (offer.format === 'warmup')
    return { ...common, paid_places: WARMUP_PERCENTS.length, winner_percent: WARMUP_PERCENTS[0] };
  if (offer.entry === 0) return { ...common, winner_takes_all: true };
  return {
    ...common,
    per_entry_net: netPool(terms, 1),
    schedule: 'ladder_v2',
    ladder: LADDER,
    winner_percent: WINNER_PERCENT,
    two_player_share: TWO_PLAYER_SHARE,
  };
}

export function prizeExample(terms: PoolTerms, players: number): PrizeExample {
  return { players, net_pool: netPool(terms, players), places: paidPlaces(terms, players, players) };
}

function percentsFor(offer: Offer, scorers: number): readonly number[] {
  if (offer.entry === 0) return (offer.format === 'warmup' ? WARMUP_PERCENTS : [100]).slice(0, scorers);
  return LADDER.findLast((band) => band.from <= scorers)?.percents ?? [];
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
