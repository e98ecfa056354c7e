/*
 * Runs the header hook against a real store while the wallet request fails and the device cache is
 * mocked, so a wallet on show can only have come from the stored list. A table beside it checks
 * the balance formatter alone.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { setAuth, setLogout } from '@/core/auth/authSlice';
import { cacheGetSyncFor } from '@/core/device/appCache';
import { walletApi } from '@/core/money/walletApi';
import type { Wallet } from '@/core/money/walletSlice';
import { makeStore } from '@/store/makeStore';

import { formatHeaderBalance, useHeaderWallet } from './useHeaderWallet';

jest.mock('@/core/device/appCache');

/**
 * The balance is in minor units: 123456 / 100 reads "1,234.56".
 */
const naira: Wallet = { currency: 'NGN', wallet_type: 'LOCAL', balance: 123456 };

test.each([
  [123456, '1,234.56'],
  [-5, '-0.05'],
  [undefined, '0.00'],
  ['many', '0.00'],
])('%s minor units read %s', (minor, text) => expect(formatHeaderBalance(minor)).toBe(text));

test("loads once for each sign-in and shows the player's own stored list meanwhile", async () => {
  // A failed load leaves the list empty, the very state that would start another one if the hook
  // didn't remember its try.
  const load = jest.spyOn(walletApi, 'fetchWallets').mockRejectedValue({ message: 'Down' });
  jest
    .mocked(cacheGetSyncFor)
    .mockImplementation((_key, user) => (user === 'ada' ? { value: [naira], updatedMs: 0 } : null));
  const store = makeStore();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useHeaderWallet, { wrapper });
  // The id doubles as both tokens, so the recorded calls tell whose session each load was for.
  const signIn = (id: string) =>
    act(async () => {
      store.dispatch(setAuth({ isLoggedIn: true, token: id, refreshToken: id, user: { id } }));
    });

  await signIn('ada');
  expect(result.current).toMatchObject({ currencyKey: 'ngn', currencySymbol: '₦', balance: '1,234.56' });

  // Signing out between the two players rearms the hook; without it ben's load would not start.
  await act(async () => void store.dispatch(setLogout()));
  await signIn('ben');
  expect(result.current).toMatchObject({ currencyKey: '', currencySymbol: '', balance: null });
  expect(load.mock.calls).toEqual([['ada'], ['ben']]);
});
