import { useRef, useState } from 'react';

import { useSocket } from '@/core/socket/useSocket';
import { backOff } from '@/core/time/backOff';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { subscribeForeground } from '@/platform/appState';

const WAIT_MS = { forRoom: 500, betweenRuns: 3000 } as const;

/**
 * Runs `catchUp` when a chat opens, when the player comes back to it, and again while `hasFailed`, unless the service
 * refuses. Call `onJoin` each time the room was joined: events may have been lost until then, and `isBehind` is true until
 * the next run ends. A run that would come too soon after the last one is put off.
 */
export function useChatCatchUp(catchUp: () => Promise<boolean>, hasFailed: boolean) {
  const { socket } = useSocket();
  const lastRun = useRef(-Infinity);
  const planned = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [isBehind, setBehind] = useState(false);

  function runIn(ms: number): void {
    clearTimeout(planned.current);
    const run = setTimeout(async () => {
      lastRun.current = performance.now();
      await catchUp();
      if (planned.current === run) setBehind(false);
    }, ms);
    planned.current = run;
  }
  const runSoon = () => runIn(Math.max(0, lastRun.current + WAIT_MS.betweenRuns - performance.now()));

  useWhileFocused(
    (isReturn) => {
      // Once the room is joined, one load brings all that was sent before its first event.
      if (isReturn) runSoon();
      else runIn(socket?.connected ? WAIT_MS.forRoom : 0);
      const leave = subscribeForeground((isBack) => isBack && runSoon());
      return () => {
        leave();
        clearTimeout(planned.current);
      };
    },
    [catchUp],
  );

  useWhileFocused(() => {
    if (!hasFailed) return undefined;
    const stop = backOff(async () => {
      if (await catchUp()) stop();
    });
    return stop;
  }, [catchUp, hasFailed]);

  return {
    isBehind,
    onJoin() {
      setBehind(true);
      runSoon();
    },
  };
}
