import { useEffect, useEffectEvent } from 'react';

import { isObject } from '@/core/text/textUtils';

import { useSocket } from './useSocket';

/** Listens to an event that the service sends to the player outside any room. A payload that is no record reads as `{}`. */
export function useSocketEvent(event: string, handler: (payload: Readonly<Record<string, unknown>>) => void): void {
  const { socket } = useSocket();
  const onEvent = useEffectEvent(handler);
  useEffect(() => {
    const listener = (payload: unknown) => onEvent(isObject(payload) ? payload : {});
    socket?.on(event, listener);
    return () => void socket?.off(event, listener);
  }, [socket, event]);
}
