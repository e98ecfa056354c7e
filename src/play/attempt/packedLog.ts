import type { ReplayEvent, ReplayLog } from './replayLog';

/**
 * A long log as the phone's disk holds it: its events as JSON texts of `BLOCK` events each. The running attempt is
 * written every few seconds, and serialising all of a shooter's 18,000 events each time would stall a frame.
 */
export type PackedLog = Omit<ReplayLog, 'events'> & { readonly eventBlocks: readonly string[] };

const BLOCK = 500;

/** The texts of full blocks, by their last event. A log only grows, so such a block never changes. */
const blockTexts = new WeakMap<ReplayEvent, string>();

/** A short log stays as it is. */
export function packLog(log: ReplayLog): ReplayLog | PackedLog {
  const { events, ...head } = log;
  // One that was read from the disk may be damaged, and must not keep the others from being written.
  if (!Array.isArray(events) || events.length <= BLOCK) return log;
  const eventBlocks: string[] = [];
  for (let from = 0; from < events.length; from += BLOCK) {
    const last = events[from + BLOCK - 1];
    const text = (last && blockTexts.get(last)) ?? JSON.stringify(events.slice(from, from + BLOCK));
    if (last) blockTexts.set(last, text);
    eventBlocks.push(text);
  }
  return { ...head, eventBlocks };
}

/** Null for a damaged one: a log with a hole would not give its score. */
export function unpackLog(stored: ReplayLog | PackedLog): ReplayLog | null {
  if (!('eventBlocks' in stored)) return stored;
  const { eventBlocks, ...head } = stored;
  try {
    return { ...head, events: eventBlocks.flatMap((text): ReplayEvent[] => JSON.parse(text)) };
  } catch {
    return null;
  }
}
