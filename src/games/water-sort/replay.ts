/*
 * Rebuilds a run from its seed, starting on the first board, by passing logged actions to the same
 * engine functions that play uses.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import { createInitialState, pour, restartBoard, undo, type WaterSortState } from './engine';

export const replayRules: ReplayRules<WaterSortState> = {
  create: (seed) => createInitialState(0, seed),
  actions: {
    pour: (state, [from = -1, to = -1]) => pour(state, from, to).state,
    undo: (state) => undo(state).state,
    restart: (state) => restartBoard(state).state,
  },
};
