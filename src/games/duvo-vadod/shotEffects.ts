/*
 * Turns the moments of a shot into particles, shakes, sounds and haptics. Positions arrive in
 * table units and are multiplied by pxPerUnit before drawing. Strikes and sinking balls have their
 * own entry points, while tickEffects takes the result of a batch of ticks and passes a settled
 * shot on to shotEffects.
 */
import { floatInside } from '@/games/physics/floatInside';
import { haptic } from '@/platform/haptics';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import { type PoolAdvanceResult, type ShotSummary, TABLE_H, TABLE_W } from './engine';
import type { Sink } from './sinks';

/** What the effects need to know about the table. */
export type Felt = BoardEffects & { readonly pxPerUnit: number };

export function strikeEffects(felt: Felt, { x, y }: { readonly x: number; readonly y: number }, power: number): void {
  const { pxPerUnit, colors } = felt;
  felt.juice.current?.burst(x * pxPerUnit, y * pxPerUnit, {
    colors: [colors.poolCue, colors.cta],
    count: Math.round(6 + 14 * power),
  });
  // The shake and the haptic have separate thresholds: a power of 0.68 gives a medium shake but a
  // heavy haptic.
  felt.shake(power > 0.7 ? 'heavy' : power > 0.4 ? 'medium' : 'light');
  SoundService.play('pop', { rate: 0.8 + 0.5 * power });
  haptic(power > 0.66 ? 'heavy' : 'medium');
}

/** Plays the effects for an object ball that has reached the middle of its pocket. */
export function potEffects(felt: Felt, { pocket, color }: Sink): void {
  const { pxPerUnit, colors } = felt;
  const [x, y] = [pocket.x * pxPerUnit, pocket.y * pxPerUnit];
  felt.juice.current?.burst(x, y, { colors: [color, colors.tilePowerupBadge], count: 18 });
  const size = { width: TABLE_W * pxPerUnit, height: TABLE_H * pxPerUnit };
  // The shot's real points are known only once the balls rest: a single pot that brings the streak
  // to 3 scores 200.
  felt.juice.current?.float(...floatInside({ x, y: y - 14 }, '+100', size), {
    color: colors.gameScoreFloat,
    fontSize: 18,
  });
  SoundService.play('coin');
  haptic('light');
}

/** Plays the effects for a batch of ticks. The room announces the end of a run, so nothing else plays then. */
export function tickEffects(felt: Felt, { scratchedNow, shotSummary, milestone }: PoolAdvanceResult): void {
  if (scratchedNow) {
    SoundService.play('pop', { rate: 0.5 });
    felt.shake('light');
  }
  // This return stays below the scratch block, so the cue ball's drop is still heard when it ends
  // the run.
  if (shotSummary?.completed || shotSummary?.foulOut) return;
  if (shotSummary) shotEffects(felt, shotSummary);
  if (milestone === null) return;
  felt.shake('heavy');
  felt.juice.current?.lottie('starBurst');
  SoundService.play('win');
}

/**
 * The first matching branch wins, so a shot that clears the level shows no praise text, even with
 * several pots.
 */
function shotEffects(felt: Felt, { levelCleared, pottedCount, streak, comboMult }: ShotSummary): void {
  const { pxPerUnit, colors } = felt;
  const praise = (text: string) =>
    felt.juice.current?.float((TABLE_W / 2) * pxPerUnit, 0.4 * TABLE_H * pxPerUnit, text, {
      color: colors.tilePowerupBadge,
      fontSize: 20,
    });
  if (levelCleared) {
    SoundService.play('win');
    haptic('medium');
    felt.shake('medium');
    felt.juice.current?.lottie('starBurst');
  } else if (pottedCount > 1) {
    SoundService.play('combo', { rate: 1.1 });
    praise(`${pottedCount}× POT!`);
    felt.shake('medium');
  } else if (pottedCount > 0 && streak >= 2) {
    // The playback rate rises from 1.12 at a streak of 2 to 1.36 at 6, then stays there.
    SoundService.play('combo', { rate: 1 + Math.min(streak, 6) * 0.06 });
    praise(`STREAK ×${comboMult}!`);
  }
}
