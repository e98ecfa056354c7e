import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, createInitialState, jump, slide, swipe, type TempleDashState } from './engine';

export const replayRules: ReplayRules<TempleDashState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [dir]) {
    if (op === 'swipe') return dir === 1 || dir === -1 ? swipe(state, dir) : state;
    if (op === 'jump') return jump(state);
    return op === 'slide' ? slide(state) : state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
