import type { RandomPlayer } from '@/games/seeded/randomRun';

import type { JungleDashState } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<JungleDashState> = {
  rules: gameRules,
  /** Mostly makes the move that the next obstacle needs, so that runs reach many levels. */
  choose(state, random) {
    const choice = random();
    if (choice < 0.001) return ['shield'];
    if (choice < 0.002) return ['slow'];
    if (choice < 0.004) return ['jump'];
    const next = state.obstacles.find(({ x, w }) => x + w > 0.14);
    const isNear = next !== undefined && next.x < 0.3;
    if (isNear && next.kind === 'ground') return state.onGround ? ['jump'] : null;
    return isNear === state.duckHeld ? null : ['duck', isNear ? 1 : 0];
  },
};
