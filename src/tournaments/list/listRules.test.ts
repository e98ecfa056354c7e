/*
 * Checks the list's rules as plain functions, without rendering: which tournaments a tab lists and
 * in what order, when a currency choice counts, and what a card says about entry, pool and rake.
 * One shared set of tournaments serves the listing cases and part of the chip test.
 */
import { entryValue, prizePoolValue, rakeLine } from './cardTexts';
import { globalPot, offer } from './listFixtures';
import { currencyChips, listedTournaments } from './listRules';

/**
 * The cedi offer stands before the naira ones and the dear offer before the cheap one, so the
 * group cases pass only if sorting works. "hosted" is expected nowhere, because host_only
 * tournaments are left out.
 */
const TOURNAMENTS = [
  globalPot('global', { GHS: 6000 }),
  offer('cedi', { currency: 'GHS' }),
  offer('dear', { entry_price: 50_000 }),
  offer('cheap'),
  offer('hosted', { schedule: { role: 'host_only' } }),
  offer('pot', { mode: 'LEADERBOARD', entry_price: 50_000 }),
  offer('free', { mode: 'LEADERBOARD', entry_price: 0 }),
];

// No wallets means no restriction, so the first case shows the whole group order: naira by price,
// then cedi, then the global pot in dollars. In the fourth, a cedi wallet reaches the global pot
// through its GHS price. Leaderboards keep their given order.
test.each([
  ['GROUP', [], null, ['cheap', 'dear', 'cedi', 'global']],
  ['GROUP', ['NGN'], null, ['cheap', 'dear']],
  ['GROUP', ['NGN', 'GHS'], 'GHS', ['cedi']],
  ['GROUP', ['GHS'], 'GLOBAL', ['global']],
  ['LEADERBOARD', ['NGN'], null, ['pot', 'free']],
] as const)('the tab %s with the wallets %j and the filter %s lists %j', (format, held, filter, ids) => {
  expect(listedTournaments(TOURNAMENTS, format, held, filter).map(({ _id }) => _id)).toEqual(ids);
});

test('a chosen chip has an effect only while the chips show and hold it', () => {
  // Dollars do not count as a choice, so NGN with USD shows no chips, while GHS with NGN does.
  const local = [offer('cheap')];
  expect(currencyChips(local, ['NGN', 'USD'], 'GLOBAL')).toMatchObject({ isShown: false, filter: null });
  expect(currencyChips(local, ['GHS', 'NGN'], 'GLOBAL')).toEqual({
    chips: ['NGN', 'GHS'],
    isShown: true,
    filter: 'GLOBAL',
  });
  // The global pot alone is enough to show the chips, but NGN is not held, so that choice is
  // dropped.
  expect(currencyChips(TOURNAMENTS, ['GHS'], 'NGN')).toEqual({ chips: ['GHS', 'GLOBAL'], isShown: true, filter: null });
});

// In "payable" the preferred NGN has a price of 0 and is passed over, so GHS pays: 6050 reads
// GH₵60.50.
test.each([
  [offer('paid'), '₦100', 'Live pool'],
  [offer('free', { entry_price: 0, win_price: 200_000 }), 'Free', '₦2,000'],
  [globalPot('payable', { NGN: 0, GHS: 6050 }), 'GH₵60.50 · $5.00', 'Live pool'],
  [globalPot('unpriced', { NGN: 0 }), '$5.00 · paused', 'Live pool'],
])('card %# states its entry and its pool', (tournament, entry, pool) => {
  expect([entryValue(tournament, ['NGN', 'GHS']), prizePoolValue(tournament)]).toEqual([entry, pool]);
});

test('a global pot is not called paused while the wallets are unknown', () => {
  expect(entryValue(globalPot('global', { NGN: 6050 }), [])).toBe('$5.00');
});

test('the rake shows in whole percent, unless it is 0 or switched off', () => {
  const gold = offer('gold', { tier: 'GOLD' });
  // 1250 basis points are 12.5 percent, which rounds up to 13.
  const config = { rake: { GOLD: { percentage_bps: 1250 } } };
  expect(rakeLine(gold, config)).toBe('− 13% rake');
  expect(rakeLine(gold, { ...config, show_rake_on_tournament: false })).toBeNull();
  expect(rakeLine(offer('free', { tier: 'FREE' }), config)).toBeNull();
});
