/*
 * Rebuilds a run from its seed and its logged actions with the engine's own rule functions. Each
 * action turns a state and numeric arguments into the next state.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import {
  applyMove,
  boosterLineClear,
  boosterShuffle,
  createInitialState,
  DIRECTIONS,
  type Game2048State,
} from './engine';
import { BOOSTER_RULES } from './rules/boosterRules';

export const replayRules: ReplayRules<Game2048State> = {
  create: (seed) => createInitialState(0, seed),
  actions: {
    // A missing index becomes -1, which finds no direction, so the state comes back unchanged.
    move(state, [index = -1]) {
      const direction = DIRECTIONS[index];
      return direction ? applyMove(state, direction).state : state;
    },
    // A round that has ended is not revived by a booster.
    shuffle: (state) => (state.isOver ? state : boosterShuffle(state)),
    // Orientation 0 is a row and 1 a column, as the screen's `clearLine` passes them to `play`.
    line: (state, [orient, index = -1]) =>
      state.isOver || (orient !== 0 && orient !== 1)
        ? state
        : boosterLineClear(state, orient === 0 ? 'row' : 'col', index),
  },
  boosters: { rules: BOOSTER_RULES, level: ({ level }) => level, kindOf: { line: 'hammer', shuffle: 'shuffle' } },
};
