/*
 * Picks the guide steps for a level by turning its difficulty into a band number, which is an
 * index into lists of steps. The screen passes both functions to the guide hook.
 */
import type { GuideStep } from '@/play/progress/useGameGuide';

import { difficultyForPuzzle } from './engine';

/**
 * The order matters, because a name's position is its band.
 */
const BANDS = ['Easy', 'Medium', 'Hard', 'Expert'] as const;

/** `level` counts from 1. */
export function bandForLevel(level: number): number {
  // Level 3 is puzzle 2, which is Medium and so band 1. Level 0 is treated like level 1.
  return BANDS.indexOf(difficultyForPuzzle(Math.max(0, level - 1)));
}

/**
 * Expert is band 3, past the end of the three lists, so it takes the fallback. The steps are
 * declared further down, which works because they are read only when this is called.
 */
export function guideForLevel(level: number): readonly GuideStep[] {
  return (
    [
      [FILL, CHAIN, HINTS],
      [MEDIUM, CHAIN],
      [HARD, CHAIN],
    ][bandForLevel(level)] ?? [EXPERT, HINTS]
  );
}

const FILL: GuideStep = {
  icon: 'grid',
  title: 'Fill the grid',
  body: 'Tap a cell, then tap a number. Every row, every column and every 3×3 box must hold 1–9 exactly once. Solve the grid and a harder one takes its place.',
};
/**
 * The ×2.5 is plain text and has to be kept in step with the scoring.
 */
const CHAIN: GuideStep = {
  icon: 'flash',
  title: 'Correct answers chain',
  body: 'Each correct placement scores, and consecutive correct ones build a combo up to ×2.5. One wrong number resets the chain to ×1 — so on a cell you are unsure of, it pays to work elsewhere first.',
};
const HINTS: GuideStep = {
  icon: 'lightbulb-on',
  title: 'Hints are free — and finite',
  body: 'The Hint button fills one correct cell. It costs you no points and does not break your combo; you simply have a limited number of them, and the badge shows how many are left.',
};
const MEDIUM: GuideStep = {
  icon: 'speedometer',
  title: 'Medium grids now',
  body: 'More cells start blank from here. Scan for the row, column or box that already has the most numbers — that is where the next certain answer is hiding.',
};
const HARD: GuideStep = {
  icon: 'chess-queen',
  title: 'Hard — no more easy cells',
  body: 'At this level there is rarely an obvious cell. Pick a NUMBER instead of a cell: find where a 7 can and cannot go across the whole grid, and the one box with a single option is your answer.',
};
const EXPERT: GuideStep = {
  icon: 'trophy-variant',
  title: 'Expert and beyond',
  body: 'The grids keep getting emptier and the clock keeps running. Protect the combo above all — a long clean chain is worth far more than a fast guess, and one wrong number costs you the multiplier you have been building.',
};
