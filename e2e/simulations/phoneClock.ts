const START = Date.parse('2026-03-12T12:00:00Z');

export type PhoneClock = ReturnType<typeof createPhoneClock>;

/**
 * The true time, which the service has, and a phone whose clock may be wrong and whose timers stand still while it sleeps.
 * It drives Jest's fake timers: `Date.now()` is the phone's clock, `performance.now()` its monotonic one.
 */
export function createPhoneClock() {
  jest.setSystemTime(START);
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
