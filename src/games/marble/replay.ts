/*
 * Gives the replay its rules: how to create a state, advance it and apply each logged action.
 */
import type { ReplayRules } from '@/games/seeded/replayRun';

import {
  advance,
  boosterBlast,
  boosterColorSwap,
  boosterSlow,
  createInitialState,
  fire,
  type MarbleState,
  swap,
} from './engine';

export const replayRules: ReplayRules<MarbleState> = {
  // Replays start at level 0, so the seed alone fixes the opening.
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  actions: {
    // Without both coordinates the action changes nothing.
    fire: (state, [u, v]) => (u === undefined || v === undefined ? state : fire(state, u, v).state),
    blast: (state, [u, v]) => (u === undefined || v === undefined ? state : boosterBlast(state, u, v).state),
    slow: boosterSlow,
    colorswap: boosterColorSwap,
    swap,
  },
};
