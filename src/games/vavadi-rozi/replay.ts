import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, boosterShield, boosterSlow, createInitialState, type JungleDashState, jump, setDuck } from './engine';

export const replayRules: ReplayRules<JungleDashState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [on]) {
    switch (op) {
      case 'jump':
        return jump(state);
      case 'duck':
        return on === 1 || on === 0 ? setDuck(state, on === 1) : state;
      case 'shield':
        return boosterShield(state);
      case 'slow':
        return boosterSlow(state);
      default:
        return state;
    }
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
