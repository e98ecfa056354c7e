import { draw } from '@/games/seeded/generator';

/** The generator while one operation draws; the record's `rng` takes over the last `s`. */
export type Generator = { s: number };

export function drawFrom(generator: Generator): number {
  const holder = { state: generator.s };
  const value = draw(holder);
  generator.s = holder.state;
  return value;
}

export function randFrom(generator: Generator, colors: readonly number[]): number {
  return colors[Math.floor(drawFrom(generator) * colors.length)] ?? 0;
}
