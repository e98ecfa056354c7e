/*
 * Turns the scoring constants of two engines into short lines with an icon that tell the player
 * what earns or costs points, to be looked up by slug. The texts are built once, when the module
 * loads, so importing it loads both engines too. Where an engine counts from zero, the text adds
 * one: a level index of 4 reads as level 5.
 */
import * as rivu from '@/games/rivu-zizi/engine';
import * as sudoku from '@/games/sudoku/engine';
import type { IconName } from '@/kit/controls/Icon';

export type ExtraPointsLine = { readonly icon: IconName; readonly line: string };

/** Worded from the engines' own constants, so that the page can't state other numbers than the game pays. */
const SCORE_BOOSTERS: Readonly<Record<string, readonly ExtraPointsLine[] | undefined>> = {
  'rivu-zizi': [
    {
      icon: 'star',
      line: `Stardust: +${rivu.MOTE_SCORE} each, and it fills Surge (about ${Math.ceil(rivu.SURGE_FULL / rivu.SURGE_PER_MOTE)} fill it)`,
    },
    {
      icon: 'flash',
      line: `Surge: tap when full. Safe, +${rivu.SURGE_SMASH_SCORE} per smash, ×${rivu.SURGE_SPEED_MULT} speed (×${rivu.SURGE_LATE_MULT} from level ${rivu.SURGE_LATE_FROM_LEVEL_INDEX + 1})`,
    },
    {
      icon: 'magnet',
      line: `Magnet: pulls stardust in for ${Math.round(rivu.MAGNET_TICKS / rivu.TICKS_PER_SECOND)} s`,
    },
    { icon: 'shield', line: 'Shield: saves one crash, no penalty' },
    {
      icon: 'trophy',
      line: `Level up: +${rivu.LEVEL_BONUS_BASE} plus ${rivu.LEVEL_BONUS_STEP} for each level reached`,
    },
    {
      icon: 'timer',
      line: `Final minute: from ${rivu.FINAL_MINUTE_FROM_S / 60}:00 the run speeds up ${Math.round((rivu.FINAL_MINUTE_SPEED_MULT - 1) * 100)}%. More distance, more points`,
    },
  ],
  sudoku: [
    { icon: 'checkmark-circle', line: `Each correct number: +${sudoku.BASE_CORRECT}, more on a streak` },
    {
      icon: 'trophy',
      line: `Finish a board: +${sudoku.COMPLETE_BASE} plus ${sudoku.COMPLETE_PER_CELL} for each cell you filled`,
    },
    {
      icon: 'bulb',
      line: `A free hint every ${sudoku.EARN_HINT_EVERY} correct numbers (hold up to ${sudoku.HINT_CAP})`,
    },
    { icon: 'close-circle', line: `A wrong number costs ${sudoku.PENALTY_WRONG} and breaks your streak` },
  ],
};

/**
 * A game without lines gets an empty list, not undefined, so the caller can map over it unchecked.
 * That list is a new array at each call, so don't rely on its identity.
 */
export function boostersFor(slug: string): readonly ExtraPointsLine[] {
  return SCORE_BOOSTERS[slug] ?? [];
}
