/*
 * Mounts useHomeScreen over a fake service and counts the requests it sends on opening, on a
 * return and after a wallet switch. The corridor in each feed request shows which wallet the hook
 * was following at that moment.
 */
import { persistActiveWalletCurrency } from '@/core/money/walletSlice';
import { deferred } from '@/core/testing/deferred';
import type { FakeRequest } from '@/core/testing/fakeService';
import { lagosDateKey } from '@/core/time/lagosTime';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useHomeScreen } from './useHomeScreen';

const HOME = 'GET /v1/home';
const wallets = ['NGN', 'GHS'].map((currency) => ({ currency, wallet_type: 'LOCAL', balance: 0 }));
/**
 * Dated today in Lagos, since the slice drops a record of another day, and without a record there
 * is no shown corridor to compare with the wallet's.
 */
const feedFor = (corridor = 'NGN') => ({ today: { date: lagosDateKey(), weekday_name: 'Monday', corridor } });

async function mount(feed: (request: FakeRequest) => unknown) {
  const app = await renderScreenHook(useHomeScreen, { routes: { [HOME]: feed, 'GET /v1/user/wallets': { wallets } } });
  return {
    app,
    // The first entry is undefined in the tests below: the opening request leaves before the
    // wallets are known.
    corridorsAsked: () => app.service.sent(HOME).map(({ query }) => query.corridor),
    switchToCedi: () => app.after(() => app.store.dispatch(persistActiveWalletCurrency('GHS'))),
  };
}

test('everything loads once on opening and once on each return', async () => {
  const { app } = await mount(() => feedFor());
  const counts = () =>
    ['home', 'groups/open', 'user/wallets', 'notifications/unread-count', 'conversations'].map(
      (path) => app.service.sent(`GET /v1/${path}`).length,
    );
  expect(counts()).toEqual([1, 1, 1, 1, 1]);
  await app.blur();
  await app.focus();
  expect(counts()).toEqual([2, 2, 2, 2, 2]);
});

// The refresh for NGN hangs while the switch asks for GHS. Were the late NGN answer taken, the
// shown corridor would differ from the wallet's again and cause a fourth request.
test('a wallet switch during a load is served when that load ends', async () => {
  const { app, corridorsAsked, switchToCedi } = await mount(() => feedFor());
  const slow = deferred<object>();
  app.service.routes[HOME] = ({ query }: FakeRequest) => (query.corridor === 'GHS' ? feedFor('GHS') : slow.promise);
  await app.after(app.result.current.refresh);
  await switchToCedi();
  await app.after(() => slow.resolve(feedFor()));
  expect(corridorsAsked()).toEqual([undefined, 'NGN', 'GHS']);
  expect(app.result.current.refreshing).toBe(false);
});

// The answer says NGN even when GHS is asked for. The two corridors stay as they were, so the
// effect that compares them doesn't run again.
test('a service that keeps to its own corridor is asked once, not in a loop', async () => {
  const { app, corridorsAsked, switchToCedi } = await mount(() => feedFor());
  await switchToCedi();
  await app.pass(5000);
  expect(corridorsAsked()).toEqual([undefined, 'GHS']);
});
