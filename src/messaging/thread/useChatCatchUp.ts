import { useEffect, useEffectEvent, useRef } from 'react';

import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { subscribeForeground } from '@/platform/appState';

const MIN_INTERVAL_MS = 3000;

/**
 * Runs `catchUp` when the screen or the app comes back, at most once in three seconds. The returned function is for a
 * room that was just joined: events may have been lost until then, so a call that comes too early is put off instead of dropped.
 */
export function useChatCatchUp(catchUp: () => unknown): () => void {
  const lastRun = useRef(0);
  const putOff = useRef<ReturnType<typeof setTimeout>>(undefined);
  const waitMs = () => lastRun.current + MIN_INTERVAL_MS - performance.now();

  function run() {
    clearTimeout(putOff.current);
    lastRun.current = performance.now();
    catchUp();
  }

  function runIfDue() {
    if (waitMs() <= 0) run();
  }

  const onForeground = useEffectEvent(runIfDue);
  useEffect(() => {
    // The thread's own first load counts as a run.
    lastRun.current = performance.now();
    const leave = subscribeForeground((isBack) => isBack && onForeground());
    return () => {
      leave();
      clearTimeout(putOff.current);
    };
  }, []);
  useWhileFocused((isReturn) => (isReturn ? runIfDue() : undefined), []);

  return () => {
    clearTimeout(putOff.current);
    putOff.current = setTimeout(run, Math.max(0, waitMs()));
  };
}
