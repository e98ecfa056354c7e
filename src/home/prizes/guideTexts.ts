/*
 * Chooses which worked example the prize guide shows and words the sentences that depend on its
 * figures. These are pure functions: the guide goes in, and strings or a chosen row come out.
 * Money stays in minor units until it is formatted, and the fee and pool totals are taken from the
 * record as they stand.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { FEE_WHY, formatPercent, TIER_LABEL } from '@/tournaments/feeTexts';
import type { FeeTier } from '@/tournaments/prizeTypes';

import type { PrizeGuide, PrizeGuideExample, PrizeGuideRow } from './prizeGuideTypes';

/** What the player has picked in "Try an example"; null until they have. */
export type ExampleChoice = { readonly key: string | null; readonly players: number | null };

/**
 * Shown before the player picks, where the guide offers them.
 */
const PREFERRED = { tier: 'SILVER', players: 10 } as const;

/**
 * Identifies an entry by tier and amount, such as "BRONZE:500". Chips store this key in the choice
 * and `shownExample` looks it up again, so both must use this function.
 */
export function exampleKey({ tier, entry }: PrizeGuideExample): string {
  return `${tier}:${entry}`;
}

/**
 * The entry falls back from the picked key to the first SILVER example, then to the first of all.
 * A key that matches nothing is thus treated as no pick; with no examples the result holds two
 * undefined values.
 */
export function shownExample({ examples, fields }: PrizeGuide, choice: ExampleChoice) {
  const example =
    examples.find((one) => exampleKey(one) === choice.key) ??
    examples.find(({ tier }) => tier === PREFERRED.tier) ??
    examples.at(0);
  // Without a pick this is 10 if the guide offers it, otherwise the first number offered.
  const players = choice.players ?? (fields.includes(PREFERRED.players) ? PREFERRED.players : fields.at(0));
  // An entry may lack a row for that number: with 50 picked and one row for 3 players, the row for
  // 3 is used. Callers must therefore show `row.players`, not the picked number.
  return { example, row: example?.rows.find((row) => row.players === players) ?? example?.rows.at(0) };
}

/**
 * For 10 players at an entry of 1000 in NGN with a 10% fee: "10 players at ₦10: ₦100 in − 10% fee
 * ₦10 = ₦90 prize pool".
 */
export function summaryLine(example: PrizeGuideExample, row: PrizeGuideRow, currency: string): string {
  const money = (amount: number) => formatMoneyMinor(amount, currency);
  const fee = `${formatPercent(example.fee_percent)} fee ${money(row.fee_total)}`;
  return `${row.players} players at ${money(example.entry)}: ${money(row.gross_pool)} in − ${fee} = ${money(row.net_pool)} prize pool`;
}

/**
 * A tier without a label shows its own code, and one without a reason leaves that part empty.
 */
export function feeReason({ tier }: FeeTier): string {
  return `${TIER_LABEL[tier] ?? tier}. ${FEE_WHY[tier] ?? ''}`;
}

export function freeGamesReason({ free_prize, currency }: PrizeGuide): string {
  // A prize of null or 0 leaves out the sentence about the daily prize.
  if (!free_prize) return FEE_WHY.FREE;
  return `${FEE_WHY.FREE} The free daily prize is ${formatMoneyMinor(free_prize, currency)} when 2 or more play.`;
}

export function wideBandNote({ ladder }: PrizeGuide): string | null {
  // The first band with at least 4 places speaks for the wider ones too, so the note suits ladders
  // whose wide bands split alike.
  const band = ladder.find(({ places }) => places >= 4);
  if (!band) return null;
  // First place is skipped, as the section's intro already states it. Shares of 70, 15, 10.1 and
  // 4.9 give 15% for second and 10.1 + 4.9 = 15% for the rest.
  const [, second, ...lower] = band.percents;
  const rest = lower.reduce((sum, percent) => sum + percent, 0);
  return `With 4 or more places, 2nd takes ${formatPercent(second)} and the places below share the other ${formatPercent(rest)}, higher places getting more.`;
}

export function paidPlayersNote({ players, places }: PrizeGuideRow): string {
  // Counts the listed places, not the highest rank.
  const paid = places.length;
  return players > paid
    ? `${paid} of ${players} players are paid; the other ${players - paid} receive no prize.`
    : `All ${players} players are paid.`;
}

/** "1.5×", or "0.8× (less)". */
export function multipleText(multiple: number): string {
  // Rounds to two decimals, and `Number` then strips trailing zeros: 1.50 becomes "1.5×". "(less)"
  // is judged on the unrounded value.
  return `${Number(multiple.toFixed(2))}×${multiple < 1 ? ' (less)' : ''}`;
}

export function levelLines({ levels, currency }: PrizeGuide): string[] {
  // Both a missing record and an empty list of starter entries give no lines, which hides the
  // section.
  if (!levels || levels.starter_entries.length === 0) return [];
  // Entries of 500 and 1000 in NGN read "₦5 and ₦10".
  const starters = levels.starter_entries.map((entry) => formatMoneyMinor(entry, currency)).join(' and ');
  return [
    `Rookie: you have finished fewer than ${levels.rookie_max_games} games of it.`,
    'Pro: your results have lifted your rating into the top band.',
    'Regular: everyone else. Levels change only when a game is settled.',
    `The ${starters} starter games are for Rookies and Regulars. Every other game is open to everyone: daily pots, Global, games a friend hosts and every other entry.`,
    'Linked accounts count as one player, at the highest level among them.',
  ];
}

export function goodToKnowLines({ currency }: PrizeGuide): string[] {
  // Two currencies are known here; anything other than GHS is worded as naira.
  const [own, other] = currency === 'GHS' ? ['cedi', 'naira'] : ['naira', 'cedi'];
  return [
    'A player with no score is never paid.',
    'Players with exactly the same best score share the prize for the places they tie for, equally. Two players tied for first, for example, share the first- and second-place prizes.',
    'If fewer than 2 people join a daily pot, or nobody scores, every entry comes back in full, automatically. A group that never fills is cancelled and refunded.',
    'If a game is cancelled, cash entries return to your wallet. An entry paid with a gift comes back as a gift ticket, not cash, and can be used on another game before it expires.',
    'The split a game shows when you join is the split it pays. A game already open when we change the rules keeps the rules its players were shown.',
    `Amounts on this page are for ${own} games. Use the tabs at the top to see ${other} games.`,
  ];
}
