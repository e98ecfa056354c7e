import type { WalletCurrency } from '../../../src/core/money/currencies';
import { hash32 } from '../../../src/games/seeded/hash32';

export type GameFacts = {
  readonly slug: string;
  readonly name: string;
  /** What a good run of the seeded rivals brings. */
  readonly goodScore: number;
};

export const GAMES: readonly GameFacts[] = [
  { slug: '2048', name: '2048', goodScore: 6200 },
  { slug: 'vidur-uzazo', name: 'Vidur Uzazo', goodScore: 4800 },
  { slug: 'duvo-vadod', name: 'Duvo Vadod', goodScore: 900 },
  { slug: 'marble', name: 'Davido Ruziz', goodScore: 2400 },
  { slug: 'vavadi-rozi', name: 'Vavadi Rozi', goodScore: 3100 },
  { slug: 'zirazud-uzuder', name: 'Zirazud Uzuder', goodScore: 2700 },
  { slug: 'duvav-edor', name: 'Duvav Edor', goodScore: 5200 },
  { slug: 'sudoku', name: 'Sudoku', goodScore: 1900 },
  { slug: 'water-sort', name: 'Water Sort', goodScore: 2200 },
  { slug: 'vuriv-izure', name: 'Vez Ididez', goodScore: 3600 },
  { slug: 'rivu-zizi', name: 'Rivu Zizi', goodScore: 2900 },
  { slug: 'zevova-duvi', name: 'Ruzez Izaro', goodScore: 3000 },
];

/** The offer that every seeded group belongs to; amounts in minor units. */
export const TOURNAMENT = {
  _id: 'tournament-quick',
  name: 'Quick Bronze',
  tier: 'BRONZE',
  entry_price: 50_000,
  currency: 'NGN' satisfies WalletCurrency,
  mode: 'GROUP',
  scope: 'LOCAL',
  attempts_per_user: 3,
  group_users_limit: 10,
  minimum_floor_to_start: 2,
  win_price: 0,
} as const;

export const FEE_PERCENT = 10;
export const ATTEMPT_SECONDS = 300;
const WINDOW_MS = 60 * 60 * 1000;

/** A score that a seeded rival reaches at a set time, so that the ranking moves while a player watches. */
type RivalScore = { readonly playerId: string; readonly at: number; readonly score: number };

export type Winner = {
  readonly _id: string;
  readonly user_id: string;
  readonly username?: string;
  readonly rank: number;
  readonly amount: number;
  readonly currency: WalletCurrency;
};

export type Group = {
  readonly id: string;
  readonly game: GameFacts;
  /** Everybody plays the same board. */
  readonly boardSeed: number;
  readonly startsAt: number;
  readonly endsAt: number;
  readonly memberIds: readonly string[];
  readonly rivalScores: readonly RivalScore[];
  /** Null until the prizes are paid. */
  winners: readonly Winner[] | null;
};

/** Of the seeded players the first three are people's to play with; the others are rivals. */
const PEOPLE = 3;
const RIVAL_EVERY_MS = 40_000;

/** For each game one group that is open, a little under way, and the one before it. */
export function seedGroups(playerIds: readonly string[], now: number): Map<string, Group> {
  const groups = GAMES.flatMap((game) => [
    newGroup(game, `group-${game.slug}-earlier`, playerIds, now - 2 * WINDOW_MS),
    newGroup(game, `group-${game.slug}`, playerIds, now - 3 * 60_000),
  ]);
  return new Map(groups.map((group) => [group.id, group]));
}

export function newGroup(game: GameFacts, id: string, memberIds: readonly string[], startsAt: number): Group {
  const rivals = memberIds.slice(PEOPLE);
  const rivalScores = Array.from({ length: rivals.length * TOURNAMENT.attempts_per_user }, (_, turn): RivalScore => ({
    playerId: rivals[turn % rivals.length] ?? '',
    at: startsAt + (turn + 1) * RIVAL_EVERY_MS,
    score: Math.round((game.goodScore * (35 + (hash32(`${turn} ${id}`) % 65))) / 100),
  }));
  return {
    id,
    game,
    boardSeed: hash32(id),
    startsAt,
    endsAt: startsAt + WINDOW_MS,
    memberIds,
    rivalScores,
    winners: null,
  };
}
