import { useRef, useState } from 'react';

import type { LoadHow } from '@/core/api/latestLoad';
import { now, tickClock, useClock } from '@/core/device/clock';
import { elapsedSince } from '@/core/device/now';
import { useReconnect } from '@/core/socket/useSocket';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { backOff } from '@/core/time/backOff';
import type { HomeToday } from '@/home/homeTypes';
import { isTodayCurrent, nextHomeBoundary } from '@/home/programmeDay';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { subscribeForeground } from '@/platform/appState';

type Reload = (how?: LoadHow) => unknown;

const FOREGROUND_MIN_GAP_MS = 15_000;
/** Gives the service time to close the board, or to turn the day. */
const BOUNDARY_DELAY_MS = 5000;

/**
 * While Home has focus, reloads when the app or the connection comes back, when a group starts or settles, when a board
 * closes or the Lagos day ends, and at growing intervals for as long as the feed has no record of today.
 */
export function useHomeRefresh(reload: Reload, today: HomeToday | null): void {
  // The sections judge a record by the shared clock, which must not be older than the record.
  useWhileFocused(tickClock, [today]);
  useReloadOnReturn(reload);
  const boundariesPassed = useReloadAtBoundary(reload, today);

  const isCurrent = useClock((nowMs) => isTodayCurrent(today, nowMs));
  useWhileFocused(() => (isCurrent ? undefined : backOff(reload)), [isCurrent, boundariesPassed]);
}

function useReloadOnReturn(reload: Reload): void {
  const isFocused = useRef(false);
  const lastForegroundReload = useRef(0);

  useWhileFocused(() => {
    isFocused.current = true;
    const leave = subscribeForeground((isBack) => {
      if (!isBack || elapsedSince(lastForegroundReload.current) < FOREGROUND_MIN_GAP_MS) return;
      lastForegroundReload.current = now();
      reload('freshen');
    });
    return () => {
      isFocused.current = false;
      leave();
    };
  }, []);

  const reloadInFront = () => void (isFocused.current && reload());
  useReconnect(reloadInFront);
  // A game of the player's has started or is settled. Messages in its chat change nothing here.
  useSocketEvent('user:notification', ({ source_kind: source, category }) => {
    if (source === 'tournament_group' && category !== 'social') reloadInFront();
  });
}

function useReloadAtBoundary(reload: Reload, today: HomeToday | null): number {
  const [passed, setPassed] = useState(0);
  const armedFor = useRef(Infinity);

  useWhileFocused(
    (isReturn) => {
      // A record that arrives between a boundary and its reload names the next boundary, and must not skip this one.
      armedFor.current = Math.min(isReturn ? Infinity : armedFor.current, nextHomeBoundary(today, now()));
      const fire = () => {
        armedFor.current = Infinity;
        reload();
        setPassed((count) => count + 1);
      };
      const timer = setTimeout(fire, Math.max(0, armedFor.current + BOUNDARY_DELAY_MS - now()));
      return () => clearTimeout(timer);
    },
    [today, passed],
  );
  return passed;
}
