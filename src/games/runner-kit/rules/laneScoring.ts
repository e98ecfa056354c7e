/*
 * Turns distance and raw points into levels, a whole-number score and milestones. applyLevelUps
 * banks bonuses in rawScore, so it must run before settleScore for them to count in the same
 * update.
 */
import { passMilestone } from '@/games/seeded/passMilestone';

import { climbLevels, type LevelCheck, type LevelRules } from './levels';

/** Level and scoring rules that the three-lane runners share. */

export const LEVEL_BONUS_BASE = 300;
export const LEVEL_BONUS_STEP = 120;
export const MILESTONES = [1500, 5000, 12000, 28000, 60000] as const;

const LEVEL_SPAN_BASE = 240;
const LEVEL_SPAN_STEP = 26;

type Scorer = { readonly distance: number; level: number; maxLevel: number; nextLevelAt: number; rawScore: number };
type Scored = { readonly rawScore: number; score: number; best: number; highestMilestone: number };

const LEVELS: LevelRules<Scorer> = {
  span: spanForLevel,
  bonus: levelBonusForLevel,
  bank(state, points) {
    state.rawScore += points;
  },
};

export function spanForLevel(level: number): number {
  return LEVEL_SPAN_BASE + LEVEL_SPAN_STEP * Math.max(0, level);
}

/** @public */
export function levelBonusForLevel(level: number): number {
  return LEVEL_BONUS_BASE + LEVEL_BONUS_STEP * Math.max(0, level);
}

export function applyLevelUps(state: Scorer): LevelCheck {
  // From level 0 with the next level at 240, a distance of 510 climbs two levels: the bonuses are
  // 420 and 540, and the next level moves to 240 + 266 + 292 = 798.
  return climbLevels(state, LEVELS);
}

/** Updates the whole-number score after a batch of ticks. Returns the highest milestone newly reached. */
export function settleScore(state: Scored): number | null {
  // The fraction stays in `rawScore`, so small gains still add up over batches.
  state.score = Math.floor(state.rawScore);
  state.best = Math.max(state.best, state.score);
  return passMilestone(state, MILESTONES);
}
