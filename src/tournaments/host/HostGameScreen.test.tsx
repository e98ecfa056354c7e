/*
 * Runs the host screen against a fake service, from the choice of a game to the address that
 * hosting opens, and through a failed load. The helpers find buttons by accessible name, so the
 * tests also fix what a screen reader announces. Order matters within each test, because each
 * press builds on the selection before it.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { setActiveWalletCurrency } from '@/core/money/walletSlice';
import { refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';
import { globalPot, holding, offer } from '@/tournaments/list/listFixtures';

import { HostGameScreen } from './HostGameScreen';

/**
 * Id, slug and name are equal, so one word finds a game in labels and in addresses alike.
 */
const game = (_id: string, placement = 'featured') => ({ _id, slug: _id, name: _id, placement });
const HOME = { games: [game('Sudoku'), game('Pool'), game('Lab', 'lab')] };
const games = ['Sudoku', 'Pool', 'Lab'];
/**
 * Prices are in minor units: 50,000 is ₦500, and the global pot's 750,000 and 6,000 are ₦7,500 and
 * GH₵60. The free, pot and ZAR offers are there to be left out.
 */
const tournaments = [
  globalPot('global', { NGN: 750_000, GHS: 6000 }, { games }),
  offer('gold', { games, tier: 'GOLD', entry_price: 50_000, schedule: { role: 'host_only' } }),
  offer('quick', { games, schedule: { role: 'quick', today_game_ids: ['Pool'] } }),
  offer('free', { games, entry_price: 0 }),
  offer('pot', { games, schedule: { role: 'pot' } }),
  offer('rand', { games, currency: 'ZAR' }),
];

const press = (name: string, role = 'button') => fireEvent.press(screen.getByRole(role, { name }));
/**
 * Reads the label from either prop name, and gives an empty list when nothing matches, so absence
 * can be asserted.
 */
const labels = (name: RegExp) =>
  screen.queryAllByRole('button', { name }).map(({ props }) => props.accessibilityLabel ?? props['aria-label']);

test('offers what the wallets can host, and keeps the game but not the entry across tabs', async () => {
  const app = await renderScreen(<HostGameScreen />, {
    routes: { 'GET /v1/tournaments': { tournaments }, 'GET /v1/home': HOME },
    actions: [holding('NGN', 'GHS'), setActiveWalletCurrency('GHS')],
  });
  expect(screen.getAllByRole('tab')).toHaveLength(2);
  // Today's game comes first although Sudoku leads the fixture, and the game placed in "lab" isn't
  // offered.
  expect(labels(/Sudoku|Pool|Lab/)).toEqual(["Pool, one of today's games", 'Sudoku']);

  press('Sudoku');
  expect(labels(/entry/)).toEqual(['₦100 entry', '₦500 entry, Gold']);
  press('₦100 entry');
  expect(labels(/^Host/)).toEqual(['Host Sudoku for ₦100']);

  press('Global', 'tab');
  // The footer button needs both a game and an entry, so its absence shows that the entry was
  // dropped with the tab.
  expect(labels(/^Host/)).toEqual([]);
  press('$5 · ≈ GH₵60 · ₦7,500 entry');
  // Sudoku wasn't pressed again: its name in this label proves that the game survived the change
  // of tab.
  await app.after(() => press('Host Sudoku for $5 · ≈ GH₵60 · ₦7,500'));
  expect(app.location()).toBe('/user/tournaments/detail?id=global&game_id=Sudoku&host=1&autojoin=1');
});

test('a failed load of the games ends the spinner, and Retry asks for them again', async () => {
  const app = await renderScreen(<HostGameScreen />, {
    routes: { 'GET /v1/tournaments': { tournaments }, 'GET /v1/home': () => Promise.reject(refusal('No.')) },
  });
  expect(screen.queryByLabelText('Loading')).toBeNull();
  // After a failure neither empty message may show, since nothing is known yet about what can be
  // hosted.
  expect(screen.queryByText(/Open a wallet first|Nothing can be hosted/)).toBeNull();

  app.service.routes['GET /v1/home'] = HOME;
  await app.after(() => press('Retry'));
  // Matching "Retry" as well proves that the button goes away once the load succeeds.
  expect(labels(/Sudoku|Retry/)).toEqual(['Sudoku']);
});
