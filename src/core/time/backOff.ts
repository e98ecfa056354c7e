/** For what is on screen and may be out of date. */
const WAITS_MS = [30_000, 60_000, 120_000, 300_000] as const;

/** Runs after each wait in turn, and goes on with the last one, until the returned function is called. */
export function backOff(run: () => unknown, waitsMs: readonly number[] = WAITS_MS): () => void {
  let timer: ReturnType<typeof setTimeout>;
  function wait(step: number): void {
    timer = setTimeout(() => {
      run();
      wait(Math.min(step + 1, waitsMs.length - 1));
    }, waitsMs[step]);
  }
  wait(0);
  return () => clearTimeout(timer);
}
