/*
 * Fits the Sudoku engine to the shared rules of seeded games; each action keeps only the new
 * state.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import { canResume, createInitialState, ENGINE_VERSION, placeNumber, spendHint, type SudokuState } from './engine';

export const gameRules: GameRules<SudokuState> = {
  slug: 'sudoku',
  engine: ENGINE_VERSION,
  practiceKey: 'sudoku',
  createInitialState,
  canResume,
  actions: {
    // A missing cell or digit gets a value that the engine refuses.
    place: (state, [cell = -1, digit = 0]) => placeNumber(state, cell, digit).state,
    hint: (state, [cell]) => spendHint(state, cell).state,
  },
  overReason: ({ isOver }) => (isOver ? 'foul-out' : null),
  level: ({ puzzleIndex }) => puzzleIndex + 1,
};
