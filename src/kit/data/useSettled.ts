import { useEffect, useState } from 'react';

/** Whether `value` has stayed the same for `delayMs`: with `enabled` of `useLoad`, a load waits for a pause in typing. */
export function useSettled(value: string | number, delayMs: number): boolean {
  const [settled, setSettled] = useState<string | number | null>(null);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled === value;
}
