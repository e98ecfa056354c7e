/** The service's clock. It runs at real speed and can be set to any time. */
export type Clock = {
  now(): number;
  /** The running time, even inside `at`, so that a job can tell how late it is. */
  present(): number;
  set(time: number): void;
  /** Runs synchronous work with the clock stopped at `time`, so that what it records carries that time. */
  at<T>(time: number, work: () => T): T;
};

export function createClock(realNow = () => Date.now()): Clock {
  let ahead = 0;
  let stoppedAt: number | null = null;
  return {
    now: () => stoppedAt ?? realNow() + ahead,
    present: () => realNow() + ahead,
    set: (time) => {
      ahead = time - realNow();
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
