/*
 * Describes this game to the shared game code: how to start, resume, advance and read a run.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import {
  advance,
  canResume,
  createInitialState,
  ENGINE_VERSION,
  type PoolAdvanceResult,
  type PoolQuestState,
  strike,
} from './engine';

export const gameRules: GameRules<PoolQuestState, PoolAdvanceResult> = {
  slug: 'duvo-vadod',
  engine: ENGINE_VERSION,
  practiceKey: 'duvo-vadod',
  createInitialState,
  canResume,
  advance,
  actions: {
    // The check is against undefined because 0 is a valid angle. An incomplete action returns the
    // same state.
    strike: (state, [angle, power]) =>
      angle === undefined || power === undefined ? state : strike(state, angle, power),
  },
  isResting: ({ moving }) => !moving,
  overReason: ({ outcome }) => (outcome === 'playing' ? null : outcome),
  level: ({ level }) => level,
};
