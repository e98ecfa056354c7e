import { formatMoneyMinor } from '../../../src/core/money/formatMoney';
import { MINUTE_MS } from '../../../src/core/time/durations';
import { Refusal } from '../../http/refusal';
import { MONETIZATION } from '../../seed/platform';

/** A country's games: priced in its currency. */
export type Corridor = (typeof CORRIDORS)[number];
export const CORRIDORS = MONETIZATION.payments.deposit_currencies;

export type Tier = keyof typeof MONETIZATION.rake;

/** A leaderboard that runs once a day, at the hours that the programme gives it. */
export type DailyFormat = 'daily_pot' | 'lunch_pot' | 'game_night' | 'free_daily' | 'warmup';

/** A tournament as the service keeps it. Amounts are minor units of `currency`. */
export type Offer = {
  readonly id: string;
  readonly name: string;
  readonly description: string;
  /** "quick" is matchmade or hosted; "sprint" is a leaderboard whose first entry opens a short window. */
  readonly format: 'quick' | 'host_only' | 'sprint' | DailyFormat;
  readonly tier: Tier;
  /** USD makes it global: paid from a local wallet at the rate of `ratePpm`. */
  readonly currency: Corridor | 'USD';
  readonly entry: number;
  /** What the house pays in a free game, as bonus. */
  readonly housePrize: number;
  /** Picks one of its tier's further covers, so that neighbours in the list differ. */
  readonly coverNumber?: number;
};

export const TERMS = {
  seats: 6,
  maxHostedSeats: 10,
  minimumPlayers: 2,
  groupAttempts: 2,
  boardAttempts: 3,
  fillMs: 10 * MINUTE_MS,
  /** Short enough that a newcomer sees the result within ten minutes. */
  quickPlayMs: 9 * MINUTE_MS,
  hostedPlayMs: 30 * MINUTE_MS,
} as const;

/** Entry prices in units: ₦100, or GH₵1. */
const PAID_TIERS = [
  { tier: 'BRONZE', quick: [1, 2, 5], hostOnly: [] },
  { tier: 'SILVER', quick: [10], hostOnly: [20] },
  { tier: 'GOLD', quick: [], hostOnly: [50] },
  { tier: 'PLATINUM', quick: [], hostOnly: [100] },
] as const;
const UNIT = { NGN: 10_000, GHS: 100 } as const;

/** What one US cent is worth in each currency's minor units. */
const PER_CENT = { USD: 1, NGN: 1500, GHS: 12 } as const;

/** Prices and prizes in units, as in `PAID_TIERS`. */
const BOARDS = [
  ['daily_pot', 'Daily Pot', 'One board all day. The top places share the pot at 10 pm.', 5, 0],
  ['lunch_pot', 'Lunch Pot', 'A small pot for the lunch break, from 1 to 3 pm.', 2, 0],
  ['game_night', 'Game Night', "Tonight's game on one board, from 8 to 10 pm, at a lower fee.", 5, 0],
  ['free_daily', 'Free Daily', "No entry to pay. The day's best score takes the prize.", 0, 5],
  ['warmup', 'Free Warm-up', 'Get your eye in for Game Night, from 6 to 8 pm.', 0, 10],
  ['sprint', 'Free Sprint', 'Nine minutes, no entry to pay. The best score takes the prize.', 0, 1],
] as const;

const GLOBAL = { tier: 'SILVER', currency: 'USD', entry: 100, housePrize: 0 } as const;

export const OFFERS: readonly Offer[] = [
  ...CORRIDORS.flatMap((currency) => [...groupOffers(currency), ...boardOffers(currency)]),
  {
    ...GLOBAL,
    id: 'quick-usd-100',
    name: 'Global Quick',
    description: 'Play against every country. Paid from your own wallet.',
    format: 'quick',
    coverNumber: 2,
  },
  {
    ...GLOBAL,
    id: 'daily-pot-usd',
    name: 'Global Pot',
    description: 'One pot for every country, open round the clock.',
    format: 'daily_pot',
  },
];

export function offerById(id: string): Offer {
  const offer = OFFERS.find((one) => one.id === id);
  if (!offer) throw new Refusal(404, 'This tournament was not found.');
  return offer;
}

/** The one leaderboard of a format in a currency. */
export function boardOffer(format: DailyFormat | 'sprint', currency: Offer['currency']): Offer {
  return offerById(boardId(format, currency));
}

export function quickOffers(currency: Offer['currency']): Offer[] {
  return OFFERS.filter((offer) => offer.format === 'quick' && offer.currency === currency);
}

export function isBoard(offer: Offer): boolean {
  return offer.format !== 'quick' && offer.format !== 'host_only';
}

export function attemptsOf(offer: Offer): number {
  return isBoard(offer) ? TERMS.boardAttempts : TERMS.groupAttempts;
}

/** How long a group plays once it has started. A daily board ends with its window instead. */
export function playMsOf(offer: Offer): number {
  return offer.format === 'host_only' ? TERMS.hostedPlayMs : TERMS.quickPlayMs;
}

export function feePercentOf(tier: Tier): number {
  return MONETIZATION.rake[tier].percentage_bps / 100;
}

/** In the form that the app's `entryPaymentSplit` reads. */
export function bonusTerms(tier: Tier) {
  return { allow_bonus_entry: tier === 'BRONZE' ? 'Yes' : 'No', max_bonus_entry_pct: 50 };
}

export function ratePpm(from: Offer['currency'], to: Corridor): number {
  return Math.round((PER_CENT[to] * 1_000_000) / PER_CENT[from]);
}

function groupOffers(currency: Corridor): Offer[] {
  return PAID_TIERS.flatMap(({ tier, quick, hostOnly }) =>
    [...quick, ...hostOnly].map((units, index): Offer => {
      const entry = units * UNIT[currency];
      const isQuick = index < quick.length;
      return {
        id: `${isQuick ? 'quick' : 'hosted'}-${currency.toLowerCase()}-${entry}`,
        name: `${isQuick ? 'Quick' : 'Hosted'} ${formatMoneyMinor(entry, currency)}`,
        description: isQuick ? 'Starts as soon as a second player joins.' : 'Host it and invite your friends.',
        format: isQuick ? 'quick' : 'host_only',
        tier,
        currency,
        entry,
        housePrize: 0,
        ...(index > 0 && { coverNumber: index + 1 }),
      };
    }),
  );
}

function boardOffers(currency: Corridor): Offer[] {
  return BOARDS.map(([format, name, description, entryUnits, prizeUnits]) => ({
    id: boardId(format, currency),
    name,
    description,
    format,
    tier: entryUnits === 0 ? 'FREE' : 'BRONZE',
    currency,
    entry: entryUnits * UNIT[currency],
    housePrize: prizeUnits * UNIT[currency],
  }));
}

function boardId(format: Offer['format'], currency: Offer['currency']): string {
  return `${format.replace('_', '-')}-${currency.toLowerCase()}`;
}
