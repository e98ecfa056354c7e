import { isString } from '@/core/text/textUtils';

import type { ReplayEvent, ReplayLog } from './replayLog';

/**
 * The stored form of a long log: its events as JSON strings of `BLOCK` events each. The running attempt is written
 * every few seconds, and serialising all of a shooter's 18,000 events each time would stall a frame.
 */
export type PackedLog = Omit<ReplayLog, 'events'> & {
  readonly eventCount: number;
  readonly eventBlocks: readonly string[];
};

const BLOCK = 500;

/** Caches the JSON of full blocks, keyed by their last event. A log only grows, so a full block never changes. */
const blockTexts = new WeakMap<ReplayEvent, string>();

/** Packs a long log; a short one is returned unchanged. */
export function packLog(log: ReplayLog): ReplayLog | PackedLog {
  const { events, ...head } = log;
  if (events.length <= BLOCK) return log;
  const eventBlocks: string[] = [];
  for (let from = 0; from < events.length; from += BLOCK) {
    const last = events[from + BLOCK - 1];
    const text = (last && blockTexts.get(last)) ?? JSON.stringify(events.slice(from, from + BLOCK));
    if (last) blockTexts.set(last, text);
    eventBlocks.push(text);
  }
  return { ...head, eventCount: events.length, eventBlocks };
}

/**
 * Returns null for a damaged log, packed or not. The service refuses a score that its log doesn't reproduce, but
 * accepts one without a log.
 */
export function unpackLog(stored: ReplayLog | PackedLog): ReplayLog | null {
  if (!('eventBlocks' in stored)) return areEvents(stored.events) ? stored : null;
  const { eventCount, eventBlocks, ...head } = stored;
  try {
    const events = eventBlocks.flatMap((text): unknown => JSON.parse(text));
    return events.length === eventCount && areEvents(events) ? { ...head, events } : null;
  } catch {
    return null;
  }
}

function areEvents(events: unknown): events is readonly ReplayEvent[] {
  return (
    Array.isArray(events) &&
    events.every((event) => Array.isArray(event) && Number.isFinite(event[0]) && isString(event[1]))
  );
}
