/*
 * The room prop that the HUD's parts share, and the test for health at or below 30%.
 */
import { type OutpostState, PLAYER_HP } from '@/games/zirazud-uzuder/engine';
import type { Room } from '@/play/attempt/useGameRoom';

export type InRoom = { readonly room: Room<OutpostState> };

export function isLowOnHealth({ hp }: OutpostState): boolean {
  return hp <= 0.3 * PLAYER_HP;
}
