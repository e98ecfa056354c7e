import { useEffect, useEffectEvent } from 'react';

import { now } from '@/core/device/clock';

import { pollDelay } from './pollDelay';

/** Runs `check` at ever longer intervals while `active`, each after the last has ended. `check` must not reject. */
export function usePaymentPolling(check: () => Promise<void>, active: boolean): void {
  const runCheck = useEffectEvent(check);
  useEffect(() => {
    if (!active) return undefined;
    const began = now();
    let isStopped = false;
    let timer = setTimeout(tick, pollDelay(0));

    async function tick() {
      await runCheck();
      if (!isStopped) timer = setTimeout(tick, pollDelay(now() - began));
    }

    return () => {
      isStopped = true;
      clearTimeout(timer);
    };
  }, [active]);
}
