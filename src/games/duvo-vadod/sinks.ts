import { type Pocket, pockets, type PotEvent } from './engine';

/** One ball on its way from the pot point into its pocket, in table units. */
export type Sink = {
  readonly id: number;
  readonly x: number;
  readonly y: number;
  readonly pocket: Pocket;
  readonly color: string;
  readonly isCue: boolean;
};

const MAX_SINKS = 6;

/** Adds a ball that falls into the nearest pocket. Beyond six sinking balls the oldest is removed. */
export function withSink(sinks: readonly Sink[], { x, y, isCue }: PotEvent, color: string): readonly Sink[] {
  const away = (pocket: Pocket) => Math.hypot(pocket.x - x, pocket.y - y);
  const pocket = pockets().reduce((best, other) => (away(other) < away(best) ? other : best));
  const id = (sinks.at(-1)?.id ?? 0) + 1;
  return [...sinks, { id, x, y, pocket, color, isCue }].slice(-MAX_SINKS);
}
