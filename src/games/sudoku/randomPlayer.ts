/*
 * Chooses one move at a time from the state and a random source, for generated runs.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import type { SudokuState } from './engine';
import { gameRules } from './gameRules';

/** Nearly always enters the right digit, since five mistakes end the run. */
export const randomPlayer: RandomPlayer<SudokuState> = {
  rules: gameRules,
  choose(state, random) {
    const open = state.board.flatMap((digit, cell) => (digit === 0 ? [cell] : []));
    const cell = open[Math.floor(random() * open.length)] ?? 0;
    const choice = random();
    // Below 0.01 the hint names no cell, and below 0.02 it does. From there to 0.03 any digit may
    // come.
    if (choice < 0.02) return choice < 0.01 ? ['hint'] : ['hint', cell];
    return ['place', cell, choice < 0.03 ? 1 + Math.floor(random() * 9) : (state.solution[cell] ?? 0)];
  },
};
