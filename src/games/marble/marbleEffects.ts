/*
 * Turns the results of ticks, shots and blasts into sounds, haptics, poses, shakes, sparks and
 * floating texts. The three exported effect functions each take one kind of result and only read
 * it; the game state is never touched. Shots and blasts share `pop` for removed marbles and
 * `aftermath` for an emptied chain or a new level. Board places are shares of the stage's side and
 * become pixels here, by multiplying with `side`.
 */
import { floatInside } from '@/games/physics/floatInside';
import { haptic } from '@/platform/haptics';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import type { DezaPose } from './Deza';
import {
  type BoardPoint,
  MARBLE_D,
  type MarbleAdvanceResult,
  type MarbleBlastResult,
  type MarbleFireResult,
  PIVOT,
} from './engine';
import { marbleColor } from './marbleGame';

/** What the effects need to know about the stage. */
export type Stage = BoardEffects & {
  /**
   * Length of the square stage's side in pixels; board coordinates from 0 to 1 are scaled by it.
   */
  readonly side: number;
  holdPose(pose: DezaPose, ms: number): void;
};

/** How far the highest floating text starts above its anchor, in pixels. */
const HIGHEST_FLOAT = 48;

/** Plays the effects for a batch of ticks. When the chain reaches the pit, the room plays the sound and haptic. */
export function tickEffects(stage: Stage, result: MarbleAdvanceResult): void {
  const { jungleCyan, jungleGlow } = stage.colors;
  if (result.leveledUp) levelUp(stage, result);
  if (result.chainCleared > 0) {
    SoundService.play('combo');
    stage.holdPose('cheer', 500);
    // `chainCombo` is the highest combo in the batch, so several pops in one batch give a single
    // text.
    if (result.chainCombo >= 2) {
      stage.shake('light');
      announce(stage, `CHAIN ×${result.chainCombo}!`, -0.18, jungleCyan, 18);
    }
  }
  if (result.fullClear) {
    boardClear(stage, 'heavy');
    announce(stage, 'BOARD CLEAR!', 0, jungleGlow, 22);
    stage.holdPose('cheer', 1100);
  }
  if (result.milestone !== null) {
    stage.shake('light');
    SoundService.play('win');
  }
  if (result.reachedPit) {
    stage.shake('heavy');
    stage.holdPose('oops', 1600);
  }
}

/**
 * Picks one of three outcomes: marbles popped, the shot was refused for camping, or it merely hit.
 * A plain miss gives no feedback of its own.
 */
export function landingEffects(stage: Stage, result: MarbleFireResult): void {
  const { side, colors } = stage;
  const { cleared, landing, combo } = result;
  if (cleared > 0 && landing) {
    pop(stage, cleared, landing, cleared >= 4 ? 24 : 18);
    const sparks = [marbleColor(result.insertedColor, colors), colors.jungleGlow, colors.jungleCyan];
    const [x, y] = [landing.u * side, landing.v * side];
    // Bigger pops throw more sparks farther: three marbles give 13 sparks over 72, five give 15
    // over 80.
    stage.juice.current?.burst(x, y, { colors: sparks, count: 10 + cleared, distance: 60 + 4 * cleared });
    // Up to three smaller bursts are spread evenly on a circle around the landing, 0.088 of the
    // side away; with three they are 120 degrees apart.
    const around = Math.min(cleared, 3);
    const reach = 1.1 * MARBLE_D * side;
    for (let i = 0; i < around; i += 1) {
      const angle = (2 * Math.PI * i) / around;
      stage.juice.current?.burst(x + reach * Math.cos(angle), y + reach * Math.sin(angle), {
        colors: sparks,
        count: 6,
        distance: 42,
      });
    }
    // Placed at the full 48 pixels, above the `+n` text that `pop` puts at 22, so the two do not
    // cover each other.
    if (combo >= 2) floatAbove(stage, landing, HIGHEST_FLOAT, `×${combo} COMBO!`, colors.cta, 18);
  } else if (result.camped) {
    haptic('light');
    SoundService.play('button', { rate: 0.7 });
    stage.holdPose('oops', 600);
    // A refused shot has no landing when it would have reached no marble, and then there is no
    // point for the text.
    if (landing) floatAbove(stage, landing, 24, 'Aim elsewhere!', colors.gem1, 16);
  } else if (result.hit) {
    haptic('light');
  }
  aftermath(stage, result);
}

export function blastEffects(stage: Stage, result: MarbleBlastResult): void {
  const { side, colors } = stage;
  const { cleared, landing } = result;
  // Without a marble in reach, `landing` is null and the flags read by `aftermath` are false, so
  // nothing plays.
  if (landing) {
    pop(stage, cleared, landing, 18);
    const sparks = [colors.jungleGlow, colors.jungleCyan];
    stage.juice.current?.burst(landing.u * side, landing.v * side, {
      colors: sparks,
      count: 10 + 2 * cleared,
      distance: 60,
    });
  }
  aftermath(stage, result);
}

/** A text over the frog; `offset` is a share of the stage's side, downward. */
export function announce(stage: Stage, text: string, offset: number, color: string, fontSize: number): void {
  // A negative offset lifts the text: -0.1 on a side of 400 pixels is 40 pixels above the pivot.
  stage.juice.current?.float(PIVOT.u * stage.side, (PIVOT.v + offset) * stage.side, text, { color, fontSize });
}

function pop(stage: Stage, cleared: number, at: BoardPoint, fontSize: number): void {
  SoundService.play('combo');
  haptic(cleared >= 4 ? 'heavy' : 'medium');
  stage.holdPose('cheer', 500);
  floatAbove(stage, at, 22, `+${cleared}`, stage.colors.jungleCyan, fontSize);
}

function aftermath(stage: Stage, result: MarbleFireResult | MarbleBlastResult): void {
  if (result.fullClear) boardClear(stage, 'medium');
  if (result.leveledUp) levelUp(stage, result);
}

function boardClear(stage: Stage, shake: 'medium' | 'heavy'): void {
  stage.shake(shake);
  stage.juice.current?.lottie('starBurst');
  SoundService.play('win');
}

/**
 * Several levels gained at once give one announcement, with the final level and the summed bonus.
 * The state counts levels from 0, hence the added 1.
 */
function levelUp(stage: Stage, { level, levelBonus }: { readonly level: number; readonly levelBonus: number }): void {
  SoundService.play('win');
  haptic('heavy');
  stage.shake('light');
  stage.holdPose('cheer', 900);
  announce(stage, `LEVEL ${level + 1}!`, -0.1, stage.colors.cta, 30);
  if (levelBonus > 0) announce(stage, `+${levelBonus} bonus`, 0.04, stage.colors.jungleGlow, 22);
}

/** Stacks texts above one point. The point is clamped as for the highest text, so that they keep their spacing. */
function floatAbove(
  stage: Stage,
  { u, v }: BoardPoint,
  by: number,
  text: string,
  color: string,
  fontSize: number,
): void {
  const { side } = stage;
  // The clamp works on the topmost position, 48 pixels up; adding 48 back and subtracting `by`
  // then gives each text its own height.
  const [x, top] = floatInside({ x: u * side, y: v * side - HIGHEST_FLOAT }, text, { width: side, height: side });
  stage.juice.current?.float(x, top + HIGHEST_FLOAT - by, text, { color, fontSize });
}
