/**
 * The 32-bit generator behind every board. Its state lives in the engine's state record, so the same
 * seed and the same moves give the same game on the phone, after a resume and in the service's replay.
 *
 * Two variants differ only in what becomes the next state; an engine keeps to its own for ever:
 * a stored game continues with the variant it began with.
 */

/** The holder that one engine operation advances; its last `state` goes into the new state record. */
export type DrawHolder = { state: number };

const STEP = 0x6d2b79f5;
const RANGE = 4294967296;

function mix(counter: number): number {
  const t = Math.imul(counter ^ (counter >>> 15), counter | 1);
  return (t + Math.imul(t ^ (t >>> 7), t | 61)) ^ t;
}

/** Counter state: a fraction in [0, 1); the holder keeps the advanced counter in signed form. */
export function draw(holder: DrawHolder): number {
  holder.state = (holder.state + STEP) | 0;
  const mixed = mix(holder.state);
  return ((mixed ^ (mixed >>> 14)) >>> 0) / RANGE;
}

/** Mixed-word state: the mixed word itself, unsigned, becomes the next state. */
export function nextRng(state: number): { value: number; rng: number } {
  const mixed = mix((state + STEP) | 0);
  return { value: ((mixed ^ (mixed >>> 14)) >>> 0) / RANGE, rng: mixed >>> 0 };
}

/** The same for a state record that an operation is building: its `rng` moves on. */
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

/** Any number as an unsigned 32-bit seed; without one, a seed from the platform's own random source. */
export function seedFrom(seed: number | null | undefined): number {
  return (seed ?? Math.floor(Math.random() * 4294967295)) >>> 0;
}
