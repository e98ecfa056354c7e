import type { AuthState } from '@/core/auth/authSlice';
import { subscribeForeground } from '@/platform/appState';
import { subscribeDeviceToken } from '@/platform/push';

import { attemptRegistration } from './pushRegistration';

const TRIES = { most: 5, firstAfterMs: 1500, stepMs: 4000 } as const;

let deviceToken: string | null = null;

/** Registers for push now, on each return to the foreground and when the phone's token changes; gives the way to stop. */
export function keepPushRegistered(readAuth: () => AuthState): () => void {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let isStopped = false;

  function tryLater(isForced: boolean, made = 0): void {
    const timer = setTimeout(
      async () => {
        timers.delete(timer);
        const outcome = await attemptRegistration({ isForced, readAuth, isCancelled: () => isStopped });
        if (outcome === 'retry' && !isStopped && made + 1 < TRIES.most) tryLater(isForced, made + 1);
      },
      made === 0 ? TRIES.firstAfterMs : TRIES.stepMs * made,
    );
    timers.add(timer);
  }

  tryLater(false);
  const leaveForeground = subscribeForeground((isBack) => void (isBack && tryLater(false)));
  // Asking for the push token makes the phone report its own again, so only a different one is news.
  const leaveTokens = subscribeDeviceToken((token) => {
    if (deviceToken !== null && deviceToken !== token) tryLater(true);
    deviceToken = token;
  });

  return () => {
    isStopped = true;
    for (const timer of timers) clearTimeout(timer);
    leaveForeground();
    leaveTokens();
  };
}
