/*
 * Checks, over HTTP, which notices become pushes and that players cannot reach each other's
 * notifications and devices. One service is started for the whole file and shared by the tests.
 * The first test resets it to a fixed time for each case, then reads the recorded pushes back
 * through the control address.
 */
import { startService, type TestClient } from '../../testing/client';

const ADA = 'ada@brevanto.test';
const KOFI = 'kofi@brevanto.test';

let service: TestClient;
beforeAll(async () => (service = await startService()));
afterAll(() => service.close());

async function signIn(email: string) {
  const session = await service.session(email);
  return (method: string, path: string, body?: unknown) => service.api(method, `/v1${path}`, body, session);
}

const quiet = (start: number, end: number) => ({
  quiet_hours_enabled: true,
  quiet_hours_start_minute: start * 60,
  quiet_hours_end_minute: end * 60,
});

// Each row holds the preference changes and whether the social message should still be pushed.
// `null` mutes the source through its own route instead. The money notice is expected in each row,
// even where its category or kind is switched off.
test.each([
  ['nothing', {}, true],
  ['push', { push_enabled: false }, false],
  ['the categories', { category_enabled: { social: false, transactional: false } }, false],
  ['the kinds', { kind_disabled: { dm_message: true, wallet_credit: true } }, false],
  ['a window past midnight', quiet(23, 7), false],
  ['a window that has ended', quiet(9, 23), true],
  ['the source', null, false],
])('with %s switched off, money is pushed at 23:30 in Lagos', async (_name, changes, isMessagePushed) => {
  // Lagos is one hour ahead of UTC, so this is 23:30 there, minute 1410. The window 23 to 7 starts
  // at 1380 and covers it, while 9 to 23 ended at 1380.
  await service.control('POST', '/reset', { now: '2027-03-01T22:30:00Z' });
  const ada = await signIn(ADA);
  const source = { source_kind: 'conversation', source_id: 'c:1' };
  await (changes ? ada('PATCH', '/notifications/prefs', changes) : ada('POST', '/notifications/prefs/mute', source));
  for (const [category, kind] of [
    ['transactional', 'wallet_credit'],
    ['social', 'dm_message'],
  ]) {
    await service.control('POST', '/notifications', { email: ADA, category, kind, title: kind, ...source });
  }
  const { body } = await service.control('GET', `/notifications/pushes?email=${ADA}`);
  // An array must also match in length, so a push that should have been held back fails the case.
  expect(body).toMatchObject([{ kind: 'wallet_credit' }, ...(isMessagePushed ? [{ kind: 'dm_message' }] : [])]);
});

test("a phone gets the pushes of whoever registered it last, and nobody touches another's records", async () => {
  const [ada, kofi] = [await signIn(ADA), await signIn(KOFI)];
  const phone = { token: 'push-1', platform: 'android', device_id: `${KOFI}-phone` };
  await ada('POST', '/notifications/devices', phone);
  // The phone carries Kofi's device id, so no session of Ada's belongs to it.
  expect((await ada('GET', '/me/sessions')).at('data.devices')).toMatchObject([{ has_session: false }]);
  const id = (await kofi('POST', '/notifications/devices', phone)).text('data.device.id');
  expect((await kofi('GET', '/me/sessions')).at('data.devices')).toMatchObject([{ id, has_session: true }]);
  const isReached = async (player: typeof ada) => (await player('POST', '/notifications/test', {})).at('data.ok');
  expect([await isReached(ada), await isReached(kofi)]).toEqual([false, true]);

  const kofis = (await kofi('GET', '/notifications')).text('data.notifications.0.id');
  expect((await ada('PATCH', `/notifications/${kofis}`, { is_read: true })).status).toBe(404);
  expect((await ada('DELETE', `/notifications/devices/${id}`)).status).toBe(404);
  await kofi('DELETE', `/notifications/devices/${id}`);
  expect(await isReached(kofi)).toBe(false);
});
