/*
 * Connects the engine of a run with its screen. Moves go through the room to the engine; the
 * events of each batch of ticks come back and become sounds, shakes and haptics. The jump height
 * and the slide go into shared values, which can drive the runner's animation without rendering
 * the component again.
 */
import { useSharedValue } from 'react-native-reanimated';

import type { LaneMoves } from '@/games/runner-kit/screen/laneDrag';
import { type MoveRoom, playMove, swish, verticalMoves } from '@/games/runner-kit/screen/playMove';
import type { RunEffects } from '@/games/runner-kit/screen/useRunEffects';
import { DRAW_EVERY_MS, useRunRoom } from '@/games/runner-kit/screen/useRunRoom';
import { type Size, useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { haptic } from '@/platform/haptics';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useRoomParts } from '@/play/attempt/useGameRoom';
import { SoundService } from '@/play/sound/SoundService';

import { inFinalMinute, jump, slide, swipe, type TempleDashEvents, type TempleDashState } from './engine';
import { gameRules } from './gameRules';
import { templeGuide } from './guide';

export const TEMPLE_ACCENT = '#34E0D6';

const GAME: RoomGame<TempleDashState, TempleDashEvents> = {
  ...gameRules,
  drawEveryMs: DRAW_EVERY_MS,
  // `slide` enters only as on or off, so its countdown doesn't change the key on every tick.
  // Distance and score are left out, since they change all the time.
  drawKey: (state) => `${state.level}|${state.lane}|${state.onGround}|${state.slide > 0}|${state.turnArmed}`,
  // Time for the fall, or for the pack to rise over the explorer.
  sheetDelayMs: 1300,
};

/** A run of Zevova Duvi: the player's moves, and the sounds and effects for the engine's events. */
export function useTempleDash(props: RoomProps) {
  const window = useRunWindow();
  const run = useRunRoom(GAME, props, templeGuide);
  const { room, guide, effects } = run;
  const jumpY = useSharedValue(0);
  const isSliding = useSharedValue(false);

  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    // Copies the two values from each state handed over, so they follow the engine and are not
    // animated on their own.
    onBoard(state) {
      jumpY.set(state.jumpY);
      isSliding.set(state.slide > 0);
    },
    onTicks: (events) => showEvents(events, effects, window),
  });

  return { run, jumpY, isSliding, moves: movesOf(room.board) };
}

function movesOf(room: MoveRoom<TempleDashState>): LaneMoves {
  return {
    ...verticalMoves(room, jump, slide),
    step(dir) {
      // Read before the move, since `room.live()` returns the changed state afterwards. If the
      // swipe changed `turnArmed`, it armed a corner and sounds stronger than a plain lane change;
      // a refused swipe makes no sound here.
      const { turnArmed } = room.live();
      if (!playMove(room, (state) => swipe(state, dir), 'swipe', dir)) return;
      if (room.live().turnArmed === turnArmed) swish(0.4);
      else swish(0.55, 'medium');
    },
  };
}

function showEvents(events: TempleDashEvents, effects: RunEffects, { width, height }: Size): void {
  // Effects are centred across the window; `share` counts from the top, so 0.3 of a height of 800
  // is y = 240.
  const at = (share: number) => ({ x: width / 2, y: share * height });
  effects.finalMinute(inFinalMinute(events.state.tickCount), at(0.26));
  if (events.leveledUp) effects.levelUp(events, at(0.3), { color: TEMPLE_ACCENT, fontSize: 30, bonusSize: 22 });
  if (events.coinsNow > 0) SoundService.play('coin', { volume: 0.4 });
  if (events.turnCleared) swish(0.5, 'medium');
  if (events.powerNow) {
    SoundService.play('powerup');
    effects.shake('light');
    haptic('heavy');
    effects.starBurst();
  }
  // A crash has its own heavier shake below, so a stumble in the same batch stays quiet.
  if (events.stumbledNow && !events.crashed) {
    SoundService.play('pop', { rate: 0.5 });
    effects.shake('light');
    haptic('medium');
  }
  if (events.milestone) effects.milestone();
  if (events.crashed) effects.shake('heavy');
}
