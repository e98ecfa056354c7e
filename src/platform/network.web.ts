/**
 * Tells whether the browser is online; only an explicit false counts as offline, so a missing
 * `navigator` means online.
 */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false;
}

export function subscribeNetwork(listener: () => void): () => void {
  // Called at once, before the caller has the unsubscribe function.
  listener();
  globalThis.addEventListener?.('online', listener);
  globalThis.addEventListener?.('offline', listener);
  return () => {
    globalThis.removeEventListener?.('online', listener);
    globalThis.removeEventListener?.('offline', listener);
  };
}
