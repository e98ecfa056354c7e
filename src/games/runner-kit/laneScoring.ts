/*
 * Sets how long each level is and what it pays, and passes these rules to climbLevels, which
 * changes the given state in place.
 */
import { climbLevels, type LevelCheck, type LevelRules } from './levels';

/** What the runners on three lanes share of levels and points. */

export const LEVEL_BONUS_BASE = 300;
export const LEVEL_BONUS_STEP = 120;
export const MILESTONES = [1500, 5000, 12000, 28000, 60000] as const;

const LEVEL_SPAN_BASE = 240;
const LEVEL_SPAN_STEP = 26;

type Scorer = { readonly distance: number; level: number; maxLevel: number; nextLevelAt: number; rawScore: number };

const LEVELS: LevelRules<Scorer> = {
  span: spanForLevel,
  bonus: levelBonusForLevel,
  bank(state, points) {
    state.rawScore += points;
  },
};

/**
 * Level 0 is 240 long and level 3 is 240 + 26 * 3 = 318; a negative level counts as 0.
 */
export function spanForLevel(level: number): number {
  return LEVEL_SPAN_BASE + LEVEL_SPAN_STEP * Math.max(0, level);
}

export function levelBonusForLevel(level: number): number {
  return LEVEL_BONUS_BASE + LEVEL_BONUS_STEP * Math.max(0, level);
}

export function applyLevelUps(state: Scorer): LevelCheck {
  return climbLevels(state, LEVELS);
}
