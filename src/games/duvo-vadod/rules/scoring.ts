import { clamp } from '@/games/seeded/clamp';

import { rackLevel, spotCue } from './rack';
import { type Draft, objectCount } from './state';

export const MAX_LEVEL = 20;
export const LIVES_MAX = 9;

export const POT_POINTS = 100;
export const SCRATCH_PENALTY = 50;
export const LEVEL_CLEAR_BASE = 200;

/** The score multiplier, by the number of consecutive potting shots. */
export const COMBO_TABLE = [1, 1, 1.5, 2, 2.5, 3, 3.5, 4] as const;
export const MILESTONES = [2000, 10000, 50000, 150000, 400000] as const;

export type ShotSummary = {
  /** Object balls potted, including those of a scratch. */
  readonly pottedCount: number;
  /** The cue ball dropped. */
  readonly scratched: boolean;
  /** The change in score. A penalty is reported in full, even when the score stopped at 0. */
  readonly scoreDelta: number;
  readonly streak: number;
  readonly comboMult: number;
  readonly lifeLost: boolean;
  readonly lifeGained: boolean;
  readonly levelCleared: boolean;
  /** The level after the shot. */
  readonly newLevel: number;
  /** The scratch took the last life. */
  readonly foulOut: boolean;
  /** The last level was cleared. */
  readonly completed: boolean;
};

export function multForStreak(streak: number): number {
  return COMBO_TABLE[clamp(streak, 0, COMBO_TABLE.length - 1)] ?? 1;
}

/** The bonus for potting several balls with one shot. */
export function multiPotBonus(count: number): number {
  return count > 1 ? 1 + 0.3 * (count - 1) : 1;
}

/** Scores a shot whose balls have come to rest; may rack the next level or end the run. */
export function finalizeShot(state: Draft): ShotSummary {
  const { pottedThisShot: pottedCount, scratchedThisShot: scratched } = state;
  let scoreDelta = 0;
  state.ballsPottedThisLevel += pottedCount;
  if (scratched) {
    state.livesLeft -= 1;
    spotCue(state);
    scoreDelta = -SCRATCH_PENALTY;
  }
  if (!scratched && pottedCount > 0) {
    state.streak += 1;
    state.comboMult = multForStreak(state.streak);
    scoreDelta = Math.round(POT_POINTS * pottedCount * state.comboMult * multiPotBonus(pottedCount));
  } else {
    state.streak = 0;
    state.comboMult = 1;
  }
  state.score = Math.max(0, state.score + scoreDelta);
  state.shots += 1;
  state.moving = false;

  const foulOut = scratched && state.livesLeft <= 0;
  const levelCleared = !foulOut && objectCount(state) === 0;
  const lifeGained = levelCleared && state.livesLeft < LIVES_MAX;
  const completed = levelCleared && state.level >= MAX_LEVEL;
  if (levelCleared) {
    const bonus = LEVEL_CLEAR_BASE * state.level;
    state.score += bonus;
    scoreDelta += bonus;
    if (lifeGained) state.livesLeft += 1;
    if (!completed) rackLevel(state, state.level + 1);
  }
  if (foulOut || completed) {
    state.isOver = true;
    state.outcome = completed ? 'completed' : 'foul-out';
  }
  state.best = Math.max(state.best, state.score);
  return {
    pottedCount,
    scratched,
    scoreDelta,
    streak: state.streak,
    comboMult: state.comboMult,
    lifeLost: scratched,
    lifeGained,
    levelCleared,
    newLevel: state.level,
    foulOut,
    completed,
  };
}
