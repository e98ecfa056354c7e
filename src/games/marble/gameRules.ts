/*
 * Binds the engine to the shared game interface, mapping logged action names to rule functions and
 * booster kinds.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import {
  advance,
  boosterBlast,
  boosterColorSwap,
  boosterSlow,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  fire,
  type MarbleAdvanceResult,
  type MarbleState,
  swap,
} from './engine';

export const gameRules: GameRules<MarbleState, MarbleAdvanceResult> = {
  slug: 'marble',
  engine: ENGINE_VERSION,
  createInitialState,
  canResume,
  advance,
  actions: {
    // An action that lacks a coordinate leaves the state unchanged instead of passing `undefined`
    // into the geometry.
    fire: (state, [u, v]) => (u === undefined || v === undefined ? state : fire(state, u, v).state),
    blast: (state, [u, v]) => (u === undefined || v === undefined ? state : boosterBlast(state, u, v).state),
    slow: boosterSlow,
    colorswap: boosterColorSwap,
    swap,
  },
  boosters: {
    kinds: ['blast', 'slowTime', 'colorSwap'],
    initial: { blast: 1 },
    level: ({ level }) => level,
    kindOf: { blast: 'blast', slow: 'slowTime', colorswap: 'colorSwap' },
  },
  overReason: ({ isOver }) => (isOver ? 'overrun' : null),
  // The engine counts levels from 0; this one counts from 1, unlike the level given to `boosters`.
  level: ({ level }) => level + 1,
};
