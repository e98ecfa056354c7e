import { type ReactNode, useEffect, useState } from 'react';

import { renewToken } from '@/core/api/sessionTokens';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { API_ORIGIN } from '@/core/settings/settings';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { closeSocket, createSocket } from './createSocket';
import { SocketContext, type SocketContextValue } from './useSocket';

type Connection = Pick<SocketContextValue, 'socket' | 'status' | 'error'>;

const CLOSED: Connection = { socket: null, status: 'disconnected', error: null };

/** Keeps the app's one real-time connection while a session lasts. */
export function SocketProvider({ children }: { readonly children: ReactNode }) {
  const store = useAppStore();
  const deviceId = useAppSelector(({ auth }) => auth.deviceId);
  // A refreshed token keeps the connection; a new session replaces it.
  const session = useAppSelector(({ auth }) => (auth.isLoggedIn && auth.token ? sessionEpoch() : null));
  const [connection, setConnection] = useState<Connection>({ ...CLOSED, status: 'idle' });

  useEffect(() => {
    if (session === null) return;
    if (!API_ORIGIN) {
      setConnection({ socket: null, status: 'error', error: 'API_ORIGIN is not configured' });
      return;
    }
    const first = store.getState().auth.token ?? '';
    const socket = createSocket({
      baseUrl: API_ORIGIN,
      token: () => store.getState().auth.token || first,
      renewToken,
      deviceId,
      devicePlatform: 'android',
    });
    const change = (news: Partial<Connection>) => setConnection((before) => ({ ...before, ...news }));
    socket.on('connect', () => change({ status: 'connected' }));
    socket.on('disconnect', () => change({ status: 'disconnected' }));
    socket.on('connect_error', ({ message }) =>
      change({ status: 'error', error: message || 'Socket connection failed' }),
    );
    socket.connect();
    setConnection({ socket, status: 'connecting', error: null });
    return () => {
      closeSocket(socket);
      setConnection(CLOSED);
    };
  }, [session, deviceId, store]);

  const disconnect = () => {
    if (connection.socket) closeSocket(connection.socket);
    setConnection(CLOSED);
  };
  return <SocketContext value={{ ...connection, disconnect }}>{children}</SocketContext>;
}
