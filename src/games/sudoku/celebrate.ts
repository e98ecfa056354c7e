/*
 * Turns the result of a digit or a hint into sound, haptics and effects over the board, and leaves
 * the game state alone. Positions come from the stage's layout. Both paths end in the same
 * celebration when the grid is completed. The effects ref may be empty, in which case sounds and
 * haptics still play.
 */
import { haptic } from '@/platform/haptics';
import { pointsText } from '@/play/kit/pointsText';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import type { SudokuHintResult, SudokuPlaceResult } from './engine';
import type { GridLayout } from './gridLayout';

export type Stage = BoardEffects & { readonly layout: GridLayout };

/** Plays the sound, effects and haptic for an accepted digit. */
export function celebrateDigit(result: SudokuPlaceResult, cell: number, stage: Stage): void {
  const { colors, shake, layout } = stage;
  const juice = stage.juice.current;
  const { x, y } = layout.centreOf(cell);
  // A refused digit also has `correct` false, so callers must hold it back or it would play as a
  // mistake.
  if (!result.correct) {
    SoundService.play('lose');
    haptic('heavy');
    shake('medium');
    juice?.float(x, y, '✕', { color: colors.danger, fontSize: 26 });
    return;
  }
  const { state, scoreDelta, completionBonus, comboMultiplier } = result;
  const middle = layout.side / 2;
  // The pitch climbs with the streak: 1.05 at a combo of 1, up to 1.3 from 6 on.
  SoundService.play('coin', { rate: 1 + Math.min(6, state.combo) * 0.05 });
  haptic(comboMultiplier >= 2 ? 'heavy' : 'light');
  juice?.burst(x, y, { colors: [colors.success] });
  // The bonus is floated separately below, so it is taken off here: 765 with a bonus of 675 shows
  // 90.
  juice?.float(x, y, pointsText(scoreDelta - completionBonus, comboMultiplier), { color: colors.cta, fontSize: 18 });
  if (result.hintGranted) {
    SoundService.play('powerup');
    juice?.float(middle, 30, '+1 HINT', { color: colors.tilePowerupBadge, fontSize: 16 });
  }
  if (result.milestone) {
    shake('light');
    juice?.lottie('starBurst');
  }
  if (!result.completed) return;
  celebrateGrid(stage);
  juice?.float(middle, middle, `PUZZLE SOLVED  +${completionBonus}`, { color: colors.success, fontSize: 22 });
}

/**
 * Needs an applied hint, since a refused one has index -1, whose centre lies outside the grid.
 */
export function celebrateHint({ index, completed }: SudokuHintResult, stage: Stage): void {
  const { x, y } = stage.layout.centreOf(index);
  SoundService.play('powerup');
  haptic('medium');
  stage.juice.current?.burst(x, y, { colors: [stage.colors.tilePowerupBadge], count: 12 });
  if (completed) celebrateGrid(stage);
}

function celebrateGrid({ juice }: Stage): void {
  SoundService.play('win');
  juice.current?.confetti();
  juice.current?.lottie('levelComplete');
}
