/*
 * Opens a socket while someone is signed in and hands it, with its status, to the tree through
 * `SocketContext`. The session epoch sets its lifetime: when that or the device id changes, the
 * effect's clean-up closes the old socket before a new one is made.
 */
import { type ReactNode, useEffect, useState } from 'react';

import { renewToken } from '@/core/api/sessionTokens';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { API_ORIGIN } from '@/core/settings/settings';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { closeSocket, createSocket } from './createSocket';
import { SocketContext, type SocketContextValue } from './useSocket';

const CLOSED: SocketContextValue = { socket: null, status: 'disconnected' };

/** Keeps the app's one real-time connection while a session lasts. */
export function SocketProvider({ children }: { readonly children: ReactNode }) {
  const store = useAppStore();
  const deviceId = useAppSelector(({ auth }) => auth.deviceId);
  // A refreshed token keeps the connection; a new session replaces it.
  const session = useAppSelector(({ auth }) => (auth.isLoggedIn && auth.token ? sessionEpoch() : null));
  const [connection, setConnection] = useState(CLOSED);

  useEffect(() => {
    if (session === null || !API_ORIGIN) return;
    // The getter falls back on this token when the store holds none.
    const first = store.getState().auth.token ?? '';
    const socket = createSocket({
      baseUrl: API_ORIGIN,
      token: () => store.getState().auth.token || first,
      renewToken,
      deviceId,
      devicePlatform: 'android',
    });
    const change = (status: SocketContextValue['status']) => setConnection({ socket, status });
    // Listeners go on before `connect`, so that no event is missed.
    socket.on('connect', () => change('connected'));
    socket.on('disconnect', () => change('disconnected'));
    socket.on('connect_error', () => change('disconnected'));
    socket.connect();
    change('connecting');
    return () => {
      // Closing removes the listeners first, so a late event from this socket can't overwrite the
      // status of the next.
      closeSocket(socket);
      setConnection(CLOSED);
    };
  }, [session, deviceId, store]);

  return <SocketContext value={connection}>{children}</SocketContext>;
}
