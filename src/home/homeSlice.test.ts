/*
 * Drives the Home thunks against a fake service and reads the outcome from a real store and the
 * app cache. A second call of start stands for a restart: the store is empty, while the cache
 * still holds what the load before it left. The tests cover overlapping loads, partial and failed
 * answers, a slow line and signing out.
 */
import { setAuth, setLogout } from '@/core/auth/authSlice';
import { cacheGet, clearAppCache, setAppCacheOwner } from '@/core/device/appCache';
import { setClock } from '@/core/device/clock';
import { setWallets } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import { fakeService, type FakeRoutes, refusal } from '@/core/testing/fakeService';
import { makeStore } from '@/store/makeStore';

import { fetchHome, fetchOpenNow } from './homeSlice';
import { HOME_CACHE_KEY } from './loadHomeFeed';

const HOME = 'GET /v1/home';
const game = (slug: string) => ({ _id: slug, slug, name: slug });
const today = (date: string) => ({ date, weekday_name: 'Monday', corridor: 'NGN' });
/**
 * The total of 7 is larger than the one row, so a test can tell a kept total from a count of the
 * rows.
 */
const FEED = {
  games: [game('2048')],
  leaderboard: [{ user_id: 'kofi' }],
  my_active_groups: [{ group_id: 'g', group_status: 'started' }],
  my_active_total: 7,
  today: today('2027-03-01'),
};
const forbidden = () => Promise.reject(refusal('Account paused', {}, 403));

/** A start of the app: an empty store over the cache as it stands. */
function start() {
  const store = makeStore();
  store.dispatch(setAuth({ isLoggedIn: true, token: 't', refreshToken: 'r', user: { id: 'ada' } }));
  // Replaces the whole fake service, so each load meets just the answer it is given.
  async function load(answer: FakeRoutes[string]) {
    fakeService({ [HOME]: answer });
    await store.dispatch(fetchHome());
    return store.getState().home;
  }
  return { store, load };
}

beforeEach(async () => {
  // The slow-line test leaves fake timers on. Noon on 1 March is the day of FEED's programme,
  // which would otherwise be dropped as out of date.
  jest.useRealTimers();
  setClock(Date.parse('2027-03-01T12:00:00Z'));
  await clearAppCache();
  await setAppCacheOwner('ada');
});
afterAll(() => setClock(null));

test("overlapping loads are one request, in the active wallet's corridor", async () => {
  const { store } = start();
  store.dispatch(setWallets([{ currency: 'GHS', wallet_type: 'LOCAL', balance: 0 }]));
  const service = fakeService({ [HOME]: FEED });
  await Promise.all([store.dispatch(fetchHome()), store.dispatch(fetchHome())]);
  expect(service.sent(HOME).map(({ query }) => query)).toEqual([{ corridor: 'GHS' }]);
});

// Two cases. With the same corridor, the second call waits for the first load and then runs, and
// the first promise covers both. With another corridor, the new load doesn't wait.
test('what is asked for during a load runs after it, or at once when the wallet has changed', async () => {
  const { store } = start();
  const [before, ofNaira] = [deferred<object>(), deferred<object>()];
  const service = fakeService({ [HOME]: () => before.promise });
  const loading = store.dispatch(fetchHome());
  // The first request has to meet the pending answer before the route is changed.
  await Promise.resolve();
  service.routes[HOME] = FEED;
  void store.dispatch(fetchHome());
  before.resolve({ games: [] });
  await loading;
  expect(store.getState().home.my_active_groups).toHaveLength(1);

  service.routes[HOME] = ({ query }) => (query.corridor === 'GHS' ? FEED : ofNaira.promise);
  const late = store.dispatch(fetchHome());
  store.dispatch(setWallets([{ currency: 'GHS', wallet_type: 'LOCAL', balance: 0 }]));
  await store.dispatch(fetchHome());
  // The old corridor's answer comes last, and its empty list must reach neither the store nor the
  // cache.
  ofNaira.resolve({ games: [] });
  await late;
  expect(store.getState().home).toMatchObject({ status: 'completed', games: FEED.games });
  expect((await cacheGet(HOME_CACHE_KEY))?.value).toMatchObject({ games: FEED.games });
});

// Of the three games only sudoku is left: one is retired, one is an empty record. The programme is
// a day old, and only a real true counts as a used free game.
test("retired games, malformed rows and another day's programme are not stored", async () => {
  const feed = {
    games: [game('quillshot'), game('sudoku'), {}],
    today: today('2027-02-28'),
    free_game_used_today: 'yes',
  };
  expect(await start().load(feed)).toMatchObject({ games: [game('sudoku')], today: null, free_game_used_today: false });
});

// The leaderboard did arrive and is replaced. A section name that the app doesn't know is ignored.
test('sections that the service failed to build keep their content, on screen and after a restart', async () => {
  const partial = {
    leaderboard: [{ user_id: 'efua' }],
    failed_sections: ['games', 'my_groups', 'today', 'unheard_of'],
  };
  const { load } = start();
  await load(FEED);
  // The group's status is stored in capitals, though it was sent in small letters.
  const kept = { ...FEED, my_active_groups: [{ group_status: 'STARTED' }], leaderboard: partial.leaderboard };
  expect(await load(partial)).toMatchObject({ ...kept, stale: false, error: null });
  // A new store has no content of its own to keep, so this comes from the cache.
  expect(await start().load(partial)).toMatchObject({ games: FEED.games, today: FEED.today });
});

// The first load has no cache to fall back on. For the last, 23:00 UTC is midnight in Lagos: the
// cached games still show, but the programme now belongs to yesterday.
test('a failed load shows the cached feed under a banner, and fails only without one', async () => {
  expect(await start().load(forbidden)).toMatchObject({ status: 'failed', stale: false, error: 'Account paused' });
  await start().load(FEED);
  setClock(Date.parse('2027-03-01T23:00:00Z'));
  expect(await start().load(forbidden)).toMatchObject({
    status: 'completed',
    stale: true,
    error: 'Account paused · showing what we had',
    games: FEED.games,
    today: null,
  });
});

test('a line that swallows the request shows the cached feed after some seconds, until the answer comes', async () => {
  await start().load(FEED);
  const answer = deferred<object>();
  const { store, load } = start();
  // On before the load, so that the load's own timer is a fake one too. The 10 s below pass its
  // limit of 8 s.
  jest.useFakeTimers();
  const loading = load(() => answer.promise);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(store.getState().home).toMatchObject({
    games: FEED.games,
    error: 'Slow connection · showing what we had',
  });
  answer.resolve({ games: [game('sudoku')] });
  expect(await loading).toMatchObject({ games: [game('sudoku')], error: null });
});

// The idle status shows that signing out has reset the slice and that the late answer didn't undo
// it.
test('an answer that arrives after the player has signed out is neither stored nor cached', async () => {
  const answer = deferred<object>();
  const { store, load } = start();
  const loading = load(() => answer.promise);
  store.dispatch(setLogout());
  answer.resolve(FEED);
  expect(await loading).toMatchObject({ status: 'idle', games: [] });
  expect(await cacheGet(HOME_CACHE_KEY)).toBeNull();
});

test('open games stay when their reload fails', async () => {
  const { store } = start();
  const row = { group_id: 'g', tournament_id: 't', tournament_name: 'Quick', status: 'FILLING', currency: 'NGN' };
  const service = fakeService({ 'GET /v1/groups/open': { groups: [row] } });
  await store.dispatch(fetchOpenNow());
  // The second load fails, and changes the status and the error but not the rows.
  service.routes['GET /v1/groups/open'] = forbidden;
  await store.dispatch(fetchOpenNow());
  expect(store.getState().home.open_now).toMatchObject({
    groups: [row],
    leaderboards: [],
    error: "Account paused · couldn't load open games",
  });
});
