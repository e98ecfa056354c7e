import type { RandomPlayer } from '@/games/seeded/randomRun';

import { canSurge, type NovaRushState } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<NovaRushState> = {
  rules: gameRules,
  /** Mostly makes the move that the next obstacle in its lane needs, so that runs reach many levels. */
  choose(state, random) {
    const choice = random();
    if (choice < 0.001) return ['shield'];
    if (choice < 0.002) return ['magnet'];
    if (choice < 0.003) return ['slow'];
    if (choice < 0.01) return ['lane', random() < 0.5 ? 1 : -1];
    if (canSurge(state) && choice < 0.05) return ['surge'];
    const ahead = state.obstacles.filter(({ z }) => z > -0.7 && z < 5);
    const next = ahead.find(({ lane }) => lane === state.lane);
    if (!next) return null;
    if (next.kind === 'beam') return state.slide > 20 ? null : ['slide'];
    if (next.kind === 'shard') return state.onGround && next.z < 3 ? ['jump'] : null;
    if (state.laneQueue.length > 0 || state.laneShift > 0) return null;
    const free = [0, 1, 2].find((lane) => ahead.every((obstacle) => obstacle.lane !== lane));
    return ['lane', (free ?? 1) < state.lane ? -1 : 1];
  },
};
