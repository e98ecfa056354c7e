import { type Colors, gemColor } from '@/games/physics/gemColor';
import type { RoomGame } from '@/play/attempt/roomTypes';
import type { Room } from '@/play/attempt/useGameRoom';

import type { PoolAdvanceResult, PoolQuestState } from './engine';
import { gameRules } from './gameRules';

export type PoolRoom = Room<PoolQuestState, PoolAdvanceResult>;

/** Rolling balls move through shared values: a shot renders only when a ball drops and when the table rests. */
export const POOL_GAME: RoomGame<PoolQuestState, PoolAdvanceResult> = {
  ...gameRules,
  drawEveryMs: Infinity,
  drawKey: ({ world, shots }) => `${shots}|${world.bodies.length}`,
};

/** An orb's ball fills this share of its box; boxes are that much larger, so that balls touch where they collide. */
export const ORB_FILL = 0.9;

export function ballColor(
  { color, isCue }: { readonly color: number; readonly isCue: boolean },
  colors: Colors,
): string {
  return isCue ? colors.poolCue : gemColor(color - 1, colors);
}
