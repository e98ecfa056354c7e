/*
 * Picks random actions for test runs, favouring shots at marbles of the loaded colour.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { type MarbleState, pointAt } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<MarbleState> = {
  rules: gameRules,
  choose(state, random) {
    const choice = random();
    // One draw decides the action: 95% of calls do nothing, about 4.4% fire and 0.2% blast.
    if (choice > 0.05) return null;
    if (choice < 0.001) return ['slow'];
    if (choice < 0.002) return ['colorswap'];
    if (choice < 0.004) return ['swap'];
    // Mostly aims at a marble of the loaded colour, so that runs reach many levels.
    const fitting = state.chain.filter(({ color }) => color === state.current);
    // With no fitting marble the index is 0 and `target` is undefined, so the aim is random.
    const target = fitting[Math.floor(random() * fitting.length)];
    const { u, v } = target && random() < 0.8 ? pointAt(target.s) : { u: random(), v: random() };
    return [choice < 0.006 ? 'blast' : 'fire', u, v];
  },
};
