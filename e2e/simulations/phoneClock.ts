import { DAY_MS } from '@/core/time/durations';

const START = Date.parse('2026-03-12T12:00:00Z');

export type PhoneClock = ReturnType<typeof createPhoneClock>;

/**
 * The true time, which the service has, and a phone whose clock may be wrong and whose timers stand still while it sleeps.
 * It drives Jest's fake timers: `Date.now()` is the phone's clock, `performance.now()` its monotonic one. Each order of
 * events has a day of its own, so that the times which the app's modules keep from the one before lie in the past.
 */
export function createPhoneClock(day: number) {
  jest.setSystemTime(START + day * DAY_MS);
  /** The true time minus the phone's clock. */
  let phoneIsBehind = 0;

  return {
    trueNow: () => Date.now() + phoneIsBehind,
    /** Time passes while the phone is awake: its timers run, and so do the answers to its requests. */
    pass: (ms: number) => jest.advanceTimersByTimeAsync(ms),
    /** Time passes while the phone sleeps: no timer runs, and the monotonic clock stands still. */
    sleep: (ms: number) => void jest.setSystemTime(Date.now() + ms),
    /** The player, or the network, puts the phone's clock forward, or back with a negative number. */
    putForward(ms: number): void {
      jest.setSystemTime(Date.now() + ms);
      phoneIsBehind -= ms;
    },
  };
}
