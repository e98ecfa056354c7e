/*
 * Adapts the engine to a replay: a run starts from its seed alone, and the events of `advance` are
 * dropped.
 */
import { onOff, type ReplayRules } from '@/games/seeded/replayRun';

import { advance, boosterShield, boosterSlow, createInitialState, type JungleDashState, jump, setDuck } from './engine';

export const replayRules: ReplayRules<JungleDashState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  actions: { jump, duck: onOff(setDuck), shield: boosterShield, slow: boosterSlow },
};
