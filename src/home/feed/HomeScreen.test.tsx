/*
 * Renders Home against a fake service and checks that what is drawn belongs to one wallet's
 * programme, that an unfinished game leads the feed, and that the stored feed serves when the
 * network is silent. Answers that must come late are held back with `deferred`, so the state in
 * between can be looked at.
 */
import { screen } from '@testing-library/react-native';

import { cacheSet } from '@/core/device/appCache';
import { persistActiveWalletCurrency } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import type { FakeRequest } from '@/core/testing/fakeService';
import { lagosDateKey } from '@/core/time/lagosTime';
import { HOME_CACHE_KEY } from '@/home/loadHomeFeed';
import { renderScreen } from '@/kit/testing/renderScreen';
import { type AttemptMirror, gameSync } from '@/play/attempt/gameSync';

import { HomeScreen } from './HomeScreen';

/**
 * The lowest and highest entry in hundredths of the currency: 10_000 is drawn as ₦100 and 100 as
 * GH₵1. The amounts differ, so a price on the screen tells whose programme it is.
 */
const PRICES = { NGN: [10_000, 100_000], GHS: [100, 1000] } as const;
type Corridor = keyof typeof PRICES;
const wallets = ['NGN', 'GHS'].map((currency) => ({ currency, wallet_type: 'LOCAL', balance: 0 }));
const corridorOf = ({ query }: FakeRequest) => (query.corridor ?? 'NGN') as Corridor;

function feedOf(corridor: Corridor) {
  const play_now = PRICES[corridor].map((price) => ({ price, tournament_id: `quick-${price}` }));
  const games = ['2048', 'sudoku'].map((slug) => ({ game_id: slug, slug, name: slug, prices: play_now }));
  return { today: { date: lagosDateKey(), weekday_name: 'Monday', corridor, games, play_now } };
}

const routes = {
  'GET /v1/home': (request: FakeRequest) => feedOf(corridorOf(request)),
  'GET /v1/prize-guide': (request: FakeRequest) => {
    // The fee tier spans the same prices as the feed, which gives "₦100–₦1,000" for naira and
    // "GH₵1–GH₵10" for cedis.
    const [entry_from, entry_to] = PRICES[corridorOf(request)];
    return { currency: corridorOf(request), tiers: [{ tier: 'BRONZE', fee_percent: 12, entry_from, entry_to }] };
  },
};

test("fees are always those of the programme that is shown, also while the chosen wallet's loads", async () => {
  const app = await renderScreen(<HomeScreen />, { routes: { ...routes, 'GET /v1/user/wallets': { wallets } } });
  expect(screen.getByText('Fees: 12% on ₦100–₦1,000')).toBeTruthy();
  // Holds back the next feed, so that the chosen wallet is already GHS while the naira programme
  // is still on the screen. The fees must stay with the programme until both change together.
  const slow = deferred();
  app.service.routes['GET /v1/home'] = () => slow.promise;
  await app.after(() => app.store.dispatch(persistActiveWalletCurrency('GHS')));
  expect(screen.getByText('Fees: 12% on ₦100–₦1,000')).toBeTruthy();
  await app.after(() => slow.resolve(feedOf('GHS')));
  expect(screen.getByText('Fees: 12% on GH₵1–GH₵10')).toBeTruthy();
});

test("the first feed is drawn only if it is the chosen wallet's", async () => {
  // A request without a corridor is answered at once in naira, one with a corridor has to wait.
  // Since the wallets prefer GHS, the early naira feed must not be drawn.
  const slow = deferred();
  const app = await renderScreen(<HomeScreen />, {
    routes: {
      ...routes,
      'GET /v1/home': (request: FakeRequest) => (request.query.corridor ? slow.promise : feedOf('NGN')),
      'GET /v1/user/wallets': { wallets, preferred_wallet_currency: 'GHS' },
    },
  });
  const naira = () => screen.queryByRole('button', { name: 'Play now at ₦100' });
  expect(naira()).toBeNull();
  await app.after(() => slow.resolve(feedOf('GHS')));
  expect(screen.getByRole('button', { name: 'Play now at GH₵1' })).toBeTruthy();
});

// An unfinished run is known either from the service's `member_status` or from a mirror on the
// phone with time left, here 60 s. Game d comes last in the feed, so only the run can bring it to
// the front.
test.each([
  ['on another device', { member_status: 'playing' }, 0],
  ['on this phone, which was killed in it', {}, 60_000],
])('while a run is unfinished %s, its game comes first until the next visit', async (_, status, msLeft) => {
  const games = ['a', 'b', 'c', 'd'].map((id) => ({
    group_id: id,
    group_status: 'STARTED',
    tournament_name: `Game ${id}`,
  }));
  const feed = (last: object) => ({
    ...feedOf('NGN'),
    my_active_groups: [...games.slice(0, 3), { ...games[3], ...last }],
  });
  // `started` is declared further down. That works because the mock reads it only when called,
  // which is after it has been set.
  jest.spyOn(gameSync, 'getMirrorSync').mockImplementation((id) => {
    return id === 'd' && msLeft > 0 ? ({ deadlineMs: started + msLeft } as AttemptMirror) : null;
  });
  const started = Date.now();
  const app = await renderScreen(<HomeScreen />, {
    routes: { ...routes, 'GET /v1/home': feed(status), 'GET /v1/user/wallets': { wallets } },
    now: started,
  });
  // Matches the game cards and the quick games' heading together, so one list shows the order of
  // the sections as well as that of the cards.
  const shown = () => screen.getAllByText(/^(Game [a-d]|QUICK GAMES TODAY)$/).map(({ props }) => props.children);
  expect(shown()).toEqual(['Game d', 'Game a', 'Game b', 'QUICK GAMES TODAY']);
  app.service.routes['GET /v1/home'] = feed({});
  // After 70 s the mirror's 60 s are over and the feed no longer reports a run, yet game d must
  // keep its place while the player stays on the screen.
  await app.pass(70_000);
  expect(shown()[0]).toBe('Game d');
  await app.blur();
  await app.focus();
  await app.blur();
  await app.focus();
  // On a later visit the games are back in the service's order, below the quick games, and the
  // three places go to a, b and c.
  expect(shown()).toEqual(['QUICK GAMES TODAY', 'Game a', 'Game b', 'Game c']);
});

test('on a dead line the stored feed is drawn although the wallets are unknown', async () => {
  // A promise that never settles, so neither an answer nor an error arrives and only the passing
  // time can end the wait.
  const silence = () => new Promise(() => {});
  const app = await renderScreen(<HomeScreen />, {
    routes: { 'GET /v1/home': silence, 'GET /v1/user/wallets': silence },
  });
  await cacheSet(HOME_CACHE_KEY, feedOf('NGN'));
  // Twelve seconds in all must be enough to give up on the service and draw what is in the cache.
  await app.pass(9000);
  await app.pass(3000);
  expect(screen.getByRole('button', { name: 'Play now at ₦100' })).toBeTruthy();
});
