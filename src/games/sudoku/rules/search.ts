import { type DrawHolder, shuffle } from '@/games/seeded/generator';

import { boxOf, CELLS, colOf, GRID, rowOf } from './grid';

/** A computation that can be paused between any two steps. */
export type Steps<Result> = Generator<void, Result, void>;

/** Cell visits per step: about a millisecond on a slow phone. */
const VISITS_A_STEP = 16;

/** Bits 1 to 9: bit d stands for digit d. */
const ALL_DIGITS = 1022;

const ROW = Uint8Array.from({ length: CELLS }, (_, cell) => rowOf(cell));
const COL = Uint8Array.from({ length: CELLS }, (_, cell) => colOf(cell));
const BOX_OF = Uint8Array.from({ length: CELLS }, (_, cell) => boxOf(cell));
const BIT_COUNT = Uint8Array.from({ length: ALL_DIGITS + 2 }, (_, mask) => mask.toString(2).replaceAll('0', '').length);

/** A board under search, with the digits that each row, column and box already holds. */
type Search = {
  readonly board: number[];
  readonly rows: Uint16Array;
  readonly cols: Uint16Array;
  readonly boxes: Uint16Array;
};

/** Generates a full valid grid. Every visit of a cell takes draws, including visits that are backtracked. */
export function fillSolution(holder: DrawHolder): number[] {
  const search = searchFor(Array.from({ length: CELLS }, () => 0));
  fill(search, holder);
  return search.board;
}

function fill(search: Search, holder: DrawHolder): boolean {
  const cell = bestEmpty(search);
  if (cell < 0) return true;
  for (const digit of shuffle(maskValues(candidates(search, cell)), holder)) {
    put(search, cell, digit);
    if (fill(search, holder)) return true;
    lift(search, cell, digit);
  }
  return false;
}

/**
 * Blanks up to `target` cells of a solution, in the given order, each only if the grid keeps one solution.
 * Before each blank there is just one, so a second one would hold another digit in that very cell.
 */
export function* blankCells(solution: readonly number[], order: readonly number[], target: number): Steps<number[]> {
  const search = searchFor(solution);
  let blanks = 0;
  for (const cell of order) {
    if (blanks >= target) break;
    const digit = solution[cell] ?? 0;
    lift(search, cell, digit);
    const others = candidates(search, cell) & ~(1 << digit);
    if (others !== 0 && (yield* isSolvable(searchFor(search.board), cell, others))) put(search, cell, digit);
    else blanks += 1;
  }
  return search.board;
}

/**
 * Whether the board can be completed with one of the `digits` in the cell `first`. It modifies `search`, which can't be
 * reused.
 */
function* isSolvable(search: Search, first: number, digits: number): Steps<boolean> {
  const path: { readonly cell: number; readonly left: number }[] = [];
  let cell = first;
  let left = digits;
  for (let visits = 0; cell >= 0; visits += 1) {
    if (visits % VISITS_A_STEP === 0) yield;
    while (left === 0) {
      const step = path.pop();
      if (!step) return false;
      ({ cell, left } = step);
      lift(search, cell, search.board[cell] ?? 0);
    }
    const digit = 31 - Math.clz32(left);
    put(search, cell, digit);
    path.push({ cell, left: left & ~(1 << digit) });
    cell = bestEmpty(search);
    left = cell < 0 ? 0 : candidates(search, cell);
  }
  return true;
}

/** Counts a board's solutions, up to `limit`. */
export function __countSolutions(board: readonly number[], limit = 2): number {
  return count(searchFor(board), limit);
}

function count(search: Search, limit: number): number {
  const cell = bestEmpty(search);
  if (cell < 0) return 1;
  let found = 0;
  for (const digit of maskValues(candidates(search, cell))) {
    put(search, cell, digit);
    found += count(search, limit - found);
    lift(search, cell, digit);
    if (found >= limit) break;
  }
  return found;
}

/** The first empty cell with the fewest candidates. The scan stops early at a cell with one or none. */
function bestEmpty(search: Search): number {
  let best = -1;
  let fewest = GRID + 1;
  for (let cell = 0; cell < CELLS; cell += 1) {
    if (search.board[cell] !== 0) continue;
    const left = BIT_COUNT[candidates(search, cell)] ?? 0;
    if (left >= fewest) continue;
    best = cell;
    fewest = left;
    if (left <= 1) break;
  }
  return best;
}

function candidates({ rows, cols, boxes }: Search, cell: number): number {
  const used = (rows[ROW[cell] ?? 0] ?? 0) | (cols[COL[cell] ?? 0] ?? 0) | (boxes[BOX_OF[cell] ?? 0] ?? 0);
  return ALL_DIGITS & ~used;
}

function maskValues(mask: number): number[] {
  const digits: number[] = [];
  for (let digit = 1; digit <= GRID; digit += 1) if (mask & (1 << digit)) digits.push(digit);
  return digits;
}

function searchFor(board: readonly number[]): Search {
  const search = {
    board: board.slice(),
    rows: new Uint16Array(GRID),
    cols: new Uint16Array(GRID),
    boxes: new Uint16Array(GRID),
  };
  board.forEach((digit, cell) => digit !== 0 && put(search, cell, digit));
  return search;
}

function put(search: Search, cell: number, digit: number): void {
  search.board[cell] = digit;
  mark(search.rows, ROW, cell, 1 << digit);
  mark(search.cols, COL, cell, 1 << digit);
  mark(search.boxes, BOX_OF, cell, 1 << digit);
}

/** Removes a placed digit. It was a candidate, so no other cell of its row, column or box holds it. */
function lift(search: Search, cell: number, digit: number): void {
  search.board[cell] = 0;
  clear(search.rows, ROW, cell, 1 << digit);
  clear(search.cols, COL, cell, 1 << digit);
  clear(search.boxes, BOX_OF, cell, 1 << digit);
}

function mark(used: Uint16Array, unitOf: Uint8Array, cell: number, bit: number): void {
  const unit = unitOf[cell] ?? 0;
  used[unit] = (used[unit] ?? 0) | bit;
}

function clear(used: Uint16Array, unitOf: Uint8Array, cell: number, bit: number): void {
  const unit = unitOf[cell] ?? 0;
  used[unit] = (used[unit] ?? 0) & ~bit;
}
