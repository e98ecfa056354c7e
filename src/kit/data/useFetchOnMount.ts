import { useEffect, type DependencyList } from 'react';

/**
 * Runs a screen's loader on mount and whenever an element of `dependencies` changes. The loader tests its
 * signal before it applies a result, so a run that went stale leaves no trace.
 */
export function useFetchOnMount(loader: (signal: AbortSignal) => unknown, dependencies: DependencyList = []): void {
  useEffect(() => {
    const run = new AbortController();
    void (async () => {
      try {
        await loader(run.signal);
      } catch (failure) {
        if (!run.signal.aborted) console.error('[useFetchOnMount]', failure);
      }
    })();
    return () => run.abort();
  }, dependencies);
}
