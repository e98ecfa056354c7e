/*
 * Runs the wallet reducer on plain actions, without a store or a service, to pin down which wallet
 * becomes active and what survives a refresh. Each test starts from `empty` and feeds one state
 * into the next.
 */
import { setActiveWalletCurrency, setWallets, updateWalletBalance, walletReducer, walletsFetched } from './walletSlice';

const ngn = { currency: 'NGN', wallet_type: 'LOCAL', balance: 100 } as const;
const ghs = { currency: 'GHS', wallet_type: 'GLOBAL', balance: 200 } as const;
const usd = { currency: 'USD', wallet_type: 'GLOBAL', balance: 300 } as const;

/**
 * An action that the slice does not know makes the reducer return its initial state.
 */
const empty = walletReducer(undefined, { type: 'start' });

test('only wallets that a player can hold are kept; the local one is the default', () => {
  const state = walletReducer(empty, setWallets([usd, ghs, ngn]));
  expect(state.wallets).toEqual([ghs, ngn]);
  expect(state).toMatchObject({ activeWalletCurrency: 'NGN', activeWalletIsExplicit: false });
  // USD is filtered out, which leaves no wallet to activate, yet the list still counts as loaded.
  expect(walletReducer(state, setWallets([usd]))).toMatchObject({ activeWallet: null, hasLoaded: true });
  expect(walletReducer(empty, setWallets([ghs])).activeWallet).toEqual(ghs);
});

test("the player's choice outlives refreshes while its wallet exists", () => {
  let state = walletReducer(empty, setWallets([ngn, ghs]));
  // Choosing a currency without a wallet changes nothing.
  expect(walletReducer(state, setActiveWalletCurrency('USD'))).toEqual(state);
  state = walletReducer(state, setActiveWalletCurrency('GHS'));
  // The explicit GHS outranks the NGN saved on the service.
  state = walletReducer(state, walletsFetched({ wallets: [ngn, ghs], preferred: 'NGN' }));
  expect(state.activeWalletCurrency).toBe('GHS');
  // With the GHS wallet gone, the saved NGN takes over, and it counts as explicit too.
  state = walletReducer(state, walletsFetched({ wallets: [ngn], preferred: 'NGN' }));
  expect(state).toMatchObject({ activeWallet: ngn, activeWalletIsExplicit: true });
});

test('the stored list does not pass for a current one when the load has failed before it was read', () => {
  // The slice does not export this action, so it is written out by its type.
  const failed = walletReducer(empty, { type: 'wallet/walletsFailed', payload: 'offline' });
  expect(walletReducer(failed, setWallets([ngn]))).toMatchObject({ wallets: [ngn], error: 'offline' });
});

test('a new balance shows in the list and in the active wallet', () => {
  // The active wallet is stored beside the list, so a new balance has to reach both places.
  const state = walletReducer(
    walletReducer(empty, setWallets([ngn, ghs])),
    updateWalletBalance({ currency: 'NGN', balance: 7 }),
  );
  expect(state.wallets.map(({ balance }) => balance)).toEqual([7, 200]);
  expect(state.activeWallet?.balance).toBe(7);
});
