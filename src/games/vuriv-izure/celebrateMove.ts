/*
 * Turns the outcome of an accepted move into sounds, haptics and effects on the overlay, without
 * changing any game state. Positions come from the grid and most colours from the theme. The
 * checks are independent of one another, so one move can set off several of them. The overlay's
 * ref may be empty, in which case its effects are skipped while sounds and haptics still play.
 */
import { cellCentre, type CellGrid } from '@/games/cellGrid';
import { gemColor } from '@/games/physics/gemColor';
import { lighten } from '@/kit/theme/lighten';
import { haptic } from '@/platform/haptics';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import { type Cell, COLOURS, type MoveOutcome, ROWS } from './engine';
import { crateColor } from './gems';

export type Stage = BoardEffects & { readonly grid: CellGrid };

/** Small, so that the overlay's budget of particles reaches every cell of a long cascade. */
const BURST = { count: 6, distance: 44 };

/** Plays the sounds, effects and haptics for an accepted swap or hammer blow. */
export function celebrateMove(outcome: MoveOutcome, { juice: { current: juice }, shake, colors, grid }: Stage): void {
  const floatAt = (cell: Cell, text: string, color: string, fontSize: number) =>
    juice?.float(...cellCentre(grid, cell), text, { color, fontSize });
  // The rate rises by 0.05 for each cascade and stops at six: one cascade plays at 1.05, six or
  // more at 1.3.
  SoundService.play('coin', { rate: 1 + 0.05 * Math.min(6, outcome.cascades) });
  haptic('light');
  for (const cell of outcome.clearCells) {
    // The colour follows from the cell's place and not from the gem that was there, so cells side
    // by side get different ones.
    juice?.burst(...cellCentre(grid, cell), { ...BURST, colors: [gemColor((cell.row + cell.col) % COLOURS, colors)] });
  }
  if (outcome.specialsCreated > 0) SoundService.play('powerup');
  if (outcome.goldCollected > 0) {
    // One text stands for all the gold of the move, at the first cleared cell, or at the top left
    // when no cell was cleared.
    floatAt(outcome.clearCells[0] ?? { row: 0, col: 0 }, `+${outcome.goldCollected} GOLD`, colors.cta, 16);
  }
  // The sound plays once however many crates break, while each crate gets its own text.
  if (outcome.cratesSmashed > 0) SoundService.play('button');
  for (const cell of outcome.crateCells) floatAt(cell, '+1', lighten(crateColor(colors), 0.3), 14);
  if (outcome.crownsCollected > 0) {
    SoundService.play('win');
    haptic('medium');
    // Without a crown cell the text falls back to the bottom row, where crowns leave the board.
    floatAt(outcome.crownCells[0] ?? { row: ROWS - 1, col: 0 }, 'CROWNED!', colors.cta, 18);
  }
  // One condition for both causes, so a crown that also clears the level gives confetti once.
  if (outcome.crownsCollected > 0 || outcome.levelCleared) juice?.confetti();
  if (outcome.reshuffled) juice?.float(grid.width / 2, 24, 'Shuffled!', { color: colors.accentBlue, fontSize: 14 });
  if (outcome.cascades >= 3 || outcome.milestone !== null) {
    shake('medium');
    juice?.lottie('starBurst');
  }
  if (outcome.levelCleared) {
    SoundService.play('win');
    juice?.lottie('levelComplete');
    // The new level counts from 0, so it equals the displayed number of the level just cleared.
    const text = `LEVEL ${outcome.state.level} CLEAR  +${outcome.levelBonus}`;
    juice?.float(grid.width / 2, grid.height / 2, text, { color: colors.success, fontSize: 20 });
  }
}
