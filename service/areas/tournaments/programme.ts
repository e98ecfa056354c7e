import { HOUR_MS } from '../../../src/core/time/durations';
import { lagosMidnight, lagosWeekday } from '../../../src/core/time/lagosTime';
import { gameBySlug, type Game, type GameSlug } from './games';
import { feePercentOf, type DailyFormat, type Offer } from './offers';

/** When a daily board takes entries, and its game. */
export type Window = { readonly game: Game; readonly opensAt: number; readonly closesAt: number };

type Day = readonly [pot: GameSlug, free: GameSlug, night: GameSlug, ...more: GameSlug[]];

const SUNDAY: Day = ['sudoku', 'water-sort', 'duvo-vadod'];
const WEEK: readonly Day[] = [
  SUNDAY,
  ['2048', 'vavadi-rozi', 'marble'],
  ['vidur-uzazo', 'duvav-edor', 'rivu-zizi'],
  ['vuriv-izure', 'sudoku', 'zirazud-uzuder'],
  ['water-sort', '2048', 'zevova-duvi'],
  ['duvo-vadod', 'marble', 'vidur-uzazo'],
  ['duvav-edor', '2048', 'rivu-zizi', 'vuriv-izure'],
];

/** Hours of the Lagos day, and which of the day's games is played. */
const DAILY = {
  daily_pot: { opens: 0, closes: 22, game: 0 },
  free_daily: { opens: 0, closes: 22, game: 1 },
  lunch_pot: { opens: 13, closes: 15, game: 1 },
  warmup: { opens: 18, closes: 20, game: 2 },
  game_night: { opens: 20, closes: 22, game: 2 },
} as const;

/** Game Night takes the fee of the next tier up, which is lower. */
const NIGHT_FEE_TIER = {
  FREE: 'FREE',
  BRONZE: 'SILVER',
  SILVER: 'GOLD',
  GOLD: 'PLATINUM',
  PLATINUM: 'PLATINUM',
} as const;

/** The quick games of the Lagos day that `time` lies in. */
export function gamesOn(time: number): Game[] {
  return dayOf(time).map(gameBySlug);
}

/** A daily board's window on the Lagos day of `time`, whether it is open then or not. */
export function dailyWindow(format: DailyFormat, currency: Offer['currency'], time: number): Window {
  const { opens, closes, game } = DAILY[format];
  const midnight = lagosMidnight(time);
  return {
    game: gameBySlug(dayOf(time)[game]),
    opensAt: midnight + opens * HOUR_MS,
    // The global pot serves every time zone, so it runs until midnight.
    closesAt: midnight + (currency === 'USD' ? 24 : closes) * HOUR_MS,
  };
}

/** An offer's entry window on the day of `time`; null when it is not a daily board. */
export function windowOf({ format, currency }: Offer, time: number): Window | null {
  return format === 'quick' || format === 'host_only' || format === 'sprint'
    ? null
    : dailyWindow(format, currency, time);
}

export function isOpen(window: Window, time: number): boolean {
  return window.opensAt <= time && time < window.closesAt;
}

/** Game Night's game and fee while they apply to this offer, else null. */
export function nightTerms(offer: Offer, time: number): { readonly game: Game; readonly feePercent: number } | null {
  const night = dailyWindow('game_night', 'NGN', time);
  const takesPart = ['quick', 'host_only', 'game_night'].includes(offer.format) && offer.currency !== 'USD';
  const feePercent = feePercentOf(NIGHT_FEE_TIER[offer.tier]);
  return takesPart && isOpen(night, time) && feePercent < feePercentOf(offer.tier)
    ? { game: night.game, feePercent }
    : null;
}

/** The fee of a group of this game that opens at `time`. */
export function feeAt(offer: Offer, game: Game, time: number): number {
  const night = nightTerms(offer, time);
  return night?.game === game ? night.feePercent : feePercentOf(offer.tier);
}

function dayOf(time: number): Day {
  return WEEK[lagosWeekday(time)] ?? SUNDAY;
}
