/*
 * Runs `SessionRoutes` with a real store and a test router, and checks where the app lands and
 * which route is remembered when a session begins or ends. Each test calls `open` first, which
 * fills the two shared variables with a fresh store and router. Then it dispatches an action or
 * notes a link, and reads the path and the state.
 */
import { Stack } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { Provider } from 'react-redux';

import { resetAuth, setAuth, setLogout } from '@/core/auth/authSlice';
import { followedLink } from '@/core/links/followedLink';
import { useAppSelector } from '@/store/hooks';
import { makeStore, type AppStore } from '@/store/makeStore';

import { SessionRoutes } from './SessionRoutes';

jest.mock('@/core/auth/sessionPersistence', () => ({
  authPersistMiddleware: () => () => (next: (action: unknown) => unknown) => next,
}));

const LOBBY = '/user/tournaments/group/123';
const login = setAuth({ isLoggedIn: true, token: 'token', refreshToken: 'refresh', user: { id: 'ada' } });
const page = () => null;

let store: AppStore;
let app: ReturnType<typeof renderRouter>;

function open(initialUrl: string, isLoggedIn: boolean) {
  // The noted link lives in a module, not in the store, so one left by an earlier test would
  // otherwise reach this one.
  followedLink.clear();
  store = makeStore();
  // The sign-in comes before the first render, so the component mounts with a running session and
  // sees no session begin. The initial URL therefore stays open.
  if (isLoggedIn) store.dispatch(login);
  app = renderRouter(
    {
      _layout: () => (
        <Provider store={store}>
          <SessionRoutes />
          <GuardedStack />
        </Provider>
      ),
      index: page,
      '(public)/auth/login': page,
      'user/home': page,
      'user/wallet': page,
      'user/join/[code]': page,
      'user/tournaments/group/[groupId]': page,
    },
    { initialUrl },
  );
}

/**
 * Mirrors the switch between signed-in and signed-out routes. `index` is under neither guard, so
 * '/' can be reached in both states.
 */
function GuardedStack() {
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  return (
    <Stack>
      <Stack.Protected guard={!isLoggedIn}>
        <Stack.Screen name="(public)/auth/login" />
      </Stack.Protected>
      <Stack.Protected guard={isLoggedIn}>
        {['user/home', 'user/wallet', 'user/join/[code]', 'user/tournaments/group/[groupId]'].map((name) => (
          <Stack.Screen key={name} name={name} />
        ))}
      </Stack.Protected>
    </Stack>
  );
}

/**
 * A function, because every `open` replaces the store and the value must be read after the
 * dispatch.
 */
const remembered = () => store.getState().auth.postLoginRedirect;

// Columns: name, open URL, ending action, expected path, remembered route. The lobby is saved
// before the move to '/'. The wallet also moves to '/' but isn't a returnable route, so nothing is
// saved.
test.each([
  ['a session that ran out keeps the way back', LOBBY, resetAuth(), '/', LOBBY],
  ['a sign-out forgets it', LOBBY, setLogout(), '/auth/login', null],
  ['a wallet never opens by itself', '/user/wallet', resetAuth(), '/', null],
])('%s', (_, url, end, target, way) => {
  open(url, true);
  expect(app.getPathname()).toBe(url);
  act(() => void store.dispatch(end));
  expect(app.getPathname()).toBe(target);
  expect(remembered()).toBe(way);
});

test('the route of a link followed while signed out opens after the sign-in, once', () => {
  open('/auth/login', false);
  // The link matches the protected pattern, so it is saved for later, while the sign-in screen may
  // stay open. The sign-in then opens it and leaves `null` behind, so it can't open twice.
  act(() => followedLink.note('/user/join/AB12'));
  expect(app.getPathname()).toBe('/auth/login');
  act(() => void store.dispatch(login));
  expect(app.getPathname()).toBe('/user/join/AB12');
  expect(remembered()).toBeNull();
});

test('without a saved route the sign-in leads to Home', () => {
  open('/auth/login', false);
  act(() => void store.dispatch(login));
  expect(app.getPathname()).toBe('/user/home');
});
