import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, createInitialState, finalizeRun, type OutpostState, repairForResume, setAim, setCover, setTrigger, startReload, throwGrenade } from './engine';

export const replayRules: ReplayRules<OutpostState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [first, second]) {
    const flag = first === 1 || first === 0 ? first === 1 : null;
    switch (op) {
      case 'aim':
        return first === undefined || second === undefined ? state : setAim(state, first, second);
      case 'cover':
        return flag === null ? state : setCover(state, flag);
      case 'trigger':
        return flag === null ? state : setTrigger(state, flag);
      case 'reload':
        return startReload(state);
      case 'grenade':
        return throwGrenade(state);
      case 'repair':
        return repairForResume(state);
      default:
        return state;
    }
  },
};

/** Time ends a run that the player survived. */
export function replayScore(log: ReplayLog): number {
  return finalizeRun(replayRun(log, replayRules)).score;
}
