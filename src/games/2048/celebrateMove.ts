/*
 * Turns the result of a move into feedback. Haptics, sounds and the shake fire at once, while
 * visual effects are held back until the tiles meet. Merge effects hand that delay to the overlay;
 * milestone and level-up effects wait on a timer here. Nothing in it changes the game state.
 */
import type { AppThemeColors } from '@/kit/theme/themes';
import { haptic } from '@/platform/haptics';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { pointsText } from '@/play/kit/pointsText';
import { SoundService } from '@/play/sound/SoundService';

import type { BoardGrid } from './boardGrid';
import { type Game2048MoveResult, WIN_VALUE } from './engine';
import { tileColor } from './tileLook';

type Stage = {
  /**
   * May be null: the drawing is then skipped, but sounds and haptics still play.
   */
  readonly juice: JuiceOverlayHandle | null;
  readonly grid: BoardGrid;
  readonly colors: AppThemeColors;
  shake(level: 'medium'): void;
};

/** When the sliding tiles meet. Effects wait until then, so that mounting them doesn't delay the slide. */
const IMPACT_MS = 80;

/** Plays the sounds, haptics and effects of an accepted move. */
export function celebrateMove(result: Game2048MoveResult, stage: Stage): void {
  const { comboMultiplier, leveledUp, milestone, mergedAt, state } = result;
  const hasMerged = mergedAt.length > 0;
  haptic(!hasMerged ? 'light' : comboMultiplier >= 2 ? 'heavy' : 'medium');
  // The streak already includes this move, so the first merge plays at 1.06. The cap of 6 stops
  // the pitch at 1.36.
  if (hasMerged) SoundService.play('merge', { rate: 1 + Math.min(6, state.mergeStreak) * 0.06 });
  if (milestone) {
    stage.shake('medium');
    SoundService.play('win');
  }
  if (leveledUp) {
    SoundService.play('win', { volume: 0.6 });
    haptic('heavy');
  }
  if (hasMerged) drawMerges(result, stage);
  if (milestone || leveledUp) setTimeout(() => drawMilestone(result, stage), IMPACT_MS);
}

function drawMerges(
  { mergedAt, comboMultiplier, scoreDelta }: Game2048MoveResult,
  { juice, grid, colors }: Stage,
): void {
  // A move can merge up to ten pairs, two in each of five lines, so bursts are limited to the last
  // two.
  for (const { row, col, value } of mergedAt.slice(-2)) {
    const { x, y } = grid.centreOf(row, col);
    juice?.burst(x, y, { colors: [tileColor(colors, value)], delayMs: IMPACT_MS });
  }
  const last = mergedAt.at(-1);
  if (!last) return;
  const { x, y } = grid.centreOf(last.row, last.col);
  // The whole move's points appear once, at the last merge, rather than being split between cells.
  const points = pointsText(scoreDelta, comboMultiplier);
  const fontSize = comboMultiplier >= 2 ? 26 : 20;
  juice?.float(x, y, points, { color: colors.cta, fontSize, delayMs: IMPACT_MS });
}

function drawMilestone(result: Game2048MoveResult, { juice, grid, colors }: Stage): void {
  const { milestone, level, levelBonus, locksAdded } = result;
  if (milestone) juice?.lottie(milestone >= WIN_VALUE ? 'levelComplete' : 'starBurst');
  // A winning move that also levels up fires confetti twice, here and below.
  if (result.wonOnThisMove) juice?.confetti();
  if (!result.leveledUp) return;
  const middle = grid.side / 2;
  juice?.confetti();
  // The level counts from 0 and is shown from 1. The locks float sits 34 points lower so that the
  // two texts don't overlap.
  juice?.float(middle, middle, `LEVEL ${level + 1}!  +${levelBonus}`, { color: colors.success, fontSize: 24 });
  if (locksAdded > 0) {
    const locks = `+${locksAdded} lock${locksAdded > 1 ? 's' : ''}`;
    juice?.float(middle, middle + 34, locks, { color: colors.tilePowerupBadge, fontSize: 16 });
  }
}
