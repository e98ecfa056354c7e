import type { AreaSize } from '@/games/BoardArea';
import { type CellGrid, fitCellGrid } from '@/games/cellGrid';

import { COLS, ROWS } from './engine';

const PLAN = { rows: ROWS, cols: COLS, gap: 4, padding: 6, smallestCell: 28 };

/** Fits the tray into the free area, minus its margins. */
export function gemGrid({ width, height }: AreaSize): CellGrid {
  return fitCellGrid(PLAN, Math.min(width - 16, 480), Math.max(220, height - 22));
}
