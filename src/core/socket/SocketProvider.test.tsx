/*
 * Takes one provider through sign-in, a token refresh, a change of user, sign-out and a new
 * sign-in, and counts the sockets made and closed on the way. A real store drives it, while
 * `createSocket` returns plain event emitters that the test fires by hand.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { setAuth, setLogout, setRefreshedTokens } from '@/core/auth/authSlice';
import { makeStore } from '@/store/makeStore';

import { closeSocket, createSocket, type SocketOptions } from './createSocket';
import { SocketProvider } from './SocketProvider';
import { useSocket } from './useSocket';

jest.mock('./createSocket', () => {
  // Loaded inside the factory because Jest hoists `jest.mock` above the imports.
  const { EventEmitter } = jest.requireActual('node:events');
  return {
    createSocket: jest.fn(() => Object.assign(new EventEmitter(), { connect: jest.fn() })),
    closeSocket: jest.fn(),
  };
});

const created = jest.mocked(createSocket);
const optionsOf = (call: number) => created.mock.calls[call]?.[0] as SocketOptions;
/**
 * Fires on the socket created last.
 */
const emit = (event: string, news?: unknown) => act(() => void created.mock.results.at(-1)?.value.emit(event, news));

test('one connection lives as long as the session, whatever happens to its token', () => {
  const store = makeStore();
  const signIn = (id: string) =>
    act(() => void store.dispatch(setAuth({ isLoggedIn: true, token: `${id}-1`, refreshToken: id, user: { id } })));
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <SocketProvider>{children}</SocketProvider>
    </Provider>
  );
  const { result } = renderHook(useSocket, { wrapper });
  expect(result.current).toMatchObject({ socket: null, status: 'disconnected' });

  signIn('ada');
  expect(result.current.status).toBe('connecting');
  // A failed attempt shows as disconnected, but the provider keeps listening, so a later `connect`
  // on the same socket still counts.
  emit('connect_error', { message: 'Refused' });
  expect(result.current.status).toBe('disconnected');
  emit('connect');
  expect(result.current.status).toBe('connected');

  act(() => void store.dispatch(setRefreshedTokens({ token: 'ada-2', refreshToken: 'ada' })));
  expect(created).toHaveBeenCalledTimes(1);
  // The getter reads the store when called, so the existing socket presents the new token at its
  // next handshake.
  expect(optionsOf(0).token()).toBe('ada-2');

  signIn('ben');
  expect(closeSocket).toHaveBeenCalledTimes(1);
  expect(created).toHaveBeenCalledTimes(2);

  act(() => void store.dispatch(setLogout()));
  expect(result.current).toEqual({ socket: null, status: 'disconnected' });
  // The same user again, yet a third socket: the session decides, not the user's id.
  signIn('ben');
  expect(created).toHaveBeenCalledTimes(3);
  expect(result.current.status).toBe('connecting');
});
