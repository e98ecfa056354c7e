import { createContext, use } from 'react';
import type { Socket } from 'socket.io-client';

type SocketStatus = 'idle' | 'connecting' | 'connected' | 'disconnected' | 'error';

export type SocketContextValue = {
  /** The live connection; it changes only when the connection is replaced or dropped. */
  readonly socket: Socket | null;
  /** A "connected" after any other status but "connecting" is a reconnection: subscribe again and catch up. */
  readonly status: SocketStatus;
  readonly error: string | null;
  readonly disconnect: () => void;
};

export const SocketContext = createContext<SocketContextValue>({
  socket: null,
  status: 'idle',
  error: null,
  disconnect: () => {},
});

export function useSocket(): SocketContextValue {
  return use(SocketContext);
}
