import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, boosterBlast, boosterColorSwap, boosterSlow, createInitialState, fire, type MarbleState, swap } from './engine';

export const replayRules: ReplayRules<MarbleState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [u, v]) {
    if (op === 'slow') return boosterSlow(state);
    if (op === 'colorswap') return boosterColorSwap(state);
    if (op === 'swap') return swap(state);
    if (u === undefined || v === undefined) return state;
    if (op === 'fire') return fire(state, u, v).state;
    return op === 'blast' ? boosterBlast(state, u, v).state : state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
