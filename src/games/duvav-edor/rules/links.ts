import { areNeighbours, type Cell } from '@/games/seeded/squareBoard';

import { BOARD, candyAt, cellsOfColor, gridOf } from './board';
import { finishClear, type LinkOutcome, refusal } from './clearing';
import { type CandyLinkState, isClosed, MIN_LINK } from './state';

/** Whether the path may grow by the cell, and whether it then closes a loop. */
export function canExtend(
  state: CandyLinkState,
  path: readonly Cell[],
  cell: Cell,
): { readonly ok: boolean; readonly loop: boolean } {
  const refused = { ok: false, loop: false };
  const grid = gridOf(state.tiles);
  const candy = candyAt(grid, cell);
  const [first] = path;
  const last = path.at(-1);
  if (!candy) return refused;
  if (!first || !last) return { ok: true, loop: false };
  if (candyAt(grid, first)?.color !== candy.color || !areNeighbours(last, cell)) return refused;
  const isCell = (other?: Cell) => other?.row === cell.row && other.col === cell.col;
  // Going back to the previous cell is an undo, not a loop.
  return isCell(path.at(-2)) ? refused : { ok: true, loop: path.some(isCell) };
}

/** Clears the cells of a released path; a loop clears all candies of its colour. */
export function linkResult(state: CandyLinkState, path: readonly Cell[], loop: boolean): LinkOutcome {
  const grid = gridOf(state.tiles);
  const cells = [...new Set(path.map(BOARD.numberOf))];
  const color = grid[cells[0] ?? -1]?.color;
  if (
    isClosed(state) ||
    cells.length < MIN_LINK ||
    color === undefined ||
    cells.some((cell) => grid[cell]?.color !== color) ||
    path.some((cell, i) => i > 0 && !areNeighbours(path[i - 1] ?? cell, cell))
  ) {
    return refusal(state);
  }
  return finishClear(state, grid, loop ? cellsOfColor(grid, color) : cells, Math.max(0, state.moves - 1), loop);
}
