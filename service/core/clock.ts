/** The service's own time: it runs like the real one, from wherever it was set to. */
export type Clock = {
  now(): number;
  set(time: number): void;
  /** Runs synchronous work with the clock stopped at `time`, so that what it records carries that time. */
  at<T>(time: number, work: () => T): T;
};

export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_MS = 60 * MINUTE_MS;
export const DAY_MS = 24 * HOUR_MS;

export function createClock(): Clock {
  let ahead = 0;
  let stoppedAt: number | null = null;
  return {
    now: () => stoppedAt ?? Date.now() + ahead,
    set: (time) => {
      ahead = time - Date.now();
    },
    at: (time, work) => {
      const before = stoppedAt;
      stoppedAt = time;
      try {
        return work();
      } finally {
        stoppedAt = before;
      }
    },
  };
}

/** A time as the API writes it. */
export function isoTime(time: number): string {
  return new Date(time).toISOString();
}
