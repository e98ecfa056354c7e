import { drawRng, shuffleBy } from '@/games/seeded/generator';

/** Random choices for the runners; each advances the `rng` of a mutable state. */

/** Picks an item with exactly one draw, even from a list of one. */
export function pick<T>(state: { rng: number }, list: readonly T[]): T {
  return list[Math.min(list.length - 1, Math.floor(drawRng(state) * list.length))] as T;
}

export function shuffleLanes(state: { rng: number }, lanes: readonly number[]): number[] {
  return shuffleBy([...lanes], () => drawRng(state));
}
