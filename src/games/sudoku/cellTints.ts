import { BOX, boxOf, colOf, rowOf } from './engine';

/** The selected digit elsewhere; the selected cell's row, column and box; every other box of the checkerboard. */
export type Tint = 'twin' | 'peer' | 'box';

export function cellTints(board: readonly number[], selected: number | null): (Tint | null)[] {
  const selectedDigit = selected === null ? 0 : board[selected];
  return board.map((digit, cell) => {
    if (cell === selected) return null;
    if (digit !== 0 && digit === selectedDigit) return 'twin';
    if (selected !== null && [rowOf, colOf, boxOf].some((unitOf) => unitOf(cell) === unitOf(selected))) return 'peer';
    return (Math.floor(rowOf(cell) / BOX) + Math.floor(colOf(cell) / BOX)) % 2 === 1 ? 'box' : null;
  });
}
