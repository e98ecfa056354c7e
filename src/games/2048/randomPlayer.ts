import type { RandomPlayer } from '@/games/seeded/randomRun';

import { canResume, type Game2048State, reconcileTileIds, repairForResume } from './engine';
import { replayRules } from './replay';

export const randomPlayer: RandomPlayer<Game2048State> = {
  game: '2048',
  engine: 1,
  rules: replayRules,
  choose(_, random) {
    if (random() < 0.02)
      return random() < 0.5 ? ['shuffle'] : ['line', Math.floor(random() * 2), Math.floor(random() * 5)];
    return ['move', Math.floor(random() * 4)];
  },
  canResume,
  repair(state) {
    reconcileTileIds(state.tiles);
    return repairForResume(state);
  },
};
