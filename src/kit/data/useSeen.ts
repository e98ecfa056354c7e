import { watchSession } from '@/core/auth/sessionEpoch';
import { isUnderMaintenance } from '@/core/settings/featureFlags';
import { isForeground, subscribeForeground } from '@/platform/appState';

import { useWhileFocused } from './useWhileFocused';

/** A result that was there for less than this, and then the app was killed, was not read. */
const SEEN_MS = 1000;

/**
 * Calls `onSeen` once `what` has been in front of the player for a moment, or when the player leaves it sooner. It is null
 * while there is nothing to see yet.
 */
export function useSeen(onSeen: () => void, what: string | true | null = true): void {
  useWhileFocused(() => {
    if (!what) return undefined;
    const hasSessionEnded = watchSession();
    let timer: ReturnType<typeof setTimeout> | undefined;
    function follow(isInFront: boolean) {
      clearTimeout(timer);
      if (isInFront) timer = setTimeout(onSeen, SEEN_MS);
    }
    follow(isForeground());
    const stop = subscribeForeground(follow);
    return () => {
      stop();
      clearTimeout(timer);
      // A sign-out by the service, or maintenance, takes the screen away before it was read.
      if (isForeground() && !hasSessionEnded() && !isUnderMaintenance()) onSeen();
    };
  }, [what]);
}
