import { useEffect, useEffectEvent } from 'react';

/** Tells once that a short effect is over, unless it was taken away before. */
export function useDoneAfter(ms: number, onDone?: () => void): void {
  const done = useEffectEvent(() => onDone?.());
  const isAwaited = onDone !== undefined;
  useEffect(() => {
    if (!isAwaited) return undefined;
    const timer = setTimeout(() => done(), ms);
    return () => clearTimeout(timer);
  }, [ms, isAwaited]);
}
