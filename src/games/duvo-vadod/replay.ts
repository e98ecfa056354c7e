import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, createInitialState, type PoolQuestState, strike } from './engine';

export const replayRules: ReplayRules<PoolQuestState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act: (state, op, [angle, power]) => (op === 'strike' && angle !== undefined && power !== undefined ? strike(state, angle, power) : state),
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
