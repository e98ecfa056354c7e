import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { BOOSTER_RULES } from './boosterRules';
import { applyMove, boosterLineClear, boosterShuffle, createInitialState, DIRECTIONS, type Game2048State } from './engine';

export const replayRules: ReplayRules<Game2048State> = {
  create: (seed) => createInitialState(0, seed),
  boosters: { rules: BOOSTER_RULES, level: ({ level }) => level, kindOf: { line: 'hammer', shuffle: 'shuffle' } },
  act(state, op, [first = -1, second = -1]) {
    // A round that has ended is not revived by a booster.
    if (state.isOver) return state;
    const direction = DIRECTIONS[first];
    if (op === 'move' && direction) return applyMove(state, direction).state;
    if (op === 'shuffle') return boosterShuffle(state);
    if (op === 'line' && (first === 0 || first === 1)) return boosterLineClear(state, first === 0 ? 'row' : 'col', second);
    return state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
