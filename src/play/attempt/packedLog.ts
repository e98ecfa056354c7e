import { isString } from '@/core/text/textUtils';

import type { ReplayEvent, ReplayLog } from './replayLog';

/**
 * A long log as the phone's disk holds it: its events as JSON texts of `BLOCK` events each. The running attempt is
 * written every few seconds, and serialising all of a shooter's 18,000 events each time would stall a frame.
 */
export type PackedLog = Omit<ReplayLog, 'events'> & {
  readonly eventCount: number;
  readonly eventBlocks: readonly string[];
};

const BLOCK = 500;

/** The texts of full blocks, by their last event. A log only grows, so such a block never changes. */
const blockTexts = new WeakMap<ReplayEvent, string>();

/** A short log stays as it is. */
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
 * Null for a damaged log of either form. The service refuses for good a score that its log doesn't give, but it
 * takes one that comes without a log.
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
