/** The service's own time: it runs like the real one, from wherever it was set to. */
export type Clock = {
  now(): number;
  /** The time as it runs on, also inside `at`: a job can tell from it how far behind it is. */
  present(): number;
  set(time: number): void;
  /** Runs synchronous work with the clock stopped at `time`, so that what it records carries that time. */
  at<T>(time: number, work: () => T): T;
};

export function createClock(): Clock {
  let ahead = 0;
  let stoppedAt: number | null = null;
  return {
    now: () => stoppedAt ?? Date.now() + ahead,
    present: () => Date.now() + ahead,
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
