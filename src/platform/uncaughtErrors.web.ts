/** A page survives every error, so none is a crash. */
export function watchUncaughtErrors(listener: (kind: 'error' | 'rejection', error: unknown) => void): void {
  globalThis.addEventListener('error', ({ error, message }) => listener('error', error ?? message));
  globalThis.addEventListener('unhandledrejection', ({ reason }) => listener('rejection', reason));
}
