/**
 * The 32-bit random generator behind every board. Its state is part of the engine's state, so the same seed and moves
 * give the same game on the phone, after a resume and in the service's replay. There are two variants, which differ in
 * the next state. An engine must never switch variants: stored games and logs depend on it.
 */

/** Holds the generator state during one engine operation, which then copies `state` into its result. */
export type DrawHolder = { state: number };

const STEP = 0x6d2b79f5;
const RANGE = 4294967296;

function mix(counter: number): number {
  const t = Math.imul(counter ^ (counter >>> 15), counter | 1);
  return (t + Math.imul(t ^ (t >>> 7), t | 61)) ^ t;
}

/** The counter variant: returns a fraction in [0, 1) and advances the holder's signed counter. */
export function draw(holder: DrawHolder): number {
  holder.state = (holder.state + STEP) | 0;
  const mixed = mix(holder.state);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / RANGE;
}

/** The mixed-word variant: returns a fraction in [0, 1) and the next state, which is unsigned. */
export function nextRng(state: number): { value: number; rng: number } {
  const mixed = mix((state + STEP) | 0);
  return { value: ((mixed ^ (mixed >>> 14)) >>> 0) / RANGE, rng: mixed >>> 0 };
}

/** Draws with `nextRng` and advances the `rng` field of a mutable state. */
export function drawRng(state: { rng: number }): number {
  const { value, rng } = nextRng(state.rng);
  state.rng = rng;
  return value;
}

export function shuffle<T>(list: T[], holder: DrawHolder): T[] {
  return shuffleBy(list, () => draw(holder));
}

/** Fisher-Yates in place, one draw for each item but the first. */
export function shuffleBy<T>(list: T[], random: () => number): T[] {
  for (let i = list.length - 1; i > 0; i -= 1) {
    const j = Math.floor(random() * (i + 1));
    const kept = list[i] as T;
    list[i] = list[j] as T;
    list[j] = kept;
  }
  return list;
}

/** Reduces a number to an unsigned 32-bit seed. Without a number it picks a random seed. */
export function seedFrom(seed: number | null | undefined): number {
  return (seed ?? Math.floor(Math.random() * 4294967295)) >>> 0;
}
