import { pieceIds } from '@/games/seeded/pieceIds';
import { type Cell, squareBoard } from '@/games/seeded/squareBoard';

import { type Generator, randFrom } from './draws';

export const ROWS = 7;
export const COLS = 7;
/** Colours are numbered from 1. */
export const NUM_COLORS = 6;

export const BOARD = squareBoard(ROWS);

export type CandyTile = {
  readonly id: string;
  readonly color: number;
  readonly row: number;
  readonly col: number;
  /** True for a candy that was just dealt and should drop into place. */
  readonly spawned?: boolean;
  /** True while the candy is being removed, in a clearing frame. */
  readonly clearing?: boolean;
};

/** The candies by cell number. Cells are empty only between a removal and its refill. */
export type Grid = readonly (CandyTile | null)[];

export const candyIds = pieceIds('l');

/** Indexes the candies by cell, leaving out those that are being removed. */
export function gridOf(tiles: readonly CandyTile[]): Grid {
  const grid: (CandyTile | null)[] = BOARD.cells.map(() => null);
  for (const tile of tiles) {
    const cell = BOARD.numberOf(tile);
    if (cell >= 0 && !tile.clearing) grid[cell] = tile;
  }
  return grid;
}

export function candyAt(grid: Grid, cell: Cell): CandyTile | null {
  return grid[BOARD.numberOf(cell)] ?? null;
}

export function cellsOfColor(grid: Grid, color: number): number[] {
  return grid.flatMap((tile, cell) => (tile?.color === color ? [cell] : []));
}

/** The size of the largest group of touching candies of one colour. */
export function largestGroup(grid: Grid): number {
  const seen = new Set<number>();
  let largest = 0;
  grid.forEach((tile, first) => {
    if (!tile || seen.has(first)) return;
    const group = new Set([first]);
    for (const cell of group) {
      seen.add(cell);
      for (const next of BOARD.beside[cell] ?? []) if (grid[next]?.color === tile.color) group.add(next);
    }
    largest = Math.max(largest, group.size);
  });
  return largest;
}

export function dealCandies(generator: Generator, colors: readonly number[]): CandyTile[] {
  return BOARD.cells.map(({ row, col }) => ({ id: candyIds.take(), color: randFrom(generator, colors), row, col }));
}

export function freshBoard(generator: Generator, colors: readonly number[]): CandyTile[] {
  return dealCandies(generator, colors).map((tile) => ({ ...tile, spawned: true }));
}
