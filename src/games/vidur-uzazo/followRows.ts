/** A row of the stack. It keeps its id while it is filled and while it moves down. */
type StackRow = {
  readonly id: number;
  readonly row: number;
  /** One digit a column: the colour, or 0. */
  readonly cells: string;
};

export type Stack = {
  /** From the bottom up; empty rows are left out. */
  readonly rows: readonly StackRow[];
  /** The rows that the last change cleared, at their old positions. */
  readonly gone: readonly StackRow[];
  readonly lastId: number;
};

export const NO_STACK: Stack = { rows: [], gone: [], lastId: 0 };

/**
 * Matches the rows of a new grid to the rows of the previous stack, so that after a clear their views slide down and no
 * block renders again. Returns the same stack when nothing changed.
 */
export function followRows(before: Stack, grid: readonly (readonly number[])[]): Stack {
  const rows: StackRow[] = [];
  let { lastId } = before;
  let next = 0;
  for (let row = grid.length - 1; row >= 0; row -= 1) {
    const cells = grid[row]?.join('') ?? '';
    if (!/[^0]/.test(cells)) continue;
    const found = before.rows.findIndex((old, index) => index >= next && old.row <= row && isPartOf(old.cells, cells));
    const old = before.rows[found];
    if (old) next = found + 1;
    else lastId += 1;
    rows.push(old?.row === row && old.cells === cells ? old : { id: old?.id ?? lastId, row, cells });
  }
  if (rows.length === before.rows.length && rows.every((row, index) => row === before.rows[index])) return before;
  return { rows, gone: before.rows.filter((old) => !rows.some(({ id }) => id === old.id)), lastId };
}

function isPartOf(old: string, cells: string): boolean {
  return old.split('').every((colour, col) => colour === '0' || colour === cells[col]);
}
