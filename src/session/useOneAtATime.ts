import { useRef } from 'react';

/** Ignores a call while the last one is still at work. */
export function useOneAtATime<Values>(action: (values: Values) => Promise<void>): (values: Values) => Promise<void> {
  const isRunning = useRef(false);
  return async (values) => {
    if (isRunning.current) return;
    isRunning.current = true;
    await action(values).finally(() => {
      isRunning.current = false;
    });
  };
}
