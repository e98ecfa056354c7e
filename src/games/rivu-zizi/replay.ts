import { type ReplayRules, sideways } from '@/games/seeded/replayRun';

import {
  advance,
  boosterMagnet,
  boosterShield,
  boosterSlow,
  createInitialState,
  jump,
  moveLane,
  type NovaRushState,
  slide,
  surge,
} from './engine';

export const replayRules: ReplayRules<NovaRushState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  actions: {
    lane: sideways(moveLane),
    jump,
    slide,
    surge,
    shield: boosterShield,
    magnet: boosterMagnet,
    slow: boosterSlow,
  },
};
