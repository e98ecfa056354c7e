import type { AreaSize } from '@/games/BoardArea';
import { type CellGrid, fitCellGrid } from '@/games/cellGrid';

import { COLS, ROWS } from './engine';

const PLAN = { rows: ROWS, cols: COLS, gap: 3, padding: 4, smallestCell: 20 };

/** Fits the board into the free area, minus its tray and the margins around it. */
export function candyGrid({ width, height }: AreaSize): CellGrid {
  return fitCellGrid(PLAN, Math.min(width - 36, 452), Math.max(180, height - 30));
}
