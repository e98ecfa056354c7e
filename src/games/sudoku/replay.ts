import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { createInitialState, placeNumber, spendHint, type SudokuState } from './engine';

export const replayRules: ReplayRules<SudokuState> = {
  create: (seed) => createInitialState(0, seed),
  act(state, op, [cell, digit = 0]) {
    if (op === 'place' && cell !== undefined) return placeNumber(state, cell, digit).state;
    return op === 'hint' ? spendHint(state, cell).state : state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
