/*
 * Chooses the guide's steps for a level: the basics at first, the boosters from the second band
 * on.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

/** `level` counts from 0; the second band begins with the first booster award. */
export function bandForLevel(level: number): number {
  // Levels 0 and 1 fall in the first band, 2 and up in the second.
  return level < 2 ? 0 : 1;
}

export function guideForLevel(level: number): readonly GuideStep[] {
  return bandForLevel(level) === 0 ? BASICS : BOOSTERS;
}

/**
 * These constants stand below the function that uses them, which works because it reads them only
 * when called. The quotas in the text are typed by hand and must follow the rules if those change.
 */
const BASICS: readonly GuideStep[] = [
  {
    icon: 'gesture-swipe-horizontal',
    title: 'Fit the pieces',
    body: 'Drag to slide the falling piece, tap to rotate, flick down to hard-drop. Fill a whole row to clear it for points.',
  },
  {
    icon: 'stairs-up',
    title: 'Clear lines to level up',
    body: 'Each level asks for a few more cleared lines than the last (5, then 7, then 9 …). Hit the quota to level up, bank a bonus, and speed things up a notch. The round ends if the stack reaches the top or the timer runs out.',
  },
];

const BOOSTERS: readonly GuideStep[] = [
  {
    icon: 'flash',
    title: 'Boosters unlocked',
    body: 'You now earn a booster every few levels. Line-Bomb wipes the lowest row when the stack creeps up; Slow-Mo slows the fall for a few seconds so you can place a tricky piece. Tap one to use it.',
  },
  {
    icon: 'speedometer',
    title: 'It gets faster',
    body: 'Pieces drift down a little quicker each level until the speed plateaus around Level 20 — keep your stack low and chain line-clears for combo multipliers.',
  },
];
