/*
 * Picks random actions for test runs.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import type { BlockDriftState } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<BlockDriftState> = {
  rules: gameRules,
  choose(_, random) {
    // One draw decides: 10% move, 3% rotate, 1% drop, 0.5% hold, 1.5% clear a row, and otherwise
    // nothing.
    const choice = random();
    if (choice < 0.1) return ['move', random() < 0.5 ? 1 : -1];
    if (choice < 0.13) return ['rotate', 1];
    if (choice < 0.14) return ['drop'];
    if (choice < 0.145) return ['hold'];
    return choice < 0.16 ? ['clearrow'] : null;
  },
};
