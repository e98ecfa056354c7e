const WITHOUT_IDLE_CALLBACK_MS = 1000;

/** Runs `work` once the app has nothing else to do. Returns a function that cancels it. */
export function whenIdle(work: () => void, options?: IdleRequestOptions): () => void {
  // Some browsers have no idle callback.
  if (typeof requestIdleCallback !== 'function') {
    const timer = setTimeout(work, WITHOUT_IDLE_CALLBACK_MS);
    return () => clearTimeout(timer);
  }
  const idle = requestIdleCallback(work, options);
  return () => cancelIdleCallback(idle);
}
