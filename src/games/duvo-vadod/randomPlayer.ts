/*
 * Plays random but plausible shots, so that tests can produce long runs and their logs.
 */
import { atan2 } from '@/games/seeded/maths';
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { canStrike, cueBall, objectBalls, type PoolQuestState } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<PoolQuestState> = {
  rules: gameRules,
  /** Aims roughly at a ball, so that runs reach many levels. */
  choose(state, random) {
    const cue = cueBall(state);
    const [ball] = objectBalls(state);
    if (!cue || !ball || !canStrike(state)) return null;
    // The offset is at most 0.1 radians to either side. Power can reach 1.2, so some shots also
    // exercise the clamp at 1.
    const offset = (random() - 0.5) * 0.2;
    return ['strike', atan2(ball.y - cue.y, ball.x - cue.x) + offset, random() * 1.2];
  },
};
