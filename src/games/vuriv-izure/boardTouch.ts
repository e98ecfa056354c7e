import { cellAt, type CellGrid, isOnGrid, isSameCell } from '@/games/cellGrid';
import { areNeighbours, type Cell } from '@/games/seeded/squareBoard';

export type Point = { readonly x: number; readonly y: number };

/** What a finished touch asks for. A miss is a drag toward the outside of the board. */
export type BoardTouch =
  | { readonly kind: 'select'; readonly cell: Cell | null }
  | { readonly kind: 'swap'; readonly from: Cell; readonly to: Cell }
  | { readonly kind: 'miss' };

/** Less than this along both axes is a tap. */
const DRAG_PX = 14;

/** Null for a touch that began beside the cells. */
export function resolveTouch(grid: CellGrid, selected: Cell | null, down: Point, up: Point): BoardTouch | null {
  const cell = cellAt(grid, down.x, down.y);
  if (!cell) return null;
  const [dx, dy] = [up.x - down.x, up.y - down.y];
  if (Math.max(Math.abs(dx), Math.abs(dy)) < DRAG_PX) {
    if (selected && areNeighbours(selected, cell)) return { kind: 'swap', from: selected, to: cell };
    return { kind: 'select', cell: isSameCell(cell, selected) ? null : cell };
  }
  const to =
    Math.abs(dx) > Math.abs(dy)
      ? { ...cell, col: cell.col + Math.sign(dx) }
      : { ...cell, row: cell.row + Math.sign(dy) };
  return isOnGrid(grid, to) ? { kind: 'swap', from: cell, to } : { kind: 'miss' };
}
