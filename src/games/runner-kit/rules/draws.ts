import { drawRng, shuffleBy } from '@/games/seeded/generator';

/** Choices that runners draw from the record they are building. */

/** One draw, also for a list of one. */
export function pick<T>(state: { rng: number }, list: readonly T[]): T {
  return list[Math.min(list.length - 1, Math.floor(drawRng(state) * list.length))] as T;
}

export function shuffleLanes(state: { rng: number }, lanes: readonly number[]): number[] {
  return shuffleBy([...lanes], () => drawRng(state));
}
