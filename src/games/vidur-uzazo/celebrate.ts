/*
 * Turns the outcome of a batch of ticks or a hard drop into sounds, haptics and effects.
 * `celebrateOutcome` checks lines, milestone and level separately, so one outcome can set off all
 * three. The effects layer is reached through a ref that may be empty, hence the optional calls;
 * sounds and haptics play regardless.
 */
import { haptic } from '@/platform/haptics';
import { pointsText } from '@/play/kit/pointsText';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import type { LevelUp } from '@/play/progress/LevelBanner';
import { crossedTier } from '@/play/progress/masteryTiers';
import { SoundService } from '@/play/sound/SoundService';

import { blockOf } from './blocks';
import { type BlockDriftOutcome, COLS, ROWS } from './engine';

export type Stage = BoardEffects & {
  /** The side of a cell. */
  readonly cell: number;
  onLevelUp(levelUp: LevelUp): void;
};

/**
 * Three bursts spread over the row stand for all its cells; adding 0.5 aims each at the centre of
 * its cell.
 */
const SPARK_COLUMNS = [1, 7, 12];

/** Plays the sounds, effects and haptics for a batch of ticks or a hard drop. */
export function celebrateOutcome(outcome: BlockDriftOutcome, stage: Stage): void {
  // The sound of a cleared line replaces that of a settling piece.
  if (outcome.clearedRows.length > 0) celebrateLines(outcome, stage);
  else if (outcome.locked) SoundService.play('blockPlace');
  if (outcome.milestone) {
    stage.shake('heavy');
    stage.juice.current?.lottie('starBurst');
    SoundService.play('win');
  }
  if (outcome.leveledUp) celebrateLevel(outcome, stage);
}

function celebrateLines({ clearedRows, comboMult, scoreDelta, state }: BlockDriftOutcome, stage: Stage): void {
  const { cell, colors, shake } = stage;
  const juice = stage.juice.current;
  const [first = 0] = clearedRows;
  const { color } = blockOf(state.grid[first]?.find((colour) => colour !== 0) ?? 1);
  for (const row of clearedRows) {
    for (const col of SPARK_COLUMNS)
      juice?.burst((col + 0.5) * cell, (row + 0.5) * cell, { colors: [color], count: 10 });
  }
  const [x, y] = [(COLS * cell) / 2, (first + 0.5) * cell];
  juice?.float(x, y, pointsText(scoreDelta, comboMult), {
    color: colors.gameScoreFloat,
    fontSize: comboMult >= 2 ? 26 : 20,
  });
  // Plays faster as the combo grows: 1.06 at a combo of 1, and at most 1.36 from 6 on.
  SoundService.play('lineClear', { rate: 1 + Math.min(state.combo, 6) * 0.06 });
  haptic(clearedRows.length >= 2 ? 'heavy' : 'medium');
  // The second clearing piece in a row reaches 1.5, so a single clear shows no combo text.
  if (comboMult >= 1.5) {
    SoundService.play('combo');
    juice?.float(x, y - 30, `COMBO ×${comboMult}!`, { color: colors.tilePowerupBadge, fontSize: 18 });
  }
  if (clearedRows.length >= 2 || comboMult >= 2) shake(clearedRows.length >= 3 ? 'heavy' : 'medium');
}

function celebrateLevel({ level, levelBonus }: BlockDriftOutcome, { juice, cell, colors, onLevelUp }: Stage): void {
  onLevelUp({ level, tierUp: crossedTier(level - 1, level) });
  SoundService.play('win', { volume: 0.6 });
  haptic('heavy');
  juice.current?.confetti();
  if (levelBonus <= 0) return;
  const text = `LEVEL ${level}!  +${levelBonus}`;
  juice.current?.float((COLS * cell) / 2, (ROWS * cell) / 2 + 20, text, { color: colors.success, fontSize: 22 });
}
