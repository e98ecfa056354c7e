import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import { ordinal } from '@/core/text/ordinal';

import { formatPercent, percentFigure } from './feeTexts';
import type { LadderBand, PayAllRow, PrizeExample, PrizePlace, PrizeRules, WarmupPrize } from './prizeTypes';

export type PrizeRow = { readonly label: string; readonly amounts: string };

const LADDER_SCHEDULE = 'ladder_v2';

const LADDER_DEFAULTS = { winnerPercent: 70, twoPlayerShare: 90 } as const;

/** Whether the number of paid places follows the number of players who scored. */
export function isLadder(rules: PrizeRules | null | undefined): boolean {
  return rules?.schedule === LADDER_SCHEDULE;
}

export function ladderBandLabel({ from, up_to }: LadderBand): string {
  if (up_to === null) return `${from} or more players`;
  if (from !== up_to) return `${from}–${up_to} players`;
  return counted(from, 'player');
}

export function ladderPlacesText({ places }: Pick<LadderBand, 'places'>): string {
  return places <= 1 ? 'winner takes all' : `top ${places} paid`;
}

/** "60 / 25 / 15". */
export function ladderPercents({ percents }: Pick<LadderBand, 'percents'>): string {
  return percents.map(percentFigure).join(' / ');
}

/** "3–4 players top 2 · 5–9 top 3 · 10+ top 5". */
export function ladderSummary(ladder: readonly LadderBand[] | null | undefined): string | null {
  const items = (ladder ?? [])
    .filter(({ from }) => from >= 3)
    .map((band, index) => `${bandRange(band)}${index === 0 ? ' players' : ''} top ${band.places}`);
  return items.join(' · ') || null;
}

/** "2 players 80 / 20 · 3 players 60 / 25 / 15". */
export function payAllSummary(rows: readonly PayAllRow[] | null | undefined): string | null {
  const items = (rows ?? [])
    .filter(({ players }) => players >= 2 && players <= 4)
    .map((row) => `${row.players} players ${ladderPercents(row)}`);
  return items.join(' · ') || null;
}

/** "winner 60% · runner-up 25% · 3rd 10% · 4th 5%". */
export function placesText(places: readonly PrizePlace[]): string {
  return places.map(({ rank, percent }) => `${placeWord(rank)} ${formatPercent(percent)}`).join(' · ');
}

export function topPlacesText(places: readonly PrizePlace[]): string {
  return placesText(places.slice(0, 3)) + (places.length > 3 ? ' …' : '');
}

/** "₦630 · ₦270". */
export function placeAmounts(places: readonly PrizePlace[], currency: string): string {
  return places.map(({ amount }) => formatMoneyMinor(amount, currency)).join(' · ');
}

function ladderPercentLine(rules: PrizeRules): string {
  const winner = rules.winner_percent || LADDER_DEFAULTS.winnerPercent;
  const share = rules.two_player_share ?? 0;
  const ofTwo = share > 0 ? share : LADDER_DEFAULTS.twoPlayerShare;
  return `2 players ${formatPercent(ofTwo)} / ${formatPercent(100 - ofTwo)} · 3 or more: 1st ${formatPercent(winner)}, the next places share ${formatPercent(100 - winner)}`;
}

/** A board's split in one line. `players` is 0 when the caller doesn't know how many are in. */
export function boardSplitLine(rules: PrizeRules | null | undefined, players: number): string | null {
  if (!rules) return null;
  if (rules.winner_takes_all) return 'Winner takes it all';
  if (isLadder(rules)) return ladderPercentLine(rules);
  const first = `1st gets ${formatPercent(rules.winner_percent)}`;
  const paid = rules.paid_places ?? 0;
  const line = paid > 1 ? `Top ${paid} paid · ${first}` : `${first} · everyone who scores is paid`;
  const share = rules.two_player_share ?? 0;
  if (players !== 2 || share <= 0 || share >= 100) return line;
  const fromThree = line.charAt(0).toLowerCase() + line.slice(1);
  return `${percentFigure(share)} : ${percentFigure(100 - share)} with 2 players · from 3: ${fromThree}`;
}

/** "2 players ₦810 · ₦90  |  5+ ₦1,575 · ₦675". */
export function compactSplitLine(
  examples: readonly PrizeExample[] | null | undefined,
  currency: string,
): string | null {
  const rising = risingExamples(examples ?? []);
  const most = rising.at(-1)?.players;
  const items = rising.map(({ players, places }) => {
    const count = players === most && players >= 5 ? `${players}+` : players;
    return `${players === 2 ? '2 players' : count} ${placeAmounts(places, currency)}`;
  });
  return items.join('  |  ') || null;
}

/** The examples that pay somebody among 2 or more players, fewest players first. */
export function risingExamples(examples: readonly PrizeExample[]): PrizeExample[] {
  return examples
    .filter(({ players, places }) => players >= 2 && places.length > 0)
    .sort((a, b) => a.players - b.players);
}

export function warmupPrizeOf(
  record: { readonly warmup_prize?: WarmupPrize | null } | null | undefined,
): WarmupPrize | null {
  const prize = record?.warmup_prize;
  return prize && prize.total_minor > 0 && prize.places_minor.length > 0 ? prize : null;
}

export function warmupPrizeLines({ total_minor, currency, places_minor, split_percent }: WarmupPrize) {
  const rows: PrizeRow[] = places_minor.map((amount, index) => ({
    label: ordinal(index + 1),
    amounts: `${split_percent[index] ?? 0}% · ${formatMoneyMinor(amount, currency)}`,
  }));
  return {
    total: formatMoneyMinor(total_minor, currency),
    split: `Top ${places_minor.length}: ${split_percent.map((percent) => `${percent}%`).join(' / ')}`,
    rows,
  };
}

function bandRange({ from, up_to }: LadderBand): string {
  if (up_to === null) return `${from}+`;
  return from === up_to ? `${from}` : `${from}–${up_to}`;
}

function placeWord(rank: number): string {
  return ['winner', 'runner-up'][rank - 1] ?? ordinal(rank);
}
