/*
 * Judges from the latest request durations whether the network is slow, and tells listeners when
 * that changes. The flag is judged again only when a sample arrives or the samples are reset.
 */
import { createListeners } from '@/core/listeners';

const WINDOW = 5;
const MIN_SAMPLES = 3;
const ENTER_MS = 3000;
const EXIT_MS = 1500;
const MAX_AGE_MS = 60_000;

let samples: readonly { readonly ms: number; readonly at: number }[] = [];
let degraded = false;
const listeners = createListeners<[isDegraded: boolean]>();

/** Records the duration of one request. Separate enter and exit thresholds keep the slow flag from flickering. */
export function noteSample(ms: number): void {
  if (!Number.isFinite(ms) || ms < 0) return;
  const now = performance.now();
  samples = [...samples, { ms, at: now }].slice(-WINDOW).filter(({ at }) => now - at <= MAX_AGE_MS);
  // With fewer than three samples left the network counts as normal, even if it was slow before.
  judge(samples.length >= MIN_SAMPLES && median(samples.map((sample) => sample.ms)) >= (degraded ? EXIT_MS : ENTER_MS));
}

export function resetSamples(): void {
  samples = [];
  judge(false);
}

/** Whether the network counts as slow. */
export function isDegraded(): boolean {
  return degraded;
}

export const subscribe = listeners.add;

function judge(next: boolean): void {
  if (next === degraded) return;
  degraded = next;
  listeners.tell(next);
}

function median(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = sorted.length / 2;
  // Four values give the slice 1 to 3, the two middle ones; five give 2 to 3, where `high` falls
  // back to `low`.
  const [low = 0, high = low] = sorted.slice(Math.ceil(middle) - 1, Math.floor(middle) + 1);
  return (low + high) / 2;
}
