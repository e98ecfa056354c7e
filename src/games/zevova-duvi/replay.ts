/*
 * Hands the engine to the log replayer, which needs bare states, so the events from `advance` are
 * dropped.
 */
import { type ReplayRules, sideways } from '@/games/seeded/replayRun';

import { advance, createInitialState, jump, slide, swipe, type TempleDashState } from './engine';

export const replayRules: ReplayRules<TempleDashState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  actions: { swipe: sideways(swipe), jump, slide },
};
