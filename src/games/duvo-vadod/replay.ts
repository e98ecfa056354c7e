/*
 * Gives the replay code the few rules it needs to rebuild a run from its seed and its logged
 * strikes.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import { advance, createInitialState, type PoolQuestState, strike } from './engine';

export const replayRules: ReplayRules<PoolQuestState> = {
  create: (seed) => createInitialState(0, seed),
  // Only the state is passed on; the events of the ticks are dropped.
  advance: (state, ticks) => advance(state, ticks).state,
  actions: {
    strike: (state, [angle, power]) =>
      angle === undefined || power === undefined ? state : strike(state, angle, power),
  },
};
