/*
 * Connects the shared room and its effects to this game's engine. Moves by touch or key go through
 * `playMove` into the engine functions, and give feedback only if they are accepted. In the other
 * direction, the room reports each board, which sets the hero's height, and the events of the
 * ticks, which become sounds, haptics and bursts.
 */
import { useSharedValue } from 'react-native-reanimated';

import type { LaneMoves } from '@/games/runner-kit/screen/laneDrag';
import { type MoveRoom, playMove, swish, verticalMoves } from '@/games/runner-kit/screen/playMove';
import { useRunBoosters } from '@/games/runner-kit/screen/useRunBoosters';
import type { RunEffects } from '@/games/runner-kit/screen/useRunEffects';
import { DRAW_EVERY_MS, useRunRoom } from '@/games/runner-kit/screen/useRunRoom';
import { type Size, useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import type { AppThemeColors } from '@/kit/theme/themes';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { haptic } from '@/platform/haptics';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useRoomParts } from '@/play/attempt/useGameRoom';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';
import { SoundService } from '@/play/sound/SoundService';

import {
  boosterMagnet,
  boosterShield,
  boosterSlow,
  inFinalMinute,
  jump,
  moveLane,
  type NovaAdvanceResult,
  type NovaRushState,
  slide,
  surge,
} from './engine';
import { gameRules } from './gameRules';
import { novaGuide } from './guide';

export const NOVA_ACCENT = '#7BECFF';
/** Points that the hero rises for each unit of a jump, and sinks in a slide. */
export const HERO = { lift: 44, crouch: 10 } as const;

/**
 * The spread comes first, so the two drawing fields below win over fields of the same name in
 * `gameRules`.
 */
const GAME: RoomGame<NovaRushState, NovaAdvanceResult> = {
  ...gameRules,
  drawEveryMs: DRAW_EVERY_MS,
  // Holds just values that change in steps. The height of a jump is left out because `heroY`
  // carries it.
  drawKey: (state) => `${state.level}|${state.lane}|${state.onGround}|${state.slide > 0}|${state.surging}`,
};
const BOOSTS = { shield: boosterShield, magnet: boosterMagnet, slowTime: boosterSlow };

/** A run of Rivu Zizi: the player's moves, and the sounds and effects for the engine's events. */
export function useNovaRush(props: RoomProps) {
  const { colors } = useAppTheme();
  const window = useRunWindow();
  const run = useRunRoom(GAME, props, novaGuide);
  const { room, guide, effects } = run;
  const tray = useRunBoosters(run, BOOSTS, { x: window.width / 2, y: 0.6 * window.height });
  const heroY = useSharedValue(0);

  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    // Screen y grows downward, so a jump is negative: a `jumpY` of 1.5 gives -66 points, and a
    // slide on the ground gives 10.
    onBoard: (state) => heroY.set(-state.jumpY * HERO.lift + (state.slide > 0 ? HERO.crouch : 0)),
    onTicks: (events) => showEvents(events, effects, window, colors),
  });

  function doSurge(): void {
    // A refused surge ends here, without sound, shake or stars.
    if (!playMove(room, surge, 'surge')) return;
    SoundService.play('powerup');
    haptic('heavy');
    effects.shake('medium');
    effects.starBurst();
  }
  useKeyboardControls({
    enabled: room.isPlaying,
    bindings: [{ keys: ['e', 'KeyE', 'Shift'], action: doSurge, repeat: false }],
  });

  return { run, tray, heroY, doSurge, moves: movesOf(room.board) };
}

function movesOf(room: MoveRoom<NovaRushState>): LaneMoves {
  return {
    ...verticalMoves(room, jump, slide),
    step(dir) {
      // `moveLane` needs a direction as well as the state, hence the wrapper. The swish plays only
      // when the move is accepted.
      if (playMove(room, (state) => moveLane(state, dir), 'lane', dir)) swish(0.38);
    },
  };
}

/**
 * The checks are independent, so one result can set off several effects, such as a smash together
 * with a level-up. `at` takes a share of the window's height from the top and centres the effect
 * across the width.
 */
function showEvents(events: NovaAdvanceResult, effects: RunEffects, { width, height }: Size, colors: AppThemeColors) {
  const at = (share: number) => ({ x: width / 2, y: share * height });
  // The call is made for every result, outside the final minute too, and its return value decides
  // about the haptic.
  if (effects.finalMinute(inFinalMinute(events.state.tickCount), at(0.3))) haptic('heavy');
  if (events.leveledUp) effects.levelUp(events, at(0.34), { color: NOVA_ACCENT, fontSize: 30, bonusSize: 22 });
  if (events.shieldUsedNow) effects.shieldHit(at(0.6), 24);
  // One coin sound plays for the whole result, however many motes it contains.
  if (events.motesNow > 0) SoundService.play('coin', { volume: 0.38 });
  if (events.smashedNow > 0) {
    SoundService.play('swap', { volume: 0.4 });
    effects.burst(at(0.62), [colors.gem1, NOVA_ACCENT], 8);
  }
  if (events.milestone) effects.milestone();
  if (events.crashed) {
    effects.shake('heavy');
    effects.burst(at(0.66), [colors.gem5, colors.gem2, '#FF3DA6'], 20);
  }
}
