/*
 * Maps the names of logged actions to the engine's functions, so that a run can be rebuilt from
 * its seed.
 */
import { type ReplayRules, sideways } from '@/games/seeded/replayRun';

import {
  advance,
  type BlockDriftState,
  boosterClearBottomRow,
  createInitialState,
  hardDrop,
  hold,
  move,
  rotate,
} from './engine';

export const replayRules: ReplayRules<BlockDriftState> = {
  create: (seed) => createInitialState(0, seed),
  // A replay needs only the state, so the rest of the outcome is dropped.
  advance: (state, ticks) => advance(state, ticks).state,
  actions: {
    move: sideways(move),
    rotate: (state) => rotate(state, 1),
    drop: (state) => hardDrop(state).state,
    hold,
    clearrow: boosterClearBottomRow,
  },
};
