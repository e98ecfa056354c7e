import { passMilestone } from '@/games/seeded/passMilestone';
import { MILESTONES, multiplierForCombo } from '@/games/seeded/puzzleScoring';

import { CELLS, GRID } from './grid';
import { nextDeal } from './puzzles';
import { cloneState, type Draft, pushLog, type SudokuState } from './state';

/** Points for a correct digit, before the combo multiplier. */
export const BASE_CORRECT = 60;
export const PENALTY_WRONG = 25;
export const COMPLETE_BASE = 600;
/** The completion bonus for each cell that was blank when the grid was dealt. */
export const COMPLETE_PER_CELL = 15;
/** One hint is earned for this many correct digits, unless the player already holds the cap. */
export const EARN_HINT_EVERY = 10;
export const HINT_CAP = 5;

export type SudokuPlaceResult = {
  /** The new state, or the same object when the digit was not accepted. */
  readonly state: SudokuState;
  readonly accepted: boolean;
  readonly correct: boolean;
  readonly scoreDelta: number;
  readonly comboMultiplier: number;
  /** The digit completed its grid. */
  readonly completed: boolean;
  readonly completionBonus: number;
  readonly hintGranted: boolean;
  readonly milestone: number | null;
  /** The digit was the last mistake of the run. */
  readonly ended: boolean;
};

/** Enters a digit. A screen can pass `deal` to supply the next grid that it has computed in advance. */
export function placeNumber(state: SudokuState, cell: number, digit: number, deal = nextDeal): SudokuPlaceResult {
  if (state.isOver || !isOpen(state, cell) || !(digit >= 1 && digit <= GRID)) return refusal(state);
  return digit === state.solution[cell] ? fillCell(state, cell, digit, deal) : countMistake(state, cell, digit);
}

function refusal(state: SudokuState): SudokuPlaceResult {
  return {
    state,
    accepted: false,
    correct: false,
    scoreDelta: 0,
    comboMultiplier: 1,
    completed: false,
    completionBonus: 0,
    hintGranted: false,
    milestone: null,
    ended: false,
  };
}

function countMistake(state: SudokuState, cell: number, digit: number): SudokuPlaceResult {
  const next = cloneState(state);
  next.combo = 0;
  next.mistakes += 1;
  next.score = Math.max(0, next.score - PENALTY_WRONG);
  next.isOver = next.mistakes >= next.maxMistakes;
  pushLog(next, { t: 'place', i: cell, v: digit, ok: false });
  return { ...refusal(next), accepted: true, scoreDelta: next.score - state.score, ended: next.isOver };
}

function fillCell(state: SudokuState, cell: number, digit: number, deal: typeof nextDeal): SudokuPlaceResult {
  const next = cloneState(state);
  next.board[cell] = digit;
  next.combo += 1;
  next.correctTotal += 1;
  const comboMultiplier = multiplierForCombo(next.combo);
  next.score += Math.round(BASE_CORRECT * comboMultiplier);
  const hintGranted = next.correctTotal % EARN_HINT_EVERY === 0 && next.hints < HINT_CAP;
  if (hintGranted) next.hints += 1;
  const completionBonus = maybeCompletePuzzle(next, deal);
  const milestone = passMilestone(next, MILESTONES, state.score);
  pushLog(next, { t: 'place', i: cell, v: digit, ok: true });
  return {
    state: next,
    accepted: true,
    correct: true,
    scoreDelta: next.score - state.score,
    comboMultiplier,
    completed: completionBonus > 0,
    completionBonus,
    hintGranted,
    milestone,
    ended: false,
  };
}

export type SudokuHintResult = {
  readonly state: SudokuState;
  readonly applied: boolean;
  /** The cell that was filled, or -1. */
  readonly index: number;
  readonly completed: boolean;
  readonly completionBonus: number;
};

/** Fills the given cell, or the first empty one when the given cell can't be filled. Hints never report a milestone. */
export function spendHint(state: SudokuState, cell?: number | null, deal = nextDeal): SudokuHintResult {
  const index = typeof cell === 'number' && isOpen(state, cell) ? cell : state.board.indexOf(0);
  if (state.isOver || state.hints <= 0 || index < 0) {
    return { state, applied: false, index: -1, completed: false, completionBonus: 0 };
  }
  const next = cloneState(state);
  next.board[index] = next.solution[index] ?? 0;
  next.hints -= 1;
  const completionBonus = maybeCompletePuzzle(next, deal);
  pushLog(next, { t: 'hint', i: index });
  return { state: next, applied: true, index, completed: completionBonus > 0, completionBonus };
}

/** If the grid is full, scores it and deals the next one from the run's generator. Returns the bonus. */
function maybeCompletePuzzle(state: Draft, deal: typeof nextDeal): number {
  if (state.board.includes(0)) return 0;
  const bonus = COMPLETE_BASE + state.toFill * COMPLETE_PER_CELL;
  state.score += bonus;
  state.puzzlesSolved += 1;
  state.combo += 1;
  Object.assign(state, deal(state));
  state.puzzleIndex += 1;
  return bonus;
}

function isOpen(state: SudokuState, cell: number): boolean {
  return cell >= 0 && cell < CELLS && state.board[cell] === 0 && !state.given[cell];
}

/** For tests: enters all missing digits of the current grid. */
export function __fillFromSolution(state: SudokuState): SudokuState {
  let next = state;
  for (let cell = 0; cell < CELLS; cell += 1) {
    if (next.isOver || next.puzzlesSolved > state.puzzlesSolved) break;
    if (isOpen(next, cell)) next = placeNumber(next, cell, next.solution[cell] ?? 0).state;
  }
  return next;
}
