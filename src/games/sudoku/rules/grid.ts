/** Cells are numbered row by row from 0; an empty one holds 0. */

export const GRID = 9;
export const BOX = 3;
export const CELLS = 81;

export const rowOf = (cell: number): number => Math.floor(cell / GRID);
export const colOf = (cell: number): number => cell % GRID;
export const boxOf = (cell: number): number => Math.floor(rowOf(cell) / BOX) * BOX + Math.floor(colOf(cell) / BOX);

/** The 20 cells that share a row, a column or a box with this one. */
export function peersOf(cell: number): number[] {
  const row = rowOf(cell);
  const col = colOf(cell);
  const cells = new Set<number>();
  for (let k = 0; k < GRID; k += 1) cells.add(row * GRID + k).add(k * GRID + col);
  for (const other of boxCells(boxOf(cell))) cells.add(other);
  cells.delete(cell);
  return [...cells];
}

function boxCells(box: number): number[] {
  const first = Math.floor(box / BOX) * BOX * GRID + (box % BOX) * BOX;
  return Array.from({ length: GRID }, (_, k) => first + Math.floor(k / BOX) * GRID + (k % BOX));
}

/** Whether 81 digits fill every row, column and box with 1 to 9. */
export function __isValidSolution(grid: readonly number[]): boolean {
  if (grid.length !== CELLS) return false;
  const whole = (cells: number[]) => new Set(cells.map((cell) => grid[cell])).size === GRID;
  const units = Array.from({ length: GRID }, (_, k) => k);
  return (
    grid.every((digit) => Number.isInteger(digit) && digit >= 1 && digit <= GRID) &&
    units.every(
      (k) => whole(units.map((i) => k * GRID + i)) && whole(units.map((i) => i * GRID + k)) && whole(boxCells(k)),
    )
  );
}
