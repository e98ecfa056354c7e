import { spendHint } from './rules/placing';

/** The rules of Sudoku: everything that a screen or the service's replay may call. */
export { __isValidSolution, BOX, boxOf, CELLS, colOf, GRID, peersOf, rowOf } from './rules/grid';
export {
  __fillFromSolution,
  BASE_CORRECT,
  COMPLETE_BASE,
  COMPLETE_PER_CELL,
  EARN_HINT_EVERY,
  HINT_CAP,
  PENALTY_WRONG,
  placeNumber,
  spendHint,
  type SudokuHintResult,
  type SudokuPlaceResult,
} from './rules/placing';
export { blanksForPuzzle, type Deal, type DealPoint, difficultyForPuzzle, nextDealSteps } from './rules/puzzles';
export { __countSolutions } from './rules/search';
export { canResume, createInitialState, ENGINE_VERSION, MAX_MISTAKES, type SudokuState } from './rules/state';

/**
 * `spendHint` under its other name. Components must call `spendHint`, because the React Compiler takes this for a hook.
 * @public
 */
export const useHint = spendHint;

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { EXTRA_GIVENS_FROM_L3 } from './rules/puzzles';
/** @public */
export { START_HINTS } from './rules/state';
