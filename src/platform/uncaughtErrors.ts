export type UncaughtKind = 'crash' | 'error' | 'rejection';

type RejectionTracking = { readonly allRejections: boolean; onUnhandled(id: number, reason: unknown): void };

declare const HermesInternal: { enablePromiseRejectionTracker?(options: RejectionTracking): void } | undefined;

/** Calls the listener for each uncaught error and unhandled rejection, before the runtime handles it. */
export function watchUncaughtErrors(listener: (kind: UncaughtKind, error: unknown) => void): void {
  const runtimeHandler = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error: unknown, isFatal) => {
    try {
      listener(isFatal ? 'crash' : 'error', error);
    } finally {
      runtimeHandler(error, isFatal);
    }
  });
  // There is one tracker, and a development build needs it to show rejections on screen.
  if (__DEV__ || typeof HermesInternal === 'undefined') return;
  HermesInternal.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, reason) => listener('rejection', reason),
  });
}
