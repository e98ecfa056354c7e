import { seedFrom } from '@/games/seeded/generator';
import type { Cell } from '@/games/seeded/squareBoard';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { BOARD, candyAt, type CandyTile, dealCandies, gridOf, largestGroup, NUM_COLORS } from './board';
import { type Generator, randFrom } from './draws';
import { activeColorsForLevel, type CandyOrder, movesForOrders, ordersForLevel } from './levels';

export const ENGINE_VERSION = 4;
/** The fewest candies in a link. */
export const MIN_LINK = 2;

/** How many recolourings are tried before a move is forced into the board. */
const REROLLS = 40;

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type CandyLinkState = {
  readonly tiles: readonly CandyTile[];
  /** Includes the points of the current level, part of which a failure takes away. */
  readonly score: number;
  readonly best: number;
  /** Moves left in the level. */
  readonly moves: number;
  readonly level: number;
  readonly orders: readonly CandyOrder[];
  /** True in a clearing frame, in which no action is possible. */
  readonly busy: boolean;
  readonly rng: number;
  /** The score at the start of the level. It is banked: a failure can't take it. */
  readonly levelStartScore: number;
};

export function createInitialState(best = 0, seed?: number | null, moves?: number | null): CandyLinkState {
  const generator = { s: seedFrom(seed) || 1 };
  const tiles = dealCandies(generator, activeColorsForLevel(0));
  const orders = ordersForLevel(0, generator);
  const state: CandyLinkState = {
    tiles,
    score: 0,
    best,
    moves: moves ?? movesForOrders(orders),
    level: 0,
    orders,
    busy: false,
    rng: generator.s,
    levelStartScore: 0,
  };
  return state.moves > 0 && !hasAnyMove(state) ? rerollUntilPlayable(state) : state;
}

export function canResume(snapshot: unknown): snapshot is CandyLinkState {
  const { tiles, rng, moves, level, orders } = fieldsOf<CandyLinkState>(snapshot);
  return (
    Array.isArray(tiles) &&
    tiles.length === BOARD.cells.length &&
    areNumbers(rng, moves, level) &&
    Array.isArray(orders) &&
    orders.length > 0 &&
    orders.every(
      (order: CandyOrder | null) => order && isColor(order.color) && order.target > 0 && order.cleared >= 0,
    ) &&
    tiles.every((tile: CandyTile | null) => tile && typeof tile.row === 'number' && isColor(tile.color))
  );
}

function isColor(value: unknown): boolean {
  return typeof value === 'number' && value >= 1 && value <= NUM_COLORS;
}

export function colorAt(state: CandyLinkState, cell: Cell): number | null {
  return candyAt(gridOf(state.tiles), cell)?.color ?? null;
}

export function __maxComponent(state: CandyLinkState): number {
  return largestGroup(gridOf(state.tiles));
}

export function hasAnyMove(state: CandyLinkState): boolean {
  return __maxComponent(state) >= MIN_LINK;
}

/** True when the state accepts no action. */
export function isClosed({ busy, moves }: CandyLinkState): boolean {
  return busy || moves <= 0;
}

/** Recolours the candies at least once, and again until a link is possible. */
export function rerollUntilPlayable(state: CandyLinkState): CandyLinkState {
  const colors = activeColorsForLevel(state.level);
  const generator: Generator = { s: state.rng };
  for (let tries = 0; tries < REROLLS; tries += 1) {
    const tiles = state.tiles.map((tile) => ({
      ...tile,
      color: randFrom(generator, colors),
      spawned: true,
      clearing: false,
    }));
    const rerolled = { ...state, tiles, busy: false, rng: generator.s };
    if (hasAnyMove(rerolled)) return rerolled;
  }
  const color = randFrom(generator, colors);
  const tiles = state.tiles.map((tile) => ({
    ...tile,
    ...(tile.row === 0 && tile.col <= 1 && { color, spawned: true }),
    clearing: false,
  }));
  return { ...state, tiles, busy: false, rng: generator.s };
}
