import { useSharedValue } from 'react-native-reanimated';

import type { BoardState } from '@/games/seeded/gameRules';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom } from '@/play/attempt/useGameRoom';
import { useGameGuide } from '@/play/progress/useGameGuide';

import type { LevelledRun } from './levelProgress';
import { bandForLevel, type RunGuide } from './runGuide';
import { useRunEffects } from './useRunEffects';

export type RunState = BoardState & LevelledRun;

export type Run<S extends RunState, R extends { readonly state: S }> = ReturnType<typeof useRunRoom<S, R>>;

/** The shortest time between two renders of the HUD. Per-frame motion needs no render. */
export const DRAW_EVERY_MS = 100;

/** The game room as a runner uses it: with its level, its effects, and help that never interrupts a run by itself. */
export function useRunRoom<S extends RunState, R extends { readonly state: S }>(
  game: RoomGame<S, R>,
  props: RoomProps,
  cards: RunGuide,
) {
  const room = useGameRoom(game, props);
  const level = useBoard(room, (state) => state.level);
  const bestLevel = useBoard(room, game.level);
  const guide = useGameGuide({ ...cards, level, ready: room.isPlaying, bandForLevel, startOnly: true });
  const effects = useRunEffects();
  /** Points from the window's upper edge to the lower edge of what the HUD shows in the middle. */
  const hudBottom = useSharedValue(0);
  return { room, level, bestLevel, guide, effects, hudBottom };
}
