import { type Colors, gemColor } from '@/games/physics/gemColor';
import type { RoomGame } from '@/play/attempt/roomTypes';
import type { Room } from '@/play/attempt/useGameRoom';

import { type MarbleAdvanceResult, type MarbleState, NUM_COLORS, PATH_LENGTH } from './engine';
import { gameRules } from './gameRules';

export type MarbleRoom = Room<MarbleState, MarbleAdvanceResult>;

/** The chain creeps through shared values: ticks render only when something else on the screen changes. */
export const MARBLE_GAME: RoomGame<MarbleState, MarbleAdvanceResult> = {
  ...gameRules,
  drawEveryMs: Infinity,
  drawKey: (state) => [state.score, state.combo, state.current, state.next, isSlow(state), isInDanger(state)].join(),
};

/** The frog's box, as a share of the stage's side. */
export const FROG_BOX = 0.32;

const DANGER_FROM = 0.82;

export function isInDanger({ chain }: MarbleState): boolean {
  return (chain[0]?.s ?? 0) / PATH_LENGTH >= DANGER_FROM;
}

export function isSlow({ slowTicks }: MarbleState): boolean {
  return slowTicks > 0;
}

export function marbleColor(index: number, colors: Colors): string {
  return gemColor(index % NUM_COLORS, colors);
}
