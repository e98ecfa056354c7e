import { useEffect, useEffectEvent } from 'react';

/** Calls `onDone` once, `ms` after mounting, unless the component has unmounted by then. */
export function useDoneAfter(ms: number, onDone?: () => void): void {
  const done = useEffectEvent(() => onDone?.());
  const isAwaited = onDone !== undefined;
  useEffect(() => {
    if (!isAwaited) return undefined;
    const timer = setTimeout(() => done(), ms);
    return () => clearTimeout(timer);
  }, [ms, isAwaited]);
}
