/*
 * Runs the push hook and the sign-out button together in one rendered screen, with a fake phone
 * and a fake service, and follows a device from registration to revocation. Time moves only
 * through pass, whose steps are chosen to match the delays in the push code. The push modules keep
 * their state between tests: the last registration, a refusal and the taps already followed. The
 * tests therefore sign in different players, and reuse one only where a stored device id matters.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { resetAuth } from '@/core/auth/authSlice';
import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, withHeaders } from '@/core/testing/fakeService';
import { comeBack } from '@/kit/testing/fakeAppState';
import { renderScreen } from '@/kit/testing/renderScreen';
import * as push from '@/platform/push';
import { AppAuthLogout } from '@/session/AppAuthLogout';
import { validateAuthSession } from '@/session/restore/validateAuthSession';

import { usePushTokenRegister } from './usePushTokenRegister';

jest.mock('@/platform/push');
jest.mock('@/core/app/appLoadingSlice', () => ({
  ...jest.requireActual('@/core/app/appLoadingSlice'),
  dbAppLoadingData: async () => ({ completedOnboarding: true }),
}));
jest.mock('expo-secure-store', () => jest.requireActual('@/security/testing/memorySecureStore'));
// The hook registers nothing unless the device is a physical one. The label comes back in the body
// that the first test checks.
jest.mock('@/platform/deviceFacts', () => ({ isPhysicalDevice: () => true, deviceLabel: () => 'Phone 9' }));
jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

const phone = jest.mocked(push);
const REGISTER = 'POST /v1/notifications/devices';
/**
 * The "d1" in the path is the device id that the fake registration answers with in open, so a
 * revocation matches this route only if that id was kept.
 */
const REVOKE = 'DELETE /v1/notifications/devices/d1';
const LOGOUT = 'POST /v1/auth/logout';

// Clearing the mocks drops the recorded calls but not the answers that a test has set, so each
// answer is set again here.
beforeEach(() => {
  jest.clearAllMocks();
  phone.readPushPermission.mockResolvedValue({ status: 'undetermined', canAskAgain: true });
  phone.askPushPermission.mockResolvedValue({ status: 'granted', canAskAgain: true });
  phone.fetchPushToken.mockResolvedValue('push-1');
  phone.createPushChannel.mockResolvedValue();
  phone.lastPushTap.mockResolvedValue(null);
  phone.subscribePushTaps.mockReturnValue(() => {});
  phone.subscribeDeviceToken.mockReturnValue(() => {});
});

function SignedInArea() {
  usePushTokenRegister();
  return <AppAuthLogout />;
}

/**
 * Each call without an id gets a new player, "player-1" and so on, so that no device id stored for
 * an earlier player is found at sign-out.
 */
let players = 0;
const open = (routes: FakeRoutes = {}, id = `player-${++players}`) =>
  renderScreen(<SignedInArea />, {
    user: { id },
    routes: { [REGISTER]: { device: { id: 'd1' } }, [REVOKE]: {}, [LOGOUT]: { auth: null }, ...routes },
  });

// The return to the foreground finds the same session and token, so it sends nothing. Token "a" is
// the first one seen and is only remembered. Token "b" forces a try, but the registration is then
// about 1.5 seconds old, under the ten minutes for which it counts as fresh. After ten minutes "c"
// gets through, and a new player means a new session, for which the old registration does not
// hold.
test('the token is registered once for a player, again for the next, and again when it has gone stale', async () => {
  const { service, pass, signIn } = await open();
  // Takes the listener of the latest subscription, since the hook subscribes anew when the auth
  // token changes.
  const deviceToken = (token: string) => phone.subscribeDeviceToken.mock.lastCall?.[0](token);
  await pass(1500);
  comeBack();
  deviceToken('a');
  deviceToken('b');
  await pass(10 * 60_000);
  expect(service.sent(REGISTER).map(({ body }) => body)).toMatchObject([{ token: 'push-1', device_label: 'Phone 9' }]);

  deviceToken('c');
  await pass(1500);
  expect(service.sent(REGISTER)).toHaveLength(2);
  await signIn({ id: 'kofi' });
  await pass(1500);
  expect(service.sent(REGISTER)).toHaveLength(3);
});

// The tries start after 1.5 seconds and then after further waits of 4, 8, 12 and 16 seconds, so
// the fifth comes at 41.5 seconds, well within the two minutes.
test('a failing service is tried five times; a final refusal of the permission ends the tries', async () => {
  const { service, pass } = await open({ [REGISTER]: () => Promise.reject(noAnswer()) });
  await pass(120_000);
  expect(service.sent(REGISTER)).toHaveLength(5);

  // A refusal gives "denied" and not "retry", so the return to the foreground reads the permission
  // once and plans no further try.
  phone.readPushPermission.mockClear().mockResolvedValue({ status: 'denied', canAskAgain: false });
  comeBack();
  await pass(120_000);
  expect(phone.readPushPermission).toHaveBeenCalledTimes(1);
});

test('a player who refuses is not asked again, and is registered once the phone settings allow it', async () => {
  const { service, pass } = await open();
  phone.askPushPermission.mockResolvedValue({ status: 'denied', canAskAgain: true });
  await pass(1500);
  // Closing the system's dialog is a return to the foreground.
  comeBack();
  await pass(120_000);
  expect(phone.askPushPermission).toHaveBeenCalledTimes(1);

  // A permission that is already granted needs no dialog, so the remembered refusal does not stand
  // in the way. It is also cleared here, which lets later tests ask again.
  phone.readPushPermission.mockResolvedValue({ status: 'granted', canAskAgain: true });
  comeBack();
  await pass(1500);
  expect(service.sent(REGISTER)).toHaveLength(1);
});

// The sign-out waits for the revocation, but for one second at most. In the second case the
// request never settles, and the logout must still go out once that second has passed.
test.each([
  ['answers', {}],
  ['never answers', () => deferred().promise],
])('signing out revokes the device first, also when the service %s', async (_name, revocation) => {
  const { service, store, pass } = await open({ [REVOKE]: revocation });
  await pass(1500);
  fireEvent.press(screen.getByText('Sign Out'));
  await pass(1000);
  expect(service.requests.map(({ route }) => route)).toEqual([REGISTER, REVOKE, LOGOUT]);
  expect(store.getState().auth.isLoggedIn).toBe(false);
});

// The first session ends by resetAuth and not by the button, so the device id stays stored under
// "ada". The second sign-out comes before the 1.5 seconds of the first try, so that stored id is
// all there is to revoke. For "sade" nothing is stored, and only the logout is sent.
test.each([
  ['the same player', 'ada', [REVOKE, LOGOUT]],
  ['another player', 'sade', [LOGOUT]],
])('after a restart, %s signs out before push has registered again', async (_name, id, expected) => {
  const firstRun = await open({}, 'ada');
  await firstRun.pass(1500);
  await firstRun.after(() => firstRun.store.dispatch(resetAuth()));
  firstRun.unmount();

  const { service, pass } = await open({}, id);
  fireEvent.press(screen.getByText('Sign Out'));
  await pass(2000);
  expect(service.requests.map(({ route }) => route)).toEqual(expected);
});

test('the service has not heard of a sign-out: the next start revokes the device', async () => {
  const firstRun = await open({ [REVOKE]: () => Promise.reject(noAnswer()) }, 'ada');
  await firstRun.pass(1500);
  fireEvent.press(screen.getByText('Sign Out'));
  await firstRun.pass(2000);

  // The service still answers with a session for "ada", as if the sign-out had never reached it.
  const session = { appInitData: {}, deviceSession: { auth: { user: { id: 'ada' } } } };
  const tokens = { access_token: 'left', refresh_token: 'left' };
  firstRun.service.routes['POST /v1/app/init-auth-data'] = () => Promise.reject(withHeaders(session, tokens));
  await firstRun.after(() => validateAuthSession(firstRun.store));
  // One request comes from the button and failed; the other comes from the start. The second can
  // be sent because a failed revocation leaves the stored id in place.
  expect(firstRun.service.sent(REVOKE)).toHaveLength(2);
  expect(firstRun.store.getState().auth.isLoggedIn).toBe(false);
});

// The launch tap waits 600 ms for the navigator. Its id is then remembered, so the same tap
// reported live is dropped, while "tap-2" is new and gets as far as openDeepLink, which refuses
// its link.
test('the tap that started the app is followed once, and a foreign link never', async () => {
  const tap = { id: 'tap-1', deepLink: '/user/wallet' };
  phone.lastPushTap.mockResolvedValue(tap);
  const { pass, location, focus } = await open();
  await pass(600);
  expect(location()).toBe('/user/wallet');
  await focus();
  const onTap = phone.subscribePushTaps.mock.lastCall?.[0];
  onTap?.(tap);
  onTap?.({ id: 'tap-2', deepLink: '//evil.test' });
  await pass(600);
  expect(location()).toBe('/');
});
