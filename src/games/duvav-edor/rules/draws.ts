import { draw } from '@/games/seeded/generator';

/** The generator's state during one operation, which then copies `s` into the state's `rng`. */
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
