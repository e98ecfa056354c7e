/*
 * Plays runs for the replay test by looking at the state and returning one action or null. Turns
 * come before obstacles, since a missed corner ends the run.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { currentCorridor, distanceToJunction, type TempleDashState } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<TempleDashState> = {
  rules: gameRules,
  /** Mostly takes the turns and makes the move that the next obstacle needs, so that runs reach many levels. */
  choose(state, random) {
    const choice = random();
    // One call in a hundred swipes at random, so the logs also contain mistakes.
    if (choice < 0.01) return ['swipe', random() < 0.5 ? 1 : -1];
    if (choice < 0.015) return [random() < 0.5 ? 'jump' : 'slide'];
    const turn = currentCorridor(state)?.turnDir ?? 0;
    if (distanceToJunction(state) < 7 && state.turnArmed !== turn) return ['swipe', turn];
    const ahead = state.obstacles.filter(({ s }) => s > state.s && s < state.s + 5);
    const next = ahead.find(({ lane }) => lane === state.lane);
    if (!next) return null;
    // A slide with 20 ticks or fewer left is renewed before the beam.
    if (next.kind === 'beam') return state.slide > 20 ? null : ['slide'];
    if (next.kind === 'root') return state.onGround && next.s < state.s + 3 ? ['jump'] : null;
    if (state.laneQueue.length > 0 || state.laneShift > 0) return null;
    const free = [0, 1, 2].find((lane) => ahead.every((obstacle) => obstacle.lane !== lane));
    // With no free lane it heads for the middle.
    return ['swipe', (free ?? 1) < state.lane ? -1 : 1];
  },
};
