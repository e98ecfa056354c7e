import type { UnknownAction } from '@reduxjs/toolkit';
import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { type ReactElement, useEffect, useState } from 'react';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';

import { type AuthUser, setAuth } from '@/core/auth/authSlice';
import { userIdOf } from '@/core/auth/userId';
import { clearAppCache, setAppCacheOwner } from '@/core/device/appCache';
import { SocketContext } from '@/core/socket/useSocket';
import { type FakeRoutes, fakeService } from '@/core/testing/fakeService';
import { fakeSocket } from '@/core/testing/fakeSocket';
import { AlertSheetHost } from '@/kit/messages/AlertSheetHost';
import { darkTheme } from '@/kit/theme/themes';
import { makeStore } from '@/store/makeStore';

type Options = {
  /** What the service answers, see `fakeService`. */
  readonly routes?: FakeRoutes;
  /** Who is signed in; null for nobody. */
  readonly user?: AuthUser | null;
  /** Dispatched before the first render. */
  readonly actions?: readonly UnknownAction[];
  /** The route's parameters. */
  readonly params?: Readonly<Record<string, string>>;
  /** Mounted beside the navigator, so it stays in view on every route. */
  readonly overlay?: ReactElement;
  /** Where the fake clock starts, in ms; the real time by default. */
  readonly now?: number;
};

const PLAYER: AuthUser = { id: 'ada', username: 'ada', email: 'ada@example.com', country_code: 'NG' };

/**
 * For tests: renders a screen inside the real router, store, theme and alert host, with a fake service and socket, and
 * waits for what loads at once. Timers are fake; `pass` moves them. Don't mock 'expo-router' beside it.
 *
 *     const app = await renderScreen(<GiftsScreen />, { routes: { 'GET /v1/gifts': { received: [] } } });
 */
export async function renderScreen(
  ui: ReactElement,
  { routes, user = PLAYER, actions = [], params, overlay, now }: Options = {},
) {
  jest.useFakeTimers({ now });
  const service = fakeService(routes);
  const connection = fakeSocket();
  const store = makeStore();
  const signIn = (player: AuthUser) =>
    store.dispatch(setAuth({ isLoggedIn: true, token: `token-${userIdOf(player)}`, refreshToken: 'r', user: player }));
  void clearAppCache();
  void setAppCacheOwner(userIdOf(user));
  if (user) signIn(user);
  for (const action of actions) store.dispatch(action);

  function Layout() {
    const { socket } = connection;
    const [status, setStatus] = useState<'connected' | 'disconnected'>('connected');
    useEffect(() => {
      socket.on('connect', () => setStatus('connected')).on('disconnect', () => setStatus('disconnected'));
    }, [socket]);
    return (
      <Provider store={store}>
        <PaperProvider theme={darkTheme}>
          <SocketContext value={{ socket, status }}>
            <AlertSheetHost />
            <Stack screenOptions={{ headerShown: false }} />
            {overlay}
          </SocketContext>
        </PaperProvider>
      </Provider>
    );
  }

  const view = renderRouter(
    { _layout: Layout, index: () => ui, '[...elsewhere]': () => null },
    { initialUrl: params ? `/?${new URLSearchParams(params)}` : '/' },
  );
  const pass = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
  const after = async (step: () => unknown) => {
    await act(async () => void step());
    await pass();
  };
  await pass();

  return {
    store,
    service,
    connection,
    unmount: view.unmount,
    /** Moves the timers on, and lets every answer that is ready arrive. */
    pass,
    /** Runs a step that changes state, without waiting for its promise, and lets ready answers arrive. */
    after,
    /** Where the screen has navigated to, with the query; "/" is the screen itself. */
    location: () => view.getPathnameWithParams(),
    /** An event from the service; "disconnect" and "connect" cut and restore the connection. */
    receive: (event: string, payload?: unknown) => after(() => connection.receive(event, payload)),
    /** Another screen opens on top, and closes again. */
    blur: () => after(() => router.push('/elsewhere')),
    focus: () => after(() => router.back()),
    signIn: (player: AuthUser) => after(() => signIn(player)),
  };
}

/** The same for a screen's hook: `result.current` is what it returned last. */
export async function renderScreenHook<T>(useHook: () => T, options?: Options) {
  const results: T[] = [];
  function Probe() {
    results.push(useHook());
    return null;
  }
  const app = await renderScreen(<Probe />, options);
  const result = {
    get current(): T {
      return results.at(-1) as T;
    },
  };
  return { ...app, result, results };
}
