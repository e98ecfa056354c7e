import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { createInitialState, pour, restartBoard, undo, type WaterSortState } from './engine';

export const replayRules: ReplayRules<WaterSortState> = {
  create: (seed) => createInitialState(0, seed),
  act(state, op, [from = -1, to = -1]) {
    if (op === 'pour') return pour(state, from, to).state;
    if (op === 'undo') return undo(state).state;
    return op === 'restart' ? restartBoard(state).state : state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
