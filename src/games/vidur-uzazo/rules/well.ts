import { pieceShape } from './pieces';

export const COLS = 14;
export const ROWS = 16;

/** Rows from the top; 0 is an empty cell, else the colour of the settled one. */
export type Well = readonly (readonly number[])[];

/** The falling piece: its box's top left corner, which may stick out of the well. */
export type ActivePiece = {
  readonly type: number;
  readonly rot: number;
  readonly row: number;
  readonly col: number;
};

export function emptyRow(): number[] {
  return Array.from({ length: COLS }, () => 0);
}

export function fits(grid: Well, type: number, rot: number, row: number, col: number): boolean {
  const shape = pieceShape(type, rot);
  for (const [dr, dc] of shape) if (grid[row + dr]?.[col + dc] !== 0) return false;
  return shape.length > 0;
}

export function rests(grid: Well, { type, rot, row, col }: ActivePiece): boolean {
  return !fits(grid, type, rot, row + 1, col);
}

/** How many rows the piece can fall. It stops above the first row in which it doesn't fit. */
export function fallDistance(grid: Well, { type, rot, row, col }: ActivePiece): number {
  let distance = 0;
  while (fits(grid, type, rot, row + distance + 1, col)) distance += 1;
  return distance;
}

/** Removes the full rows in place and returns their original indices. */
export function clearLines(grid: number[][]): number[] {
  const full = grid.flatMap((row, i) => (row.includes(0) ? [] : [i]));
  for (const i of full) {
    grid.splice(i, 1);
    grid.unshift(emptyRow());
  }
  return full;
}
