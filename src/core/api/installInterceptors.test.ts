/*
 * Runs the API client with its interceptors and a real store against a local HTTP server, and
 * checks how tokens are renewed, replaced, kept and dropped. A test assigns `reply`, signs a
 * player in, sends requests, and then compares the store with `seen`, the ordered record of what
 * reached the server. The server, the store, `reply` and `seen` are shared by the whole file, so
 * `beforeEach` brings them back to a known state. Races are made repeatable by holding a reply
 * back and by waiting until a given number of requests has arrived.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

import { setAuth, setLogout, setSupportView } from '@/core/auth/authSlice';
import { endAbandonedSession } from '@/core/auth/endAbandonedSession';
import { fetchDeviceSession } from '@/core/auth/fetchDeviceSession';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { freezeNow, now } from '@/core/device/now';
import { makeStore } from '@/store/makeStore';

import { AppClientApi } from './AppClientApi';
import { isFinalRefusal } from './failures';
import { installAuthInterceptor } from './installInterceptors';
import { messageOf } from './messageOf';
import { __resetRateLimit } from './rateLimits';
import { renewToken, spendRefreshToken } from './sessionTokens';

type Seen = { readonly url: string; readonly headers: IncomingMessage['headers']; readonly body: string };
/**
 * A field that is left out gets its default in `answer`: status 200 and a JSON body that reports
 * success.
 */
type Reply = { readonly status?: number; readonly headers?: Record<string, string>; readonly body?: unknown };

/** A real HTTP server on a free port; `reply` decides each response. */
let reply: (request: Seen) => Reply | Promise<Reply>;
const seen: Seen[] = [];
const server = createServer((request, response) => void answer(request, response));

async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
  let body = '';
  for await (const part of request) body += String(part);
  const call = { url: request.url ?? '', headers: request.headers, body };
  // Recorded before `reply` runs, so a reply can count the calls so far, its own included, and a
  // request that is held back is already listed.
  seen.push(call);
  const { status = 200, headers, body: said = { success: true, data: { done: true } } } = await reply(call);
  response.writeHead(status, { 'Content-Type': 'application/json', ...headers });
  // A string goes out unchanged but is still labelled as JSON, which is how a test sends a plain
  // text or HTML page.
  response.end(typeof said === 'string' ? said : JSON.stringify(said));
}

const store = makeStore();
/**
 * Tokens are named after the player and a turn: `signIn('ada')` stores `ada-1` and
 * `ada-refresh-1`. A later `ada-5` in the store thus shows which answer it came from.
 */
const signIn = (id: string) =>
  store.dispatch(setAuth({ isLoggedIn: true, token: `${id}-1`, refreshToken: `${id}-refresh-1`, user: { id } }));
const get = (path: string) => AppClientApi.setUrl(path).get();
const post = (path: string) => AppClientApi.setUrl(path).post();

beforeAll(async () => {
  await new Promise<void>((ready) => {
    server.listen(0, '127.0.0.1', ready);
  });
  // The port is known only once the server listens, so the base URL has to be set after the wait.
  AppClientApi.setBaseUrl(`http://127.0.0.1:${(server.address() as AddressInfo).port}`);
  installAuthInterceptor(store);
});
afterAll(() => new Promise((closed) => server.close(closed)));
beforeEach(async () => {
  store.dispatch(setLogout());
  __resetRateLimit();
  // The tokens of a sign-in are the newest, whatever the test before has left in doubt.
  reply = () => ({ headers: pair(1) });
  await post('/v1/auth/login');
  // The sign-in above must not count, because tests compare `seen` from its first entry.
  seen.length = 0;
  reply = () => ({});
});

const session = () => {
  const { isLoggedIn, token, refreshToken, user } = store.getState().auth;
  return { isLoggedIn, token, refreshToken, id: user?.id };
};

const paths = () => seen.map(({ url }) => url);
const bearer = ({ headers }: Seen) => headers.authorization;
const isRefresh = ({ url }: Seen) => url === '/v1/auth/refresh_token';
const newTokens = { access_token: 'ada-2', refresh_token: 'ada-refresh-2' };
const refused = { status: 401, body: { success: false, message: 'Expired' } };
/** Accepts only the token that the refresh hands out. */
const expired = (call: Seen): Reply => {
  if (isRefresh(call)) return { headers: newTokens };
  return bearer(call) === 'Bearer ada-2' ? {} : refused;
};
/** A response that is held back until the test releases it. */
const held = () => {
  // The promise executor runs at once, so this placeholder is already replaced when `release` is
  // returned.
  let release: (reply: Reply) => void = () => {};
  const promise = new Promise<Reply>((resolve) => {
    release = resolve;
  });
  return { promise, release };
};
/**
 * Resolves once `count` requests in all have arrived since `beforeEach`, looking again on each
 * turn of the event loop. It has no limit of its own, so a request that never leaves shows up as a
 * test timeout.
 */
const arrival = async (count: number) => {
  while (seen.length < count) await new Promise(setImmediate);
};

test('three expired requests answered together share one refresh and are repeated with the new token', async () => {
  signIn('ada');
  reply = async (call) => {
    // Holds the ordinary requests until three have arrived, so all three carry the old token when
    // they are refused. The repeats are not delayed, since the count is past three by then.
    if (!isRefresh(call)) await arrival(3);
    return expired(call);
  };
  const answers = await Promise.all(['/a', '/b', '/c'].map(get));

  expect(answers.map(({ data }) => data.success)).toEqual([true, true, true]);
  // Three refused requests, one refresh and three repeats make 7, so the repeats are the entries
  // from index 4 on.
  expect(seen).toHaveLength(7);
  const [refresh] = seen.filter(isRefresh);
  expect(refresh?.headers).toMatchObject({ refresh_token: 'ada-refresh-1', 'x-app-channel': 'web' });
  // The refresh identifies itself by its `refresh_token` header, and `prepare` adds no bearer
  // token to such a request.
  expect(refresh?.headers).not.toHaveProperty('authorization');
  expect(refresh?.body).toBe('{"refresh_token":"ada-refresh-1"}');
  expect(seen.slice(4).map(bearer)).toEqual(Array(3).fill('Bearer ada-2'));
  expect(session()).toMatchObject({ token: 'ada-2', refreshToken: 'ada-refresh-2' });
});

test('401s to the old token that arrive after the refresh cause no further one', async () => {
  signIn('ada');
  const late = ['/b', '/c', '/d', '/e', '/f', '/g'].map((url) => ({ url, ...held() }));
  // The six late requests hang only while they carry `ada-1`. Their repeats carry `ada-2`, fall
  // through to `expired` and succeed.
  reply = (call) =>
    (bearer(call) === 'Bearer ada-1' && late.find(({ url }) => url === call.url)?.promise) || expired(call);
  const answers = late.map(({ url }) => get(url));
  // By the time this resolves, the token has been renewed while the six others are still open.
  // Each of their 401s then refers to a token that is already replaced, so a repeat is enough.
  await get('/a');
  for (const [index, { release }] of late.entries()) {
    release(refused);
    expect((await answers[index])?.data.success).toBe(true);
  }
  expect([seen.filter(isRefresh).length, session().token]).toEqual([1, 'ada-2']);
});

/**
 * `pair(5)` is `ada-5` with `ada-refresh-5`. `beforeEach` can use this constant although it stands
 * further up, because hooks run after the whole module has been evaluated.
 */
const pair = (turn: number) => ({ access_token: `ada-${turn}`, refresh_token: `ada-refresh-${turn}` });
test('a request that is sent during a refresh waits, and leaves with the new token', async () => {
  signIn('ada');
  const refresh = held();
  reply = (call) => (isRefresh(call) ? refresh.promise : {});
  const renewed = renewToken('ada-1');
  await arrival(1);
  const request = get('/sent-meanwhile');
  // The delay gives the request time to leave too early if it did not wait. The refresh itself has
  // no bearer token, hence the `undefined` in the expected list.
  setTimeout(() => refresh.release({ headers: pair(3) }), 20);
  await Promise.all([renewed, request]);
  expect(seen.map(bearer)).toEqual([undefined, 'Bearer ada-3']);
});

/** What the service says of the session that it holds for this device. */
const deviceSession = (id: string): Reply => ({
  headers: pair(5),
  body: { success: true, data: { deviceSession: { auth: { user: { id } } } } },
});

// The refresh is refused in every row, so what the service says of the device decides. The
// player's own session brings its tokens, another player's session or none signs out, and a 503 or
// a 404 in plain text proves nothing, so the session stays.
test.each([
  ['still has this session', deviceSession('ada'), { isLoggedIn: true, token: 'ada-5', refreshToken: 'ada-refresh-5' }],
  ['has a session of another player', deviceSession('ben'), { isLoggedIn: false, token: null }],
  ['has none', { body: { success: true, data: { appInitData: {} } } }, { isLoggedIn: false, token: null }],
  ['does not say', { status: 503 }, { isLoggedIn: true, token: 'ada-1' }],
  ['is out of reach', { status: 404, body: 'default backend - 404' }, { isLoggedIn: true, token: 'ada-1' }],
])('a refresh token was spent by an exchange whose answer was lost, and the service %s', async (_, said, expected) => {
  signIn('ada');
  reply = (call) => {
    if (call.url === '/v1/app/init-auth-data') return said;
    return bearer(call) === 'Bearer ada-5' ? {} : refused;
  };
  // Only the first row ends in success; the others reject, and what matters here is the session
  // that is left.
  await get('/a').catch(() => {});
  expect(session()).toMatchObject(expected);
  // Cut to three entries because the first row goes on to repeat `/a` with `ada-5`.
  expect(paths().slice(0, 3)).toEqual(['/a', '/v1/auth/refresh_token', '/v1/app/init-auth-data']);
});

// The server sends the tokens of turn 5 in every row; only the player named in the body varies. In
// the second row the store has no user to compare with, and the session that is found still counts
// as the player's own.
test.each([
  ['their own', { id: 'ada' }, 'ada', 'ada-5'],
  ['their own, before their record is loaded,', null, 'ada', 'ada-5'],
  ["another player's", { id: 'ada' }, 'ben', 'ada-1'],
])("a signed-in player's start finds %s session: only their own brings tokens", async (_, user, id, token) => {
  store.dispatch(setAuth({ isLoggedIn: true, token: 'ada-1', refreshToken: 'ada-refresh-1', user }));
  reply = () => deviceSession(id);
  await fetchDeviceSession('', { epoch: sessionEpoch() });
  expect([seen.map(bearer), session().token]).toEqual([['Bearer ada-1'], token]);
});

test("a refresh waits for the start's answer, but not when that is the refused request", async () => {
  signIn('ada');
  // Here the start's own request gets the 401. Its repeat depends on the refresh, so a refresh
  // that waited for the start's answer would never begin. The order is the start with `ada-1`, the
  // refresh, then the start with `ada-2`, whose answer brings `ada-5`.
  reply = (call) => (bearer(call) === 'Bearer ada-2' ? deviceSession('ada') : expired(call));
  const { session: found } = await fetchDeviceSession('', { epoch: sessionEpoch() });
  expect([found?.token, paths()[1]]).toEqual(['ada-5', '/v1/auth/refresh_token']);
});

test('an answer to a request from before the access token expired may bring new tokens, and a refresh waits for it', async () => {
  signIn('ada');
  const early = held();
  reply = (call) => (call.url === '/early' ? early.promise : bearer(call) === 'Bearer ada-2' ? {} : refused);
  const request = get('/early');
  await arrival(1);
  const refusedOne = get('/a');
  await arrival(2);
  // During these 100 ms `/a` already has its 401 while `/early` is open. The tokens of turn 2 then
  // come with `/early`, and `/a` is repeated with them, so no refresh appears among the paths.
  setTimeout(() => early.release({ headers: pair(2) }), 100);
  await Promise.all([request, refusedOne]);
  expect(paths()).toEqual(['/early', '/a', '/a']);
});

test.each([
  ['refused', 401, false],
  ['out of order', 503, true],
])('a refresh that is %s: the request fails with its own 401', async (_, status, staysSignedIn) => {
  signIn('ada');
  // A 401 to the refresh ends the session, so the epoch has moved on and `hasNewToken` leaves the
  // body with `Expired` alone. After a 503 the epoch still matches, and the body is swapped for
  // one without that message.
  reply = (call) => (isRefresh(call) ? { status } : refused);
  const failure: unknown = await get('/a').catch((caught: unknown) => caught);
  expect(failure).toMatchObject({ http_status: 401, outcome: 'refused' });
  expect(isFinalRefusal(failure)).toBe(!staysSignedIn);
  // "Sign in again" would be untrue while the session stands.
  expect(messageOf(failure) === 'Expired').toBe(!staysSignedIn);
  expect(session().isLoggedIn).toBe(staysSignedIn);
  expect(seen.filter(isRefresh)).toHaveLength(1);
});

// Each of the four rounds asks twice, once through the refused request and once directly, which
// makes 8 with 503. After a 429 the wait of 20 seconds holds back the other seven. The 503 carries
// the same header, but it delays nothing.
test.each([
  [503, 8],
  [429, 1],
])('refreshes that keep failing with %i never end the session, and a wait is respected', async (status, asked) => {
  signIn('ada');
  reply = (call) => (isRefresh(call) ? { status, headers: { 'retry-after': '20' } } : refused);
  for (let i = 0; i < 4; i += 1) {
    await get(`/${i}`).catch(() => {});
    await renewToken('ada-1');
  }
  expect([session().isLoggedIn, seen.filter(isRefresh).length]).toEqual([true, asked]);

  // 21 seconds is just past the wait of 20. The clock is released in `finally`, so a failing
  // request cannot leave it frozen for later tests.
  freezeNow(now() + 21_000);
  reply = expired;
  await get('/again').finally(() => freezeNow(null));
  expect(session().token).toBe('ada-2');
});

test.each([429, 502])(
  'the service answers %i when asked for the newest tokens: the app uses its own',
  async (status) => {
    signIn('ada');
    reply = (call) => {
      // This failed answer leaves in doubt which tokens are the newest, so the app asks the
      // service before it renews. That question fails as well, and the refresh then goes ahead
      // with the refresh token at hand.
      if (call.url === '/late') return { status: 503, headers: pair(9) };
      return call.url === '/v1/app/init-auth-data' ? { status, headers: { 'retry-after': '20' } } : expired(call);
    };
    await get('/late').catch(() => {});
    await get('/a');
    expect(session()).toMatchObject({ token: 'ada-2', refreshToken: 'ada-refresh-2' });
  },
);

test('a request that uses the refresh token up gets the newest one, and nothing replaces it meanwhile', async () => {
  signIn('ada');
  const enrolment = held();
  reply = ({ url }) => {
    if (url === '/late') return { status: 503, headers: pair(4) };
    return url === '/enrol' ? enrolment.promise : deviceSession('ada');
  };
  await get('/late').catch(() => {});
  const enrolled = spendRefreshToken('POST', '/enrol', { fallback: '' });
  // The third arrival is `/enrol`, after `/late` and the question for the newest tokens. The
  // refresh token is being used up from here on, so `/a` must stay back until the answer brings
  // turn 6.
  await arrival(3);
  const other = get('/a');
  setTimeout(() => enrolment.release({ headers: pair(6) }), 20);
  await Promise.all([enrolled, other]);
  expect([paths(), seen[2]?.headers.refresh_token, seen.map(bearer).at(-1)]).toEqual([
    ['/late', '/v1/app/init-auth-data', '/enrol', '/a'],
    'ada-refresh-5',
    'Bearer ada-6',
  ]);
});

test('tokens that come while the service is asked for the newest ones: it is asked again before any is used up', async () => {
  signIn('ada');
  const [slow, question] = [held(), held()];
  reply = ({ url }) => {
    if (url === '/slow') return slow.promise;
    if (url !== '/v1/app/init-auth-data') return url === '/late' ? { status: 503 } : {};
    // The call is already in `seen` when this runs, so the count is 1 for the first question,
    // which is held. The second one is answered with turn 5.
    return paths().filter((path) => path === url).length === 1 ? question.promise : deviceSession('ada');
  };
  const other = get('/slow');
  await get('/late').catch(() => {});
  const enrolled = spendRefreshToken('POST', '/enrol', { fallback: '' });
  await arrival(3);
  slow.release({ headers: pair(4) });
  await other;
  // Turn 4 came with `/slow` while the question was open, so this answer with turn 3 cannot be
  // taken for the newest. The app asks again, gets turn 5, and only then sends `/enrol`.
  question.release({ ...deviceSession('ada'), headers: pair(3) });
  await enrolled;
  expect(seen.at(-1)).toMatchObject({ url: '/enrol', headers: { refresh_token: 'ada-refresh-5' } });
});

test('ending an abandoned session uses its own token, and leaves the signed-in player alone', async () => {
  signIn('ben');
  reply = () => refused;
  const warned = jest.spyOn(console, 'warn').mockImplementation();
  await endAbandonedSession('sade-1');
  warned.mockRestore();
  // The single entry also shows that this 401 starts no refresh on behalf of the player who is
  // signed in.
  expect([seen.map(bearer), session().token]).toEqual([['Bearer sade-1'], 'ben-1']);
});

test('a new access token that comes alone keeps the refresh token', async () => {
  signIn('ada');
  // If the stored refresh token were lost here, the next 401 could not be renewed and would sign
  // the player out.
  reply = () => ({ headers: { access_token: 'ada-2' } });
  await get('/a');
  expect(session()).toMatchObject({ token: 'ada-2', refreshToken: 'ada-refresh-1' });
});

test('a refused sign-in says why', async () => {
  // Nobody is signed in at this point, so there is nothing to renew with and the service's own
  // message reaches the caller.
  reply = () => refused;
  await expect(post('/v1/auth/login')).rejects.toMatchObject({ http_status: 401, message: 'Expired' });
});

test('a repeat that is refused again is not refreshed again', async () => {
  signIn('ada');
  // The refresh succeeds, but `ada-2` is refused too. `hasRenewed` on the request's config stops a
  // second round.
  reply = (call) => (isRefresh(call) ? { headers: newTokens } : refused);
  await expect(get('/a')).rejects.toMatchObject({ http_status: 401 });
  expect(paths()).toEqual(['/a', '/v1/auth/refresh_token', '/a']);
});

test('the fifth refresh within eight seconds ends the session, and the next sign-in starts afresh', async () => {
  const logged = jest.spyOn(console, 'error').mockImplementation();
  signIn('ada');
  reply = (call) => (isRefresh(call) ? { headers: newTokens } : refused);
  // Each request is refused, renewed and refused again, so each asks for one refresh. Four reach
  // the server; the fifth is stopped before it is sent, and the player is signed out.
  for (let i = 0; i < 5; i += 1) await get(`/${i}`).catch(() => {});
  expect(seen.filter(isRefresh)).toHaveLength(4);
  expect(session().isLoggedIn).toBe(false);
  expect(logged).toHaveBeenCalledWith(expect.stringContaining('loop detected (4 attempts in 8000ms)'));
  logged.mockRestore();

  // Signs in again right away: if the four earlier attempts still counted, this refresh would be
  // stopped as well.
  signIn('ada');
  reply = expired;
  await get('/again');
  expect(session().token).toBe('ada-2');
});

test.each([
  ['a late 401', refused],
  ['a late answer with new tokens', { headers: newTokens }],
])('%s to one player does nothing to the next one', async (_, late) => {
  const answer = held();
  reply = (call) => (call.url === '/wallet' ? answer.promise : {});
  signIn('ada');
  const request = get('/wallet').catch((failure) => failure);
  await arrival(1);
  // The change of player moves the session epoch on, while the open request still belongs to the
  // earlier one. Its 401 therefore starts no refresh or repeat, and tokens in its answer are not
  // stored.
  store.dispatch(setLogout());
  signIn('ben');
  answer.release(late);
  await request;
  expect(session()).toEqual({ isLoggedIn: true, token: 'ben-1', refreshToken: 'ben-refresh-1', id: 'ben' });
  expect(paths()).toEqual(['/wallet']);
});

test('nothing that arrives after signing out brings the session back', async () => {
  const refresh = held();
  reply = (call) => (isRefresh(call) ? refresh.promise : refused);
  signIn('ada');
  const request = get('/wallet').catch((failure) => failure);
  // The two arrivals are `/wallet` and the refresh that its 401 started, so the player signs out
  // while that refresh is open.
  await arrival(2);
  store.dispatch(setLogout());
  refresh.release({ headers: newTokens });
  expect(await request).toMatchObject({ http_status: 401 });
  expect(session()).toMatchObject({ isLoggedIn: false, token: null, refreshToken: null });

  // The same holds for an ordinary request sent while signed out: otherwise the store would hold
  // tokens without a player.
  reply = () => ({ headers: newTokens });
  await get('/flags');
  expect(session()).toMatchObject({ token: null, refreshToken: null });
});

test('a GET that begins after a change of player does not join the earlier one', async () => {
  const first = held();
  // Only the first `/wallet` hangs. If the second player's GET joined it, the expectation below
  // would never settle, because `first` is released only afterwards.
  reply = () => (seen.length === 1 ? first.promise : { body: { success: true, data: { owner: 'ben' } } });
  signIn('ada');
  const ada = get('/wallet');
  await arrival(1);
  store.dispatch(setLogout());
  signIn('ben');
  expect((await get('/wallet')).data.data).toEqual({ owner: 'ben' });
  first.release({});
  // The server did answer this request with success, yet the caller gets a failure, since the
  // session it was sent for is over.
  await expect(ada).rejects.toMatchObject({ session_ended: true });
});

test('a read-only support view sends no writes', async () => {
  store.dispatch(setSupportView({ token: 'support', ticketRef: 'T-1', expiresAt: '' }));
  // `prepare` throws before the request leaves, so there is no HTTP status, and only the GET
  // reaches the server.
  await expect(post('/wallet')).rejects.toMatchObject({ code: 'READ_ONLY_SUPPORT_VIEW', status: 0, reason: 'offline' });
  await get('/wallet');
  expect(seen.map(bearer)).toEqual(['Bearer support']);
});

test('a 429 carries its wait, also when the body is an HTML page', async () => {
  // The body is not an object, so `noteLimit` starts from an empty one: the wait comes from the
  // header and the message is the default text.
  reply = () => ({ status: 429, headers: { 'retry-after': '12' }, body: '<html>' });
  await expect(get('/a')).rejects.toEqual({
    http_status: 429,
    rate_limited: true,
    retry_after_seconds: 12,
    outcome: 'refused',
    message: 'Too many requests. Please try again shortly.',
  });
});

test('a device id set by the caller is kept, and an empty bearer header is removed', async () => {
  // Header names are compared without regard to case, so `DEVICE_ID` already counts as
  // `device_id`. With nobody signed in, no token can replace the empty bearer value, and the
  // header is dropped.
  await AppClientApi.setUrl('/a').setHeader({ DEVICE_ID: 'own', Authorization: 'Bearer ' }).get();
  expect(seen[0]?.headers).toMatchObject({ device_id: 'own', device_platform: 'android' });
  expect(seen[0]?.headers).not.toHaveProperty('authorization');
});
