import type { Cell } from '@/games/seeded/squareBoard';

/** Where the cells of a board lie on screen, in points from the board's upper left corner. */
export type CellGrid = {
  readonly rows: number;
  readonly cols: number;
  readonly cellSize: number;
  readonly gap: number;
  /** From the board's edge to its first cell. */
  readonly padding: number;
  readonly width: number;
  readonly height: number;
};

type Plan = Pick<CellGrid, 'rows' | 'cols' | 'gap' | 'padding'> & { readonly smallestCell: number };

/** The largest board of whole-point cells within the given size. */
export function fitCellGrid({ smallestCell, ...plan }: Plan, widest: number, tallest: number): CellGrid {
  const { rows, cols, gap, padding } = plan;
  const spaces = (count: number) => 2 * padding + gap * (count - 1);
  const fitting = Math.min((widest - spaces(cols)) / cols, (tallest - spaces(rows)) / rows);
  const cellSize = Math.max(smallestCell, Math.floor(fitting));
  return { ...plan, cellSize, width: cols * cellSize + spaces(cols), height: rows * cellSize + spaces(rows) };
}

export function cellOrigin({ cellSize, gap, padding }: CellGrid, { row, col }: Cell) {
  return { left: padding + col * (cellSize + gap), top: padding + row * (cellSize + gap) };
}

export function cellCentre(grid: CellGrid, cell: Cell): [x: number, y: number] {
  const { left, top } = cellOrigin(grid, cell);
  return [left + grid.cellSize / 2, top + grid.cellSize / 2];
}

/** The gap to the right of a cell and below it counts as that cell; the padding counts as outside. */
export function cellAt(grid: CellGrid, x: number, y: number): Cell | null {
  const pitch = grid.cellSize + grid.gap;
  const cell = { row: Math.floor((y - grid.padding) / pitch), col: Math.floor((x - grid.padding) / pitch) };
  return isOnGrid(grid, cell) ? cell : null;
}

export function isOnGrid({ rows, cols }: CellGrid, { row, col }: Cell): boolean {
  return row >= 0 && row < rows && col >= 0 && col < cols;
}

export function isSameCell(a: Cell, b: Cell | null | undefined): boolean {
  return a.row === b?.row && a.col === b.col;
}
