import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import { advance, boosterMagnet, boosterShield, boosterSlow, createInitialState, jump, moveLane, type NovaRushState, slide, surge } from './engine';

const ACTIONS = new Map([
  ['jump', jump],
  ['slide', slide],
  ['surge', surge],
  ['shield', boosterShield],
  ['magnet', boosterMagnet],
  ['slow', boosterSlow],
]);

export const replayRules: ReplayRules<NovaRushState> = {
  create: (seed) => createInitialState(0, seed),
  advance: (state, ticks) => advance(state, ticks).state,
  act(state, op, [dir]) {
    if (op === 'lane') return dir === 1 || dir === -1 ? moveLane(state, dir) : state;
    return ACTIONS.get(op)?.(state) ?? state;
  },
};

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
