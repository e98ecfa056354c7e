/** A cell as screens and logs name it; row 0 is the top one. */
export type Cell = { readonly row: number; readonly col: number };

/** The geometry of a square board. Cells are numbered row by row from 0. */
export type SquareBoard = {
  /** Each cell's row and column, by cell number. */
  readonly cells: readonly Cell[];
  /** The cell numbers of each row from the left, and of each column from the top. */
  readonly rows: readonly (readonly number[])[];
  readonly columns: readonly (readonly number[])[];
  /** For each cell, its neighbours above, below, left and right that are on the board. */
  readonly beside: readonly (readonly number[])[];
  /** A cell's number, or -1 when it is not on the board, as may happen in an untrusted log. */
  readonly numberOf: (cell: Cell) => number;
  /** The cells on the board that are at most `radius` rows and columns away, row by row. */
  readonly around: (cell: Cell, radius: number) => number[];
};

export function squareBoard(size: number): SquareBoard {
  const steps = Array.from({ length: size }, (_, i) => i);
  const cells = steps.flatMap((row) => steps.map((col) => ({ row, col })));
  const isStep = (value: number) => value >= 0 && value < size && Math.floor(value) === value;
  const numberOf = ({ row, col }: Cell) => (isStep(row) && isStep(col) ? row * size + col : -1);
  const numbersOf = (places: readonly Cell[]) => places.map(numberOf).filter((cell) => cell >= 0);
  return {
    cells,
    rows: steps.map((row) => steps.map((col) => row * size + col)),
    columns: steps.map((col) => steps.map((row) => row * size + col)),
    beside: cells.map(({ row, col }) =>
      numbersOf([
        { row: row - 1, col },
        { row: row + 1, col },
        { row, col: col - 1 },
        { row, col: col + 1 },
      ]),
    ),
    numberOf,
    around(center, radius) {
      const offsets = Array.from({ length: 2 * radius + 1 }, (_, i) => i - radius);
      return numbersOf(
        offsets.flatMap((down) => offsets.map((right) => ({ row: center.row + down, col: center.col + right }))),
      );
    },
  };
}

export function areNeighbours(a: Cell, b: Cell): boolean {
  return Math.abs(a.row - b.row) + Math.abs(a.col - b.col) === 1;
}
