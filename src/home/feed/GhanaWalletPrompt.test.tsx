/*
 * Checks both ways out of the cedi offer, refusing it and adding the wallet. Either must hide the
 * card, store its own mark for that player and currency, and leave the right wallet active.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { setEdgeCountry } from '@/core/auth/detectCountry';
import { getPreference } from '@/core/device/preferences';
import { selectActiveWalletCurrency, setWallets } from '@/core/money/walletSlice';
import { renderScreen } from '@/kit/testing/renderScreen';

import { GhanaWalletPrompt } from './GhanaWalletPrompt';

// The Map is created inside the factory because Jest lifts this call above the imports. It lasts
// for both cases, which stay apart because the user's id is part of the key.
jest.mock('@/core/device/preferences', () => {
  const stored = new Map<string, string>();
  return {
    getPreference: async (key: string) => stored.get(key) ?? null,
    setPreference: async (key: string, text: string) => Boolean(stored.set(key, text)),
  };
});

const naira = { currency: 'NGN', wallet_type: 'LOCAL', balance: 0 } as const;
const cedi = { ...naira, currency: 'GHS' } as const;

test.each([
  ['abroad-1', ['Not now'], 'dismissed', 'NGN'],
  ['abroad-2', ['Add cedi wallet', 'Add GHS wallet'], 'shown', 'GHS'],
])('%s answers %j, which ends the offer for good', async (id, presses, remembered, active) => {
  setEdgeCountry('GH');
  const app = await renderScreen(<GhanaWalletPrompt />, {
    user: { id, country_code: 'NG' },
    actions: [setWallets([naira])],
    routes: { 'POST /v1/user/wallets/add': { wallet: cedi }, 'GET /v1/user/wallets': { wallets: [naira, cedi] } },
  });
  // The presses go one at a time, since the second button is in the sheet that the first one
  // opens.
  for (const label of presses) await app.after(() => fireEvent.press(screen.getByText(label)));
  expect(screen.queryByText('Playing from Ghana?')).toBeNull();
  expect(await getPreference(`qlr_add_wallet_nudge_v1:${id}:GHS`)).toBe(remembered);
  expect(selectActiveWalletCurrency(app.store.getState())).toBe(active);
});
