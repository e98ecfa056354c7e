import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { createInitialState, type GemTumbleState, smashCell, trySwap } from './engine';

export const replayRules: ReplayRules<GemTumbleState> = {
  create: (seed) => createInitialState(0, seed),
  act(state, op, [row = -1, col = -1, toRow = -1, toCol = -1]) {
    if (op === 'swap') return trySwap(state, { row, col }, { row: toRow, col: toCol }).state;
    return op === 'hammer' ? smashCell(state, { row, col }).state : state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
