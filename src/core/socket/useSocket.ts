import { createContext, use, useEffect, useEffectEvent, useRef } from 'react';
import type { Socket } from 'socket.io-client';

export type SocketContextValue = {
  /** The live connection; it changes only when the connection is replaced or dropped. */
  readonly socket: Socket | null;
  /** A "connected" after a "disconnected" is a reconnection, see `useReconnect`. */
  readonly status: 'connecting' | 'connected' | 'disconnected';
};

export const SocketContext = createContext<SocketContextValue>({ socket: null, status: 'disconnected' });

export function useSocket(): SocketContextValue {
  return use(SocketContext);
}

/** Calls `catchUp` after each reconnection, to load what was pushed while the connection was down. */
export function useReconnect(catchUp: () => unknown): void {
  const { status } = useSocket();
  const wasDown = useRef(false);
  const onReconnect = useEffectEvent(catchUp);
  useEffect(() => {
    if (status === 'connected' && wasDown.current) onReconnect();
    wasDown.current = status === 'disconnected';
  }, [status]);
}
