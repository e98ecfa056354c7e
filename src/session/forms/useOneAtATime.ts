import { useRef } from 'react';

/** Ignores a call while the last one is still at work. */
export function useOneAtATime<Args extends readonly unknown[]>(action: (...args: Args) => Promise<void>) {
  const isRunning = useRef(false);
  return async (...args: Args): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    await action(...args).finally(() => {
      isRunning.current = false;
    });
  };
}
