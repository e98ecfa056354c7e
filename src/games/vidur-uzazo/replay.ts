import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, type BlockDriftState, boosterClearBottomRow, createInitialState, hardDrop, hold, move, rotate } from './engine';

export const replayRules: ReplayRules<BlockDriftState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [dir]) {
    switch (op) {
      case 'move':
        return dir === 1 || dir === -1 ? move(state, dir) : state;
      case 'rotate':
        return rotate(state, 1);
      case 'drop':
        return hardDrop(state).state;
      case 'hold':
        return hold(state);
      case 'clearrow':
        return boosterClearBottomRow(state);
      default:
        return state;
    }
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
