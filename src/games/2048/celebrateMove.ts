import { haptic } from '@/platform/haptics';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { SoundService } from '@/play/sound/SoundService';
import type { AppThemeColors } from '@/shell/kit/themes';

import type { BoardGrid } from './boardGrid';
import { type Game2048MoveResult, WIN_VALUE } from './engine';
import { tileColor } from './tileLook';

type Stage = {
  readonly juice: JuiceOverlayHandle | null;
  readonly grid: BoardGrid;
  readonly colors: AppThemeColors;
  shake(level: 'medium'): void;
};

/** What a move that moved something sounds, looks and feels like. */
export function celebrateMove(result: Game2048MoveResult, { juice, grid, colors, shake }: Stage): void {
  const { mergedAt, comboMultiplier, scoreDelta, milestone } = result;
  const last = mergedAt.at(-1);
  if (last) {
    const isCombo = comboMultiplier >= 2;
    haptic(isCombo ? 'heavy' : 'medium');
    SoundService.play('merge', { rate: 1 + Math.min(6, result.state.mergeStreak) * 0.06 });
    for (const { row, col, value } of mergedAt.slice(-2)) {
      const { x, y } = grid.centreOf(row, col);
      juice?.burst(x, y, { colors: [tileColor(colors, value)] });
    }
    const { x, y } = grid.centreOf(last.row, last.col);
    const points = comboMultiplier > 1 ? `+${scoreDelta}  ×${comboMultiplier}` : `+${scoreDelta}`;
    const fontSize = isCombo ? 26 : 20;
    // At the board's edge the text stays on the screen.
    const half = points.length * fontSize * 0.3;
    juice?.float(Math.min(grid.side - half, Math.max(half, x)), y, points, { color: colors.cta, fontSize });
  } else {
    haptic('light');
  }
  if (milestone) {
    shake('medium');
    juice?.lottie(milestone >= WIN_VALUE ? 'levelComplete' : 'starBurst');
    SoundService.play('win');
  }
  if (result.wonOnThisMove) juice?.confetti();
  if (result.leveledUp) celebrateLevel(result, juice, grid.side / 2, colors);
}

function celebrateLevel(
  { level, levelBonus, locksAdded }: Game2048MoveResult,
  juice: JuiceOverlayHandle | null,
  middle: number,
  colors: AppThemeColors,
): void {
  SoundService.play('win', { volume: 0.6 });
  haptic('heavy');
  juice?.confetti();
  juice?.float(middle, middle, `LEVEL ${level + 1}!  +${levelBonus}`, { color: colors.success, fontSize: 24 });
  if (locksAdded > 0) {
    const locks = `+${locksAdded} lock${locksAdded > 1 ? 's' : ''}`;
    juice?.float(middle, middle + 34, locks, { color: colors.tilePowerupBadge, fontSize: 16 });
  }
}
