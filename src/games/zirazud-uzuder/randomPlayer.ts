/*
 * Plays the game with random but plausible moves, one choice per call, returned as an action name
 * with its numbers, or null for no move.
 */
import type { RandomPlayer } from '@/games/seeded/randomRun';

import { type OutpostState, pickEnemyAt } from './engine';
import { gameRules } from './gameRules';

export const randomPlayer: RandomPlayer<OutpostState> = {
  rules: gameRules,
  /** Taps around the screen for soldiers, ducks from most shots, throws grenades and reloads. */
  choose(state, random) {
    // One draw is split into bands: 0.2% repair, 0.8% reload, 1% trigger, 1% a random aim. The
    // other 97% go on to cover and picking.
    const choice = random();
    if (choice < 0.002) return ['repair'];
    if (choice < 0.01) return ['reload'];
    if (choice < 0.02) return ['trigger', random() < 0.3 ? 1 : 0];
    if (choice < 0.03) return ['aim', random() * 3 - 1.5, random() - 0.5];
    const isAimedAt = state.enemies.some(({ phase, t }) => phase === 'aim' && t < 0.2);
    if (isAimedAt !== state.duck && random() < 0.7) return ['cover', isAimedAt ? 1 : 0];
    // Taps only the middle half of the height, on a screen twice as wide as high.
    const picked = pickEnemyAt(state, random() * 2 - 1, random() - 0.5, 2);
    if (!picked) return null;
    return state.grenadeT <= 0 && random() < 0.2 ? ['grenade'] : ['aim', picked.yaw, picked.pitch];
  },
};
