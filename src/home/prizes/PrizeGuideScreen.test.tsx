/*
 * Walks the whole prize guide screen through a visit: the default example, a change of players, a
 * change of entry and a change of currency. Requests go to a fake route that answers in the
 * currency asked for, so real hooks, schema and texts are exercised together.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import type { FakeRequest } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { PrizeGuideScreen } from './PrizeGuideScreen';

/**
 * The sums assume an entry of 1000 and a 10% fee: 10 players give 10000 in, 1000 fee and 9000 to
 * share. The single place makes the paid count 1, whatever its rank.
 */
const row = (players: number, rank: number, last_place_multiple: number) => ({
  players,
  gross_pool: players * 1000,
  fee_total: players * 100,
  net_pool: players * 900,
  places: [{ rank, percent: 10, amount: 800 }],
  last_place_multiple,
});
/**
 * Fee tiers, pay-all rows and levels are left out on purpose, so the schema has to accept a guide
 * without them.
 */
const guide = (currency: string) => ({
  currency,
  winner_percent: 70,
  fields: [3, 10, 50],
  ladder: [{ from: 10, up_to: null, places: 4, percents: [70, 15, 10.1, 4.9] }],
  examples: [
    { tier: 'BRONZE', entry: 500, fee_percent: 12, rows: [row(3, 2, 2)] },
    { tier: 'SILVER', entry: 1000, fee_percent: 10, rows: [row(3, 2, 1.5), row(10, 3, 1), row(50, 21, 0.8)] },
  ],
});

test('the example follows the chosen entry and players, and starts afresh in the other currency', async () => {
  const app = await renderScreen(<PrizeGuideScreen />, {
    routes: { 'GET /v1/prize-guide': ({ query }: FakeRequest) => guide(query.corridor ?? 'NGN') },
  });
  // Nothing is picked yet, so the SILVER entry and 10 players are shown.
  expect(screen.getByText('10 players at ₦10: ₦100 in − 10% fee ₦10 = ₦90 prize pool')).toBeTruthy();
  expect(screen.getByText(/2nd takes 15% and the places below share the other 15%/)).toBeTruthy();
  expect(screen.getByText('0.8× (less)')).toBeTruthy();
  // Sections whose data is missing must not leave a heading behind.
  expect([screen.queryByText('Games that pay everyone'), screen.queryByText('Player levels')]).toEqual([null, null]);

  // The entry stays SILVER; its row for 50 players pays rank 21.
  await app.after(() => fireEvent.press(screen.getByLabelText('50 players')));
  expect(screen.getByText('21st place')).toBeTruthy();
  // This entry has no row for 50 players.
  await app.after(() => fireEvent.press(screen.getByLabelText('Entry ₦5, 12% fee')));
  // The picked 50 finds no match, so the entry's first row, with 3 players, is shown: 1 paid and 2
  // not.
  expect(screen.getByText('1 of 3 players are paid; the other 2 receive no prize.')).toBeTruthy();

  // The new currency remounts the guide's body, which forgets the picked entry and players and
  // returns to the defaults.
  await app.after(() => fireEvent.press(screen.getByText('GH₵ Cedi')));
  expect(screen.getByText(/^10 players at GH₵10:/)).toBeTruthy();
  expect(screen.getByText(/are for cedi games\. Use the tabs at the top to see naira games/)).toBeTruthy();
});
