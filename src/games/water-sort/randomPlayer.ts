/*
 * Picks the next action for random test runs, using the solver for most turns and a few random
 * actions for variety.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { solveBoard, type WaterSortState } from './engine';
import { gameRules } from './gameRules';

/** Mostly follows the solver, so that runs reach the later boards. */
export const randomPlayer: RandomPlayer<WaterSortState> = {
  rules: gameRules,
  choose(state, random) {
    const choice = random();
    if (choice < 0.02) return ['undo'];
    // Draws from 0.02 to 0.06 skip the solver and pour at random; a restart needs a draw above
    // 0.95 and no solver move.
    const way = choice < 0.06 ? null : solveBoard(state.tubes, 2000);
    const [move] = way ?? [];
    if (move) return ['pour', move.from, move.to];
    if (choice > 0.95) return ['restart'];
    return ['pour', Math.floor(random() * state.tubes.length), Math.floor(random() * state.tubes.length)];
  },
};
