// Separate from the ticking clock, which needs native modules, so that the local service can share code that reads the
// time.

let testNow: number | null = null;

/** The time in milliseconds. */
export function now(): number {
  return testNow ?? Date.now();
}

/** Fixes the value of `now()`, or releases it with null. Tests use it through `setClock`. */
export function freezeNow(ms: number | null): void {
  testNow = ms;
}
