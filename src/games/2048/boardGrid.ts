import { BOARD_SIZE } from './engine';

/** The board's padding and the gap between its cells, in points. */
export const BOARD_INSET = 8;
export const BOARD_GAP = 7;
const MARGIN = 24;
const LARGEST = 520;

export type BoardGrid = ReturnType<typeof boardGrid>;

/** The board's geometry: as large as the window's width allows, and no larger than the measured free space. */
export function boardGrid(windowWidth: number, freeSide = Infinity) {
  const side = Math.min(Math.max(320, windowWidth || 360) - MARGIN, LARGEST, freeSide);
  const cell = cellSide(side, BOARD_GAP);
  const step = cell + BOARD_GAP;
  const centre = (line: number) => BOARD_INSET + line * step + cell / 2;
  const lineAt = (point: number) => Math.min(BOARD_SIZE - 1, Math.max(0, Math.floor((point - BOARD_INSET) / step)));
  return {
    side,
    cell,
    step,
    centreOf: (row: number, col: number) => ({ x: centre(col), y: centre(row) }),
    cellAt: (x: number, y: number) => ({ row: lineAt(y), col: lineAt(x) }),
  };
}

export function cellSide(boardSide: number, gap: number): number {
  return Math.floor((boardSide - 2 * BOARD_INSET - gap * (BOARD_SIZE - 1)) / BOARD_SIZE);
}
