import { useSyncExternalStore } from 'react';

import { createListeners } from '@/core/listeners';
import { SECOND_MS } from '@/core/time/durations';
import { isForeground, subscribeForeground } from '@/platform/appState';

import { freezeNow, now } from './now';

export { now };

let tickedAt = 0;
let timer: ReturnType<typeof setTimeout> | undefined;
let leaveForeground: (() => void) | undefined;
const listeners = createListeners();

/**
 * A value derived from the current time. The component re-renders only when that value changes.
 *
 *     const isOpen = useClock((ms) => ms < closesAt);
 */
export function useClock<T extends string | number | boolean | null>(read: (nowMs: number) => T): T {
  const snapshot = () => read(lastTick());
  return useSyncExternalStore(subscribeClock, snapshot, snapshot);
}

/** The whole second of the last tick, so that every countdown on a screen turns at the same moment. */
export function lastTick(): number {
  if (listeners.size === 0) tickedAt = wholeSecond();
  return tickedAt;
}

/** Ticks each second while somebody listens, and at once on the return to the foreground. */
export function subscribeClock(listener: () => void): () => void {
  if (listeners.size === 0) {
    tickedAt = wholeSecond();
    leaveForeground = subscribeForeground((isBack) => (isBack ? tickClock() : clearTimeout(timer)));
    schedule();
  }
  const leave = listeners.add(listener);
  return () => {
    leave();
    if (listeners.size > 0) return;
    clearTimeout(timer);
    leaveForeground?.();
  };
}

/** Brings every listener up to date now, for a screen that comes into focus. */
export function tickClock(): void {
  clearTimeout(timer);
  tickedAt = wholeSecond();
  listeners.tell();
  if (listeners.size > 0) schedule();
}

/** For tests: time stands still at `ms`; null lets it run again. */
export function setClock(ms: number | null): void {
  freezeNow(ms);
  tickClock();
}

/** Schedules the next tick for the next whole second. There are no ticks in the background. */
function schedule(): void {
  clearTimeout(timer);
  if (isForeground()) timer = setTimeout(tickClock, SECOND_MS - (now() % SECOND_MS));
}

function wholeSecond(): number {
  return Math.floor(now() / SECOND_MS) * SECOND_MS;
}
