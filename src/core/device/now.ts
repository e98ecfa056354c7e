// Apart from the ticking clock, which needs the phone, so that the local service can share code that reads the time.

let testNow: number | null = null;

/** The time in milliseconds. */
export function now(): number {
  return testNow ?? Date.now();
}

/** The half of `setClock` that stops the time. */
export function freezeNow(ms: number | null): void {
  testNow = ms;
}
