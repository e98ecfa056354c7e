import { pow } from '@/games/seeded/maths';

/** Levels are 0-based here; the player sees one more. */

/** The highest tile that ends a level. */
export function targetForLevel(level: number): number {
  return 256 * pow(2, Math.max(0, level));
}

/** The number of locks that the board should hold at a display level (the first level is 1). */
export function locksForDisplayLevel(displayLevel: number): number {
  if (displayLevel < 3) return 0;
  return displayLevel === 3 ? 1 : Math.min(9, 3 + 2 * (displayLevel - 4));
}

export function bonusForLevel(level: number): number {
  return 200 + 150 * level;
}

const MILESTONES = [512, 1024, 2048, 4096, 8192] as const;

/** The highest milestone that is above `before` and at most `now`, or null. */
export function firstMilestoneCrossed(before: number, now: number): number | null {
  return MILESTONES.findLast((value) => value > before && value <= now) ?? null;
}

/** The score multiplier for a streak of consecutive merging moves. */
export function multiplierForStreak(streak: number): number {
  if (streak >= 4) return 2.5;
  if (streak === 3) return 2;
  return streak === 2 ? 1.5 : 1;
}
