/*
 * Sends socket events into a rendered hook and reads the store's active wallet, whose 500 can come
 * only from the mocked wallets route.
 */
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useLiveWallets } from './useLiveWallets';

// An undefined balance means that nothing was loaded: a first `connect` is no reconnection, while
// one after `disconnect` is.
test.each([
  [['wallet:credited'], {}, 500],
  [['wallet:withdrawal-updated'], {}, 500],
  [['user:notification'], { category: 'transactional' }, 500],
  [['user:notification'], { category: 'social' }, undefined],
  [['disconnect', 'connect'], undefined, 500],
  [['connect'], undefined, undefined],
])('after %j with %j the balance is %s', async (events, payload, balance) => {
  const wallets = [{ currency: 'NGN', wallet_type: 'LOCAL', balance: 500 }];
  const app = await renderScreenHook(useLiveWallets, { routes: { 'GET /v1/user/wallets': { wallets } } });
  for (const event of events) await app.receive(event, payload);
  expect(app.store.getState().wallet.activeWallet?.balance).toBe(balance);
});
