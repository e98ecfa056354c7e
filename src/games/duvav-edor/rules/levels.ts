import { shuffleBy } from '@/games/seeded/generator';

import { NUM_COLORS } from './board';
import { drawFrom, type Generator, randFrom } from './draws';

/** Levels are 0-based here; the player sees one more. */

/** An order to clear `target` candies of one colour. `cleared` never exceeds `target`. */
export type CandyOrder = { readonly color: number; readonly target: number; readonly cleared: number };

/** The colours of a level. Draws pick from this list by index, so its order must not change. */
export function activeColorsForLevel(level: number): number[] {
  const count = level >= 3 ? 6 : level >= 1 ? 5 : 4;
  return Array.from({ length: count }, (_, i) => (((level % NUM_COLORS) + i) % NUM_COLORS) + 1);
}

export function ordersForLevel(level: number, generator: Generator): CandyOrder[] {
  const count = level >= 6 ? 3 : level >= 1 ? 2 : 1;
  const target = Math.min(34, 12 + 2 * level);
  const colors = shuffleBy(activeColorsForLevel(level), () => drawFrom(generator));
  return colors.slice(0, count).map((color) => ({ color, target, cleared: 0 }));
}

export function movesForOrders(orders: readonly CandyOrder[]): number {
  return Math.max(12, orders.reduce((sum, { target }) => sum + target, 0) + 2);
}

/** The probability that a new candy takes the colour of an open order. */
function refillBiasForLevel(level: number): number {
  return level === 0 ? 0.4 : Math.max(0.05, 0.2 - (level - 1) * 0.03);
}

/** Returns a function that draws the colour of each new candy. */
export function refillColors(level: number, orders: readonly CandyOrder[], generator: Generator): () => number {
  const open = orders.filter((order) => !isFilled(order)).map(({ color }) => color);
  const active = activeColorsForLevel(level);
  const bias = refillBiasForLevel(level);
  return () => randFrom(generator, open.length > 0 && drawFrom(generator) < bias ? open : active);
}

export function isFilled({ cleared, target }: CandyOrder): boolean {
  return cleared >= target;
}
