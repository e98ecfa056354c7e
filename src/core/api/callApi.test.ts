/*
 * Checks what a caller of `callApi` sees, with a fake service in place of the network: the URL
 * that is sent, the data that comes back, and above all whether a failure counts as 'refused' or
 * 'unknown'. That outcome decides whether an operation may be repeated, so the table covers the
 * answers that are easy to misjudge. The last two tests hold answers back with `deferred` to fix
 * the order in which sign-ins, writes and responses happen.
 */
import * as v from 'valibot';

import { setAuth, setLogout } from '@/core/auth/authSlice';
import { deferred } from '@/core/testing/deferred';
import { fakeService, noAnswer, rawReply, refusal } from '@/core/testing/fakeService';
import { makeStore } from '@/store/makeStore';

import { callApi } from './callApi';
import { minorUnits, rowsOf } from './schemas';

const fallback = 'Not sent.';
const schema = v.object({ rows: rowsOf(v.object({ amount: minorUnits })) });

// A malformed success makes `callApi` log a warning, which would clutter the test output.
beforeAll(() => jest.spyOn(console, 'warn').mockImplementation());

test('segments and query values are encoded, and a segment that would leave the path sends nothing', async () => {
  const { requests } = fakeService({
    'GET /v1/groups/a%2Fb%3F/rows': { rows: [null, { amount: 5 }, { amount: 'x' }] },
  });
  const query = { q: 'a&b=c', page: 0, none: null, blank: '' };
  const { data } = await callApi('GET', ['/v1/groups', 'a/b?', 'rows'], { query, schema, fallback });
  // Page 0 is sent because only undefined, null and empty text are left out. Of the three rows,
  // the null and the one with a text amount are dropped without failing the whole answer.
  expect([data.rows, requests[0]?.query]).toEqual([[{ amount: 5 }], { q: 'a&b=c', page: '0' }]);

  await expect(callApi('DELETE', ['/v1/groups', '..'], { fallback })).rejects.toMatchObject({ outcome: 'refused' });
  // Still the one GET from above: the '..' segment was turned down before a request was built,
  // which is why its outcome is certain.
  expect(requests).toHaveLength(1);
});

test.each([
  [
    'a refusal',
    refusal('Too low.', { errors: { amount: 'x' } }, 422),
    'refused',
    { message: 'Too low.', field: 'amount' },
  ],
  ['a refusal with status 200', rawReply(200, { success: false }), 'refused', { message: fallback }],
  // Refusals without `success: false`.
  ['an error text', rawReply(404, { error: 'No such gift.' }), 'refused', { message: 'No such gift.' }],
  ['failing fields', rawReply(422, { errors: { pin: 'Wrong.' } }), 'refused', { message: 'Wrong.', field: 'pin' }],
  ['a rate limit', rawReply(429, { message: 'Wait.' }), 'refused', { message: 'Wait.' }],
  [
    'an error with status 200',
    rawReply(200, { success: '', data: null, errors: { message: 'Muted.' } }),
    'refused',
    { message: 'Muted.' },
  ],
  ['an error beside data', rawReply(200, { error: 'Late.', data: { id: 1 } }), 'unknown', { message: 'Late.' }],
  ['an error beside success', rawReply(409, { success: true, error: 'Late.' }), 'unknown', { message: 'Late.' }],
  ["a time-out's error", rawReply(408, { error: 'Slow.' }), 'unknown', { message: 'Slow.' }],
  ["a fault's error", rawReply(502, { errors: { message: 'Oops.' } }), 'unknown', { message: 'Oops.' }],
  ['no answer', noAnswer(), 'unknown', { reason: 'offline' }],
  ['a time-out', refusal('Slow.', {}, 408), 'unknown', { http_status: 408 }],
  ['a fault of the service', refusal('Oops.', {}, 500), 'unknown', { message: 'Oops.' }],
  ["a gateway's 404", rawReply(404, { message: 'Not Found' }), 'unknown', { http_status: 404 }],
  ["a Wi-Fi portal's page", rawReply(200, '<html>'), 'unknown', { err: expect.any(String) }],
  ['a success without data', rawReply(200, { success: true }), 'unknown', { message: fallback }],
  ['a malformed success', rawReply(200, { success: true, data: { rows: 7 } }), 'unknown', { message: fallback }],
])('%s', async (_, reply, outcome, fields) => {
  fakeService({ 'POST /v1/pay': () => Promise.reject(reply) });
  // `toMatchObject` compares only the listed fields. The pairs of similar rows mark the borders: a
  // 404 with `error` is a refusal, but one with a bare `message` may be a gateway's. An error with
  // status 200 is a refusal when `data` is null, but in doubt when `data` holds something.
  await expect(callApi('POST', '/v1/pay', { schema, fallback })).rejects.toMatchObject({ outcome, ...fields });
});

test('a response that arrives after a change of player is dropped, unless the request was made signed out', async () => {
  const { dispatch } = makeStore();
  const signIn = (id: string) => dispatch(setAuth({ isLoggedIn: true, token: id, refreshToken: id, user: { id } }));
  const late = deferred();
  fakeService({
    'GET /v1/flags': () => late.promise,
    'GET /v1/me': () => late.promise,
    'POST /v1/pay': () => late.promise.then(() => Promise.reject(refusal('Ada has only ₦5.'))),
  });
  const flags = callApi('GET', '/v1/flags', { fallback });
  signIn('ada');
  // `allSettled` handles both rejections from the start, so neither is reported as unhandled while
  // the test goes on.
  const ofAda = Promise.allSettled([callApi('GET', '/v1/me', { fallback }), callApi('POST', '/v1/pay', { fallback })]);
  dispatch(setLogout());
  signIn('ben');
  // One promise releases all three answers, by now under Ben's session. The flags request began
  // before anyone signed in, so its answer is still good.
  late.resolve({ id: 'ada' });

  const dropped = { status: 'rejected', reason: { outcome: 'unknown', session_ended: true } };
  // The exact match shows that nothing of the refusal's text about Ada reaches Ben, and that even
  // a refusal becomes 'unknown' once its session is over.
  expect(await ofAda).toEqual([dropped, dropped]);
  await expect(flags).resolves.toMatchObject({ status: 200 });
});

test('a reload after a write does not share a GET that was sent before the write', async () => {
  const before = deferred();
  const { routes } = fakeService({ 'GET /v1/gifts': () => before.promise, 'POST /v1/decline': {} });
  // `before` is never resolved, so this GET stays in flight to the end of the test.
  void callApi('GET', '/v1/gifts', { fallback });
  await callApi('POST', '/v1/decline', { fallback });
  routes['GET /v1/gifts'] = { gifts: 0 };
  // Sharing the first GET would leave this call waiting until the test times out. The finished
  // write has to change the key under which GETs are shared, so that this one is sent anew and
  // meets the replaced route.
  expect((await callApi('GET', '/v1/gifts', { fallback })).data).toEqual({ gifts: 0 });
});
