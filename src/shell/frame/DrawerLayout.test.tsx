import { fireEvent, screen } from '@testing-library/react-native';
import { router, useIsFocused } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';

import { followSessionTokens } from '@/core/api/sessionTokens';
import { type AuthUser, setAuth, setUser } from '@/core/auth/authSlice';
import { fakeService, withHeaders } from '@/core/testing/fakeService';
import { useGameInFront } from '@/kit/data/useIsInFront';
import { darkTheme } from '@/kit/theme/themes';
import { openDeepLink } from '@/notifications/openDeepLink';
import { scriptBiometrics } from '@/security/testing/scriptBiometrics';
import { makeStore } from '@/store/makeStore';

import { AppStack } from './AppStack';
import { DrawerLayout } from './DrawerLayout';

jest.mock('expo-local-authentication');
jest.mock('expo-secure-store', () => jest.requireActual('@/security/testing/memorySecureStore'));
// Subscribing returns an unsubscribe function, as the real module does, so that effects can clean
// up.
jest.mock('@react-native-community/netinfo', () => ({ addEventListener: () => () => {} }));
jest.mock('expo-updates', () => ({ isEnabled: false }));
jest.mock('@/notifications/push/usePushTokenRegister');
jest.mock('@/play/attempt/useScoreSync');

/**
 * Owes a team name but no password change, so storing this user also ends a forced change.
 */
const STAFF: AuthUser = { id: 'ada', team_handle_required: true };
const FORCED = /^Support issued you a temporary password/;
const page = () => null;
/** Like the real one, a game's room is mounted only while its screen has the focus. */
const Game = () => (useIsFocused() ? <Room /> : null);
/**
 * Calling the hook is all this room does; it is what lets the layout know that a game is open.
 */
function Room() {
  useGameInFront();
  return null;
}
/**
 * Moves the fake clock by 100 ms inside `act`, enough for the zero-delay timers of the layout and
 * the state updates that follow them.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

/**
 * Signs in before rendering, so the layout sees the user from its first render. `hasBiometrics`
 * sets whether the phone reports biometric hardware, on which the offer depends.
 */
async function open(user: AuthUser, hasBiometrics = false, initialUrl = '/user/home') {
  jest.useFakeTimers();
  // Has to be set up before the render, as the offer is worked out once the layout is mounted.
  scriptBiometrics().phone.hasHardwareAsync.mockResolvedValue(hasBiometrics);
  const tokens = { access_token: 'access-2', refresh_token: 'refresh-2' };
  fakeService({
    'GET /v1/app/monetization': {},
    'POST /v1/auth/refresh_token': () => Promise.reject(withHeaders({ auth: { user: STAFF } }, tokens)),
  });
  const store = makeStore();
  followSessionTokens(store);
  store.dispatch(setAuth({ isLoggedIn: true, token: 'access-1', refreshToken: 'refresh-1', user }));
  const app = renderRouter(
    {
      _layout: () => (
        <Provider store={store}>
          <PaperProvider theme={darkTheme}>
            <AppStack />
          </PaperProvider>
        </Provider>
      ),
      '(protected)/_layout': DrawerLayout,
      '(protected)/play': Game,
      '(protected)/user/_layout': () => <AppStack />,
      invite: page,
      '(protected)/user/home': page,
      '(protected)/user/wallet': page,
      '(protected)/user/account/team-name': page,
    },
    { initialUrl },
  );
  await settle();
  return { app, store };
}

// A null choice stands for a phone without biometric hardware, where no offer is expected.
test.each([
  ['a forced password change', 'Yes', null],
  ['a forced change and a skipped biometric offer', 'Yes', 'Skip for Now'],
  ['a forced change and an accepted offer', 'Yes', 'Enable Biometrics'],
  ['a skipped offer alone', 'No', 'Skip for Now'],
] as const)('the team-name screen opens once, above Home, after %s', async (_, isForced, choice) => {
  const { app, store } = await open({ ...STAFF, must_change_password: isForced }, choice !== null);
  if (isForced === 'Yes') {
    // The password change goes first: neither the offer nor the team-name screen may show while it
    // is pending.
    expect(screen.queryByText('Skip for Now')).toBeNull();
    expect(app.getPathname()).not.toContain('team-name');
    act(() => void store.dispatch(setUser(STAFF)));
    await settle();
  }
  if (choice) fireEvent.press(screen.getByRole('button', { name: choice }));
  // The first wait lets the choice take effect and the drawer return; the second leaves room for
  // the team-name prompt, which starts its own timer only after that.
  await settle();
  await settle();
  expect(app.getPathname()).toBe('/user/account/team-name');
  // A single `(protected)` route at the root shows that returning did not stack a second signed-in
  // frame on the first.
  expect(app.getRouterState()?.routes[0]?.state?.routes).toMatchObject([{ name: '(protected)' }]);
  // Back must lead to Home, which proves that the prompt was pushed above it and did not replace
  // it.
  act(() => router.back());
  expect(app.getPathname()).toBe('/user/home');
});

test.each([
  ['a forced password change', false],
  ['the biometric offer', true],
])('after %s the player is back where it came, or at the link that was followed meanwhile', async (_, isOffer) => {
  // The first pass follows no link and expects the wallet page with its query intact; the second
  // expects the link to win over the remembered page.
  for (const link of [null, '/user/account/team-name?from=push']) {
    // This user owes no team name, so the prompt cannot open that screen and pass for the link.
    const { app, store } = await open({ id: 'ada' }, isOffer, '/user/wallet?currency=GHS');
    // The change becomes due only after the wallet page is open, so there is a place to come back
    // to.
    if (!isOffer) act(() => void store.dispatch(setUser({ id: 'ada', must_change_password: 'Yes' })));
    await settle();
    if (link) act(() => void openDeepLink(link));
    if (isOffer) fireEvent.press(screen.getByRole('button', { name: 'Skip for Now' }));
    else act(() => void store.dispatch(setUser({ id: 'ada' })));
    await settle();
    expect(app.getPathnameWithParams()).toBe(link ?? '/user/wallet?currency=GHS');
    // Each pass renders an app of its own, so the first has to go before the second starts.
    app.unmount();
  }
});

test('a link opens in the one signed-in frame, over an invite page', async () => {
  const { app } = await open({ id: 'ada' });
  // Names of the pages next to the signed-in frame, read one level below the router's root.
  const pages = () => app.getRouterState()?.routes[0]?.state?.routes.map(({ name }) => name);
  act(() => router.push('/invite'));
  expect(pages()).toEqual(['(protected)', 'invite']);
  act(() => router.push('/user/home'));
  // Pushing Home drops the invite page and returns to the existing frame instead of adding another
  // one.
  expect(pages()).toEqual(['(protected)']);
  expect(app.getPathname()).toBe('/user/home');
});

test('a name and a new password that become due during a game are asked for after it', async () => {
  const { app, store } = await open({ id: 'ada' });
  act(() => router.push('/play'));
  // Both demands arrive together, and neither may show while the room is mounted.
  act(() => void store.dispatch(setUser({ ...STAFF, must_change_password: 'Yes' })));
  await settle();
  expect(app.getPathname()).toBe('/play');
  expect(screen.queryByText(FORCED)).toBeNull();

  // Leaving takes the focus from the game screen, which unmounts the room and lets the password
  // change appear at once.
  act(() => router.navigate('/user/home'));
  expect(screen.getByText(FORCED)).toBeTruthy();
  // Clears only the password change; the name is still owed and is asked for next.
  act(() => void store.dispatch(setUser(STAFF)));
  await settle();
  expect(app.getPathname()).toBe('/user/account/team-name');
});
