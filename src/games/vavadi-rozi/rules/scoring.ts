import { climbLevels, type LevelCheck, type LevelRules } from '@/games/runner-kit/rules/levels';

import type { Draft } from './state';

export const DISTANCE_SCORE = 40;
export const STAR_POINTS = 150;
export const GEM_POINTS = 60;
export const MILESTONES = [1000, 5000, 10000, 25000, 50000] as const;

const LEVELS: LevelRules<Draft> = {
  span: spanForLevel,
  bonus: levelBonusForLevel,
  bank(state, points) {
    state.bonusScore += points;
  },
};

export function spanForLevel(level: number): number {
  // Don't round this constant: its last digit affects the replay of every recorded run.
  return 5.4 + Math.max(0, level) * 0.7200000000000001;
}

export function levelBonusForLevel(level: number): number {
  return 150 + Math.max(0, level) * 75;
}

export function applyLevelUps(state: Draft): LevelCheck {
  return climbLevels(state, LEVELS);
}

/** The multiplier on a pickup's points, by the number of consecutive pickups. */
export function comboMultiplier(combo: number): number {
  return Math.min(3, 1 + Math.floor(Math.max(0, combo) / 6));
}
