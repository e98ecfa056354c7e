import { drawRng } from '@/games/seeded/generator';

import type { Draft, MarbleState } from './state';

/** Colours are the numbers from 0; levels bring in more of them. */
export const NUM_COLORS = 6;
/** @public */
export const START_COLORS = 4;
const COLORS_EVERY = 3;

/** How often a new marble takes a colour that the chain already shows. */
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

/** Always two draws, so that an empty chain does not shift the later ones. */
export function drawColor(state: Draft): number {
  const present = presentColors(state);
  const fromChain = drawRng(state) < PRESENT_SHARE && present.length > 0;
  return pickColor(state, fromChain ? present : levelColors(state));
}

/** One draw. */
export function pickColor(state: Draft, pool: readonly number[]): number {
  return pool[Math.floor(drawRng(state) * pool.length) % pool.length] ?? 0;
}
