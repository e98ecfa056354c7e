/*
 * Picks random actions in the form that the replay rules read: a name, then its numeric arguments.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import type { Game2048State } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<Game2048State> = {
  rules: gameRules,
  choose(_, random) {
    if (random() < 0.02)
      return random() < 0.5 ? ['shuffle'] : ['line', Math.floor(random() * 2), Math.floor(random() * 5)];
    return ['move', Math.floor(random() * 4)];
  },
};
