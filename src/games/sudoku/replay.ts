/*
 * Rebuilds a run from its seed and logged actions, through the same engine calls as the game's own
 * rules.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import { createInitialState, placeNumber, spendHint, type SudokuState } from './engine';

export const replayRules: ReplayRules<SudokuState> = {
  create: (seed) => createInitialState(0, seed),
  actions: {
    place: (state, [cell = -1, digit = 0]) => placeNumber(state, cell, digit).state,
    hint: (state, [cell]) => spendHint(state, cell).state,
  },
};
