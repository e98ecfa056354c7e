/** A tube's colours from the bottom to the top; colours are numbered from 1. */
export type Tube = readonly number[];

/** Layers that a tube holds. */
export const CAPACITY = 4;

export function isTubeComplete(tube: Tube): boolean {
  return tube.length === CAPACITY && topRunLength(tube) === CAPACITY;
}

/** Every tube is empty or complete. */
export function isSolved(tubes: readonly Tube[]): boolean {
  return tubes.every((tube) => tube.length === 0 || isTubeComplete(tube));
}

/**
 * The number of consecutive layers of one colour at the top of a tube.
 * @public
 */
export function topRunLength(tube: Tube): number {
  const other = tube.findLastIndex((colour) => colour !== tube.at(-1));
  return tube.length - 1 - other;
}

export function canPour(tubes: readonly Tube[], from: number, to: number): boolean {
  const source = tubes[from];
  const target = tubes[to];
  if (from === to || !source || !target || source.length === 0 || isTubeComplete(source)) return false;
  return target.length < CAPACITY && (target.length === 0 || target.at(-1) === source.at(-1));
}

export function hasAnyMove(tubes: readonly Tube[]): boolean {
  return tubes.some((_, from) => tubes.some((__, to) => canPour(tubes, from, to)));
}

/** Pours as much of the top colour as fits, in place; the tubes must allow it. */
export function applyPour(tubes: number[][], from: number, to: number): { count: number; colour: number } {
  const source = tubes[from] ?? [];
  const target = tubes[to] ?? [];
  const count = Math.min(topRunLength(source), CAPACITY - target.length);
  const moved = source.splice(source.length - count);
  target.push(...moved);
  return { count, colour: moved[0] ?? 0 };
}
