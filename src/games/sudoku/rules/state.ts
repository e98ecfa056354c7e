import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logMove } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { CELLS } from './grid';
import { generatePuzzle } from './puzzles';

export const ENGINE_VERSION = 2;
/** Wrong digits that end a run. */
export const MAX_MISTAKES = 5;
/** @public */
export const START_HINTS = 4;

const MOVE_LOG_CAP = 600;

export type SudokuMove =
  | { readonly t: 'place'; readonly i: number; readonly v: number; readonly ok: boolean }
  | { readonly t: 'hint'; readonly i: number };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type SudokuState = {
  readonly puzzleIndex: number;
  readonly solution: readonly number[];
  readonly given: readonly boolean[];
  /** The current digits, 0 for empty. A wrong digit is never stored. */
  readonly board: readonly number[];
  readonly toFill: number;
  readonly score: number;
  readonly best: number;
  /** Correct digits in a row; a completed grid adds one. */
  readonly combo: number;
  /** Mistakes in the whole run, across grids. */
  readonly mistakes: number;
  readonly maxMistakes: number;
  readonly puzzlesSolved: number;
  readonly hints: number;
  readonly correctTotal: number;
  readonly highestMilestone: number;
  readonly isOver: boolean;
  readonly version: number;
  readonly seed: number;
  /** The generator's state after the current grid was dealt; the next deal starts from it. */
  readonly rngState: number;
  readonly moveLog: readonly SudokuMove[];
  readonly moveLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<SudokuState, { board: number[]; moveLog: SudokuMove[] }>;

export function createInitialState(best = 0, seed?: number | null): SudokuState {
  const start = seedFrom(seed);
  const holder = { state: start };
  const { solution, given, board, toFill } = generatePuzzle(0, holder);
  return {
    puzzleIndex: 0,
    solution,
    given,
    board,
    toFill,
    score: 0,
    best,
    combo: 0,
    mistakes: 0,
    maxMistakes: MAX_MISTAKES,
    puzzlesSolved: 0,
    hints: START_HINTS,
    correctTotal: 0,
    highestMilestone: 0,
    isOver: false,
    version: ENGINE_VERSION,
    seed: start,
    rngState: holder.state,
    moveLog: [],
    moveLogTruncated: false,
  };
}

/** A run that ended is never resumed. */
export function canResume(snapshot: unknown): snapshot is SudokuState {
  const { version, board, solution, given, score, seed, isOver } = fieldsOf<SudokuState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    [board, solution, given].every((list) => Array.isArray(list) && list.length === CELLS) &&
    areNumbers(score, seed) &&
    isOver === false
  );
}

export function cloneState(state: SudokuState): Draft {
  return {
    ...state,
    solution: state.solution.slice(),
    given: state.given.slice(),
    board: state.board.slice(),
    moveLog: state.moveLog.slice(),
  };
}

export function pushLog(state: Draft, entry: SudokuMove): void {
  logMove(state, entry, MOVE_LOG_CAP);
}
