import { drawRng } from '@/games/seeded/generator';

import type { Draft, MarbleState } from './state';

/** Colours are numbered from 0. Higher levels use more of them. */
export const NUM_COLORS = 6;
/** @public */
export const START_COLORS = 4;
const COLORS_EVERY = 3;

/** The probability that a new marble takes a colour that is already in the chain. */
const PRESENT_SHARE = 0.8;

export function colorsForLevel(level: number): number {
  return Math.min(NUM_COLORS, START_COLORS + Math.floor(Math.max(0, level) / COLORS_EVERY));
}

/** The colours of the level that the chain shows, in the order in which they first occur from the head. */
export function presentColors(state: MarbleState): number[] {
  const count = colorsForLevel(state.level);
  return [...new Set(state.chain.map(({ color }) => color))].filter((color) => color < count);
}

export function levelColors(state: MarbleState): number[] {
  return Array.from({ length: colorsForLevel(state.level) }, (_, color) => color);
}

/** Draws a new marble's colour. It always takes two draws, even for an empty chain, so that later draws don't shift. */
export function drawColor(state: Draft): number {
  const present = presentColors(state);
  const fromChain = drawRng(state) < PRESENT_SHARE && present.length > 0;
  return pickColor(state, fromChain ? present : levelColors(state));
}

/** Picks a colour from the pool with exactly one draw. */
export function pickColor(state: Draft, pool: readonly number[]): number {
  return pool[Math.floor(drawRng(state) * pool.length) % pool.length] ?? 0;
}
