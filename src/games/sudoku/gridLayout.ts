import type { AreaSize } from '@/games/BoardArea';

import { colOf, GRID, rowOf } from './engine';

/** From the board's edge to its cells, the border included. */
export const BOARD_INSET = 6;
const MAX_SIDE = 500;

export type GridLayout = ReturnType<typeof gridLayout>;

/** The board as large as the window's width allows, and no larger than the measured area. */
export function gridLayout(windowWidth: number, area?: AreaSize) {
  const room = area ? Math.min(area.width, area.height) : Infinity;
  const free = Math.min(Math.max(320, windowWidth || 360) - 12, MAX_SIDE, room);
  const cell = Math.max(16, Math.floor((free - 2 * BOARD_INSET) / GRID));
  return {
    cell,
    side: GRID * cell + 2 * BOARD_INSET,
    centreOf: (index: number) => ({
      x: BOARD_INSET + (colOf(index) + 0.5) * cell,
      y: BOARD_INSET + (rowOf(index) + 0.5) * cell,
    }),
  };
}

/** The style that puts a view on a cell of the grid. */
export function cellFrame(index: number, size: number) {
  return {
    position: 'absolute',
    left: colOf(index) * size,
    top: rowOf(index) * size,
    width: size,
    height: size,
  } as const;
}
