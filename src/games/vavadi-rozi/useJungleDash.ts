/*
 * Drives a run in the room and turns what the engine reports into things the player sees, hears
 * and feels. Distance and the runner's height go into shared values as the board changes, so they
 * can move without a render; slower state passes through the draw key. Events from ticks go to one
 * function that picks sounds, haptics and effects, all placed with the same stage layout that the
 * hook returns for drawing.
 */
import { useSharedValue } from 'react-native-reanimated';

import { useRunBoosters } from '@/games/runner-kit/screen/useRunBoosters';
import { BONUS_COLOR, type RunEffects } from '@/games/runner-kit/screen/useRunEffects';
import { DRAW_EVERY_MS, useRunRoom } from '@/games/runner-kit/screen/useRunRoom';
import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import type { AppThemeColors } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { haptic } from '@/platform/haptics';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useRoomParts } from '@/play/attempt/useGameRoom';
import { SoundService } from '@/play/sound/SoundService';

import {
  boosterShield,
  boosterSlow,
  comboMultiplier,
  inFinalMinute,
  type JungleDashEvents,
  type JungleDashState,
} from './engine';
import { gameRules } from './gameRules';
import { jungleGuide } from './guide';
import { type StageLayout, stageLayout } from './stageLayout';

const GAME: RoomGame<JungleDashState, JungleDashEvents> = {
  ...gameRules,
  drawEveryMs: DRAW_EVERY_MS,
  // Distance and height are left out because they would change the key at nearly every tick;
  // `onBoard` carries them instead. A runner on the ground at level 0 without a shield gives
  // `0|true|false|0`, and a jump turns the first `true` into `false`.
  drawKey: (state) => `${state.level}|${state.onGround}|${state.ducking}|${state.shieldCharges}`,
};
const BOOSTS = { shield: boosterShield, slowTime: boosterSlow };

/** A run of Vavadi Rozi: the values that change in every frame, and the sounds and effects for the engine's events. */
export function useJungleDash(props: RoomProps) {
  const { colors } = useAppTheme();
  const stage = stageLayout(useRunWindow());
  const run = useRunRoom(GAME, props, jungleGuide);
  const { room, guide, effects } = run;
  const tray = useRunBoosters(run, BOOSTS, overRunner(stage, 0.5));
  const distance = useSharedValue(0);
  const runnerY = useSharedValue(0);

  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    onBoard(state) {
      distance.set(state.distance);
      runnerY.set(state.runnerY);
    },
    onTicks: (events) => showEvents(events, effects, stage, colors),
  });

  return { run, stage, tray, distance, runnerY };
}

/** The point `heroSizes` hero heights above the ground, over the runner. */
function overRunner({ runnerX, ground, heroSize }: StageLayout, heroSizes: number) {
  // y grows downwards, so subtracting raises the point. On a stage 400 high the ground is at 288
  // and the hero is 100 tall, so 0.5 gives 288 - 50 = 238.
  return { x: runnerX, y: ground - heroSizes * heroSize };
}

function showEvents(events: JungleDashEvents, effects: RunEffects, stage: StageLayout, colors: AppThemeColors): void {
  const banner = { x: stage.width / 2, y: 0.3 * stage.height };
  if (effects.finalMinute(inFinalMinute(events.state.tickCount), banner)) haptic('heavy');
  if (events.leveledUp) effects.levelUp(events, banner, { color: colors.jungleCyan, fontSize: 28, bonusSize: 20 });
  if (events.shieldUsedNow) effects.shieldHit(overRunner(stage, 0.5), 22);
  if (events.clearedNow > 0) SoundService.play('coin', { volume: 0.4 });
  if (events.pickupsNow > 0) {
    // The suffix shows only from a combo of 6: 6 to 11 give ×2, and 12 or more give ×3, the cap.
    const times = comboMultiplier(events.state.combo);
    SoundService.play('coin', { volume: 0.6 });
    haptic('light');
    effects.float(overRunner(stage, 1.1), `+${events.pickupPoints}${times > 1 ? ` ×${times}` : ''}`, BONUS_COLOR, 18);
  } else if (events.comboBroken) {
    // Reached only if these events took no pickup, so this text can't cover the points, which
    // float from the same spot.
    effects.float(overRunner(stage, 1.1), 'Combo lost', '#FF9A8B', 14);
  }
  if (events.milestone) effects.milestone();
  if (events.crashed) {
    effects.shake('heavy');
    effects.burst(overRunner(stage, 0.4), [colors.gem5, colors.gem2, '#FF7A2A'], 18);
  }
}
