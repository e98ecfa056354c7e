import { useEffect, useEffectEvent } from 'react';

/** Tells once that a short effect is over, unless it was taken away before. */
export function useDoneAfter(ms: number, onDone?: () => void): void {
  const done = useEffectEvent(() => onDone?.());
  useEffect(() => {
    const timer = setTimeout(() => done(), ms);
    return () => clearTimeout(timer);
  }, [ms]);
}
