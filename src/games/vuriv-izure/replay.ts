/*
 * Rebuilds a run from its seed and its list of swaps and hammers; unlike the game rules, it
 * accepts no repair action.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import { createInitialState, type GemTumbleState, smashCell, trySwap } from './engine';

export const replayRules: ReplayRules<GemTumbleState> = {
  create: (seed) => createInitialState(0, seed),
  actions: {
    swap: (state, [row = -1, col = -1, toRow = -1, toCol = -1]) =>
      trySwap(state, { row, col }, { row: toRow, col: toCol }).state,
    hammer: (state, [row = -1, col = -1]) => smashCell(state, { row, col }).state,
  },
};
