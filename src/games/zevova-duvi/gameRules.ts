/*
 * Adapts the engine to the common game interface.
 */
import { type GameRules, sideways } from '@/games/seeded/gameRules';

import {
  advance,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  jump,
  slide,
  swipe,
  type TempleDashEvents,
  type TempleDashState,
} from './engine';

export const gameRules: GameRules<TempleDashState, TempleDashEvents> = {
  slug: 'zevova-duvi',
  engine: ENGINE_VERSION,
  practiceKey: 'zevova-duvi',
  createInitialState,
  canResume,
  advance,
  actions: { swipe: sideways(swipe), jump, slide },
  // A finished run without a stored reason counts as caught.
  overReason: ({ isOver, endReason }) => (isOver ? (endReason ?? 'caught') : null),
  // Levels count from 0 inside, so a highest level of 0 is reported as 1.
  level: ({ maxLevel }) => maxLevel + 1,
};
