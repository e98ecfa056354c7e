import { useEffect, useEffectEvent } from 'react';

import { elapsedSince, now } from '@/core/device/now';
import { subscribeForeground } from '@/platform/appState';

import { pollDelay } from './pollDelay';

/**
 * While `active`, runs `check` at ever longer intervals, each after the last has ended, and at once when the player
 * comes back from another app. `check` must not reject.
 */
export function usePaymentPolling(check: () => Promise<void>, active: boolean): void {
  const runCheck = useEffectEvent(check);
  useEffect(() => {
    if (!active) return undefined;
    const began = now();
    let isStopped = false;
    let timer = setTimeout(tick, pollDelay(0));

    async function tick() {
      await runCheck();
      if (!isStopped) timer = setTimeout(tick, pollDelay(elapsedSince(began)));
    }

    const stopWatching = subscribeForeground((isBack) => void (isBack && runCheck()));
    return () => {
      stopWatching();
      isStopped = true;
      clearTimeout(timer);
    };
  }, [active]);
}
