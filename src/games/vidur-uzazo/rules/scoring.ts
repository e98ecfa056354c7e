import { clamp } from '@/games/seeded/clamp';

/** Points, levels and speed. Levels begin at 1 and have no end. */

/** Points for 0 to 4 lines cleared by one piece. */
export const LINE_SCORES = [0, 100, 300, 500, 800] as const;
export const SOFT_DROP_POINTS = 1;
export const HARD_DROP_POINTS = 2;
export const MILESTONES = [2000, 10000, 25000, 50000, 100000] as const;

/** Ticks in which a piece falls one row, at level 1 and at the fastest. */
export const START_PERIOD = 72;
export const MIN_PERIOD = 10;
const PERIOD_STEP = 3;

const COMBO_MULTIPLIERS = [1, 1.5, 2, 2.5, 3] as const;

/** The lines needed to complete a level. */
export function LINE_QUOTA(level: number): number {
  return 3 + 2 * level;
}

export function levelForLines(lines: number): number {
  let level = 1;
  while (lines >= linesBefore(level + 1)) level += 1;
  return level;
}

export function linesIntoLevel(lines: number, level: number): { done: number; quota: number } {
  return { done: Math.max(0, lines - linesBefore(level)), quota: LINE_QUOTA(level) };
}

/** The sum of the quotas of all lower levels. */
function linesBefore(level: number): number {
  return (level - 1) * (level + 3);
}

export function levelBonusFor(level: number): number {
  return 150 + 80 * level;
}

export function gravityPeriod(level: number): number {
  return Math.max(MIN_PERIOD, START_PERIOD - PERIOD_STEP * (level - 1));
}

export function multForCombo(step: number): number {
  return COMBO_MULTIPLIERS[clamp(step, 0, 4)] ?? 1;
}
