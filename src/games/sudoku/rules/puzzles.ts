import { type DrawHolder, shuffle } from '@/games/seeded/generator';

import { CELLS } from './grid';
import { blankCells, fillSolution, type Steps } from './search';

/**
 * From the third grid on, this many fewer cells are blanked.
 * @public
 */
export const EXTRA_GIVENS_FROM_L3 = 4;

const MOST_BLANKS = 60;

export type Difficulty = 'Easy' | 'Medium' | 'Hard' | 'Expert';

export function blanksForPuzzle(puzzleIndex: number): number {
  return Math.min(MOST_BLANKS, 5 * (puzzleIndex + 1) - (puzzleIndex >= 2 ? EXTRA_GIVENS_FROM_L3 : 0));
}

export function difficultyForPuzzle(puzzleIndex: number): Difficulty {
  const blanks = blanksForPuzzle(puzzleIndex);
  if (blanks <= 10) return 'Easy';
  if (blanks <= 25) return 'Medium';
  return blanks <= 40 ? 'Hard' : 'Expert';
}

export type Puzzle = {
  readonly solution: readonly number[];
  readonly board: readonly number[];
  readonly given: readonly boolean[];
  /** The number of blanks. It is below the target when more would allow a second solution. */
  readonly toFill: number;
};

export function generatePuzzle(puzzleIndex: number, holder: DrawHolder): Puzzle {
  return finish(puzzleSteps(puzzleIndex, holder));
}

/** A grid, and the generator's state after it. */
export type Deal = Puzzle & { readonly rngState: number };
/** All that decides the next grid. Entering digits doesn't change it, so the grid can be dealt in advance. */
export type DealPoint = { readonly puzzleIndex: number; readonly rngState: number };

export function* nextDealSteps({ puzzleIndex, rngState }: DealPoint): Steps<Deal> {
  // A stored run may lack `rngState` or hold null. Treat both as NaN, so that they deal the same grids.
  const holder = { state: Number.isFinite(rngState) ? rngState : NaN };
  const puzzle = yield* puzzleSteps(puzzleIndex + 1, holder);
  return { ...puzzle, rngState: holder.state };
}

export function nextDeal(point: DealPoint): Deal {
  return finish(nextDealSteps(point));
}

function finish<Result>(steps: Steps<Result>): Result {
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
  }
}

function* puzzleSteps(puzzleIndex: number, holder: DrawHolder): Steps<Puzzle> {
  const solution = fillSolution(holder);
  const order = shuffle(
    Array.from({ length: CELLS }, (_, cell) => cell),
    holder,
  );
  const board = yield* blankCells(solution, order, blanksForPuzzle(puzzleIndex));
  const given = board.map((digit) => digit !== 0);
  return { solution, board, given, toFill: given.filter((isGiven) => !isGiven).length };
}
