/*
 * Turns the outcome of a pour into feedback, from a light cue for the liquid's arrival up to the
 * show for a solved board. It changes no game state: the outcome says what happened, and the
 * stage's layout says where to draw it.
 */
import { haptic } from '@/platform/haptics';
import { pointsText } from '@/play/kit/pointsText';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import type { PourOutcome } from './engine';
import { liquidOf } from './liquids';
import type { RackLayout } from './rackLayout';

export type Stage = BoardEffects & { readonly layout: RackLayout };

/** Plays the sounds, effects and haptics when the liquid arrives in the tube `to`. */
export function celebratePour(outcome: PourOutcome, to: number, stage: Stage): void {
  const { colors, shake, layout } = stage;
  const juice = stage.juice.current;
  const { x: left = 0, y: top = 0 } = layout.places[to] ?? {};
  const [x, y] = [left + layout.tubeWidth / 2, top + 0.28 * layout.tubeHeight];
  const middle = layout.width / 2;
  // The pitch rises with the combo up to six: a combo of 3 plays at 1.12, and 6 or more at 1.24.
  SoundService.play('coin', { rate: 1 + 0.04 * Math.min(6, outcome.state.combo) });
  haptic('light');
  juice?.burst(x, y, { colors: [colors[liquidOf(outcome.colour).color]] });
  if (outcome.tubeCompleted) {
    SoundService.play('win');
    haptic('medium');
    // The solve bonus has its own text below, so it is taken out here: 760 in all with a bonus of
    // 640 shows 120.
    const points = pointsText(outcome.scoreDelta - outcome.solveBonus, outcome.comboMultiplier);
    juice?.float(x, y, points, { color: colors.success, fontSize: 18 });
    juice?.lottie('starBurst');
  }
  if (outcome.undosGranted > 0) {
    juice?.float(middle, 24, `+${outcome.undosGranted} UNDO`, { color: colors.tilePowerupBadge, fontSize: 15 });
  }
  // Only a completed tube scores, so a milestone and a solved board already have its cue and its star burst.
  if (outcome.milestone) shake('light');
  if (outcome.solved) {
    juice?.confetti();
    juice?.lottie('levelComplete');
    juice?.float(middle, layout.tubeHeight, `BOARD SOLVED  +${outcome.solveBonus}`, {
      color: colors.success,
      fontSize: 20,
    });
  } else if (outcome.stuck) {
    // A stuck board shakes in either case, but the sound is left out when the run has ended.
    shake('medium');
    if (!outcome.ended) SoundService.play('lose');
  }
}
