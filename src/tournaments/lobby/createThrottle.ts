/**
 * Lets one load through at once and folds the requests of the next `windowMs` into one more load at its end. While it
 * is closed, requests are dropped.
 */
export function createThrottle(windowMs: number) {
  let load: (() => unknown) | null = null;
  let lastAt = -Infinity;
  let trailing: ReturnType<typeof setTimeout> | undefined;

  function loadNow(): void {
    clearTimeout(trailing);
    trailing = undefined;
    lastAt = performance.now();
    load?.();
  }

  return {
    /** Returns the function that closes it again. */
    open(run: () => unknown): () => void {
      load = run;
      return () => {
        load = null;
        clearTimeout(trailing);
        trailing = undefined;
      };
    },
    isOpen: () => load !== null,
    loadNow,
    request(): void {
      if (!load) return;
      const elapsed = performance.now() - lastAt;
      if (elapsed >= windowMs) loadNow();
      else trailing ??= setTimeout(loadNow, windowMs - elapsed);
    },
  };
}
