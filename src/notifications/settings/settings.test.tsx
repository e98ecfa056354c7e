/*
 * Tests the notification settings screen as a whole, against a faked service. `open` renders it
 * with a stored record and default routes, `press` works the controls by role and name, and the
 * checks look at the request bodies sent and at what the screen shows. Saves run on in promises
 * after a press, so the tests await `pass` before they look at what was sent.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { deferred } from '@/core/testing/deferred';
import { noAnswer, type FakeRoutes } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import * as push from '@/platform/push';

import { NotificationSettingsScreen } from './NotificationSettingsScreen';

const LOAD = 'GET /v1/notifications/prefs';
const SAVE = 'PATCH /v1/notifications/prefs';

/**
 * The later spread wins, so a test can replace `push_enabled` or a route. A save answered with no
 * record makes the queue lay the sent fields over its last confirmed one.
 */
const open = (prefs: object, routes: FakeRoutes = {}) =>
  renderScreen(<NotificationSettingsScreen />, {
    routes: { [LOAD]: { prefs: { push_enabled: true, ...prefs } }, [SAVE]: {}, ...routes },
  });
function press(role: string, name: string | RegExp) {
  // `getAllByRole` throws when nothing matches, so a missing control fails the test here; of
  // several matches the first is pressed.
  const [first] = screen.getAllByRole(role, { name });
  if (first) fireEvent.press(first);
}
const toggle = (name: string) => screen.getByRole('switch', { name });

test('a change whose answer was lost is not erased by the next one, and switching on removes the key', async () => {
  const { service, pass } = await open({ kind_disabled: { reaction: true } });
  // The first save throws, yet the load route now returns its change as kept. The handler replaces
  // itself first, so the next save succeeds.
  service.routes[SAVE] = () => {
    service.routes[SAVE] = {};
    service.routes[LOAD] = { prefs: { push_enabled: true, kind_disabled: { reaction: true, mention: true } } };
    throw noAnswer();
  };
  press('button', 'Customize');
  press('switch', '@mentions');
  press('switch', 'Reactions');
  await pass();
  // Built from the reloaded record: `reaction` and `mention`, less `reaction`. Built from the
  // opening record, the map would be empty.
  expect(service.sent(SAVE).at(-1)?.body).toEqual({ kind_disabled: { mention: true } });
  expect(toggle('@mentions')).not.toBeChecked();
  expect(toggle('Reactions')).toBeChecked();
});

test('changes that still wait when another player signs in are never sent', async () => {
  const answer = deferred<object>();
  const { service, pass, after, signIn } = await open({}, { [SAVE]: () => answer.promise });
  press('switch', 'Product news and offers');
  press('switch', 'Push notifications');
  await pass();
  await signIn({ id: 'kofi' });
  // The first save ends after the sign-in, when the session epoch has moved on, so the queue drops
  // the push change.
  await after(() => answer.resolve({}));
  expect(service.sent(SAVE).map(({ body }) => body)).toEqual([{ email_marketing_enabled: false }]);
});

test("the phone's refusal shows while push is on; with push off only the wallet's category stays on", async () => {
  const read = jest.spyOn(push, 'readPushPermission').mockResolvedValue({ status: 'denied', canAskAgain: false });
  jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  const { pass } = await open({});
  read.mockResolvedValue({ status: 'undetermined', canAskAgain: true });
  press('button', /System permission is off/);
  // Covers the 1500 ms that `usePushPermission` waits before it reads the status again.
  await pass(1500);
  expect(screen.getByText('System permission not granted yet')).toBeTruthy();

  press('button', 'Customize');
  press('switch', 'Push notifications');
  await pass();
  expect(screen.queryByText(/System permission/)).toBeNull();
  expect(toggle('Wallet & payouts')).toBeChecked();
  expect(toggle('Messages & mentions')).toBeDisabled();
  expect(toggle('Reactions')).not.toBeChecked();
});

test('a muted source keeps the colons of its id', async () => {
  const unmute = 'POST /v1/notifications/prefs/unmute';
  const { service, pass } = await open({ muted_sources: ['system:news:2026'] }, { [unmute]: {} });
  // The first colon parts the kind from the id; later ones belong to the id.
  press('button', 'Unmute');
  await pass();
  expect(service.sent(unmute)[0]?.body).toEqual({ source_kind: 'system', source_id: 'news:2026' });
  expect(screen.getByText("You haven't muted any conversations or people yet.")).toBeTruthy();
});

test('odd stored minutes show clamped, and the picker saves them on its steps', async () => {
  const { service, pass } = await open({
    quiet_hours_enabled: true,
    quiet_hours_start_minute: 1500,
    quiet_hours_end_minute: 487,
    quiet_hours_timezone: 'Africa/Lagos',
  });
  // 1500 is cut to 1439, the last minute of the day, and 487 is 8 * 60 + 7.
  press('button', /23:59 → 08:07 \(Africa\/Lagos\)/);
  expect(screen.getByText('Wraps past midnight.')).toBeTruthy();
  press('button', 'Save');
  await pass();
  // The picker rounds down to steps of 5: 1439 to 1435 and 487 to 485.
  expect(service.sent(SAVE)[0]?.body).toEqual({ quiet_hours_start_minute: 1435, quiet_hours_end_minute: 485 });
});
