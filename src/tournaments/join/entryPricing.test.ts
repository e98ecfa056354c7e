/*
 * Checks what an entry costs and which wallet pays it, the order in which gifts are offered, and a
 * hosted group's fee and pool. Plain records go in and amounts come out, so no store or rendering
 * is needed. The first table takes priceEntry through both of its branches, the global pot and the
 * local game.
 */
import { aGlobalPot, aTournament } from '@/tournaments/testRecords';

import { hostedFeePercent, hostedPoolPreview, pickUsableGift, priceEntry } from './entryPricing';

const BOTH = ['NGN', 'GHS'];
/**
 * The lower-case key works because priceLocal upper-cases codes before comparing them with the
 * held ones. At 8333 per million the prize of 100,000 becomes 833.3, expected below as 833. No row
 * holds ZAR, so it must stay out of the options.
 */
const LOCAL = aTournament({
  win_price: 100_000,
  cross_wallet_prices: { ghs: { entry_minor: 417, rate_ppm: 8333 }, ZAR: { entry_minor: 600, rate_ppm: 12_000 } },
});

// After the tournament come the held, active and picked wallets, then the expected price, pay
// currency and options. A global pot lists the active wallet first, a local game its own currency.
test.each([
  ['a pot from the active wallet', aGlobalPot(), BOTH, 'GHS', null, ['GHS', 1250, 37_500], 'GHS', ['GHS', 'NGN']],
  [
    'a pot from the picked wallet',
    aGlobalPot(),
    BOTH,
    'GHS',
    'NGN',
    ['NGN', 150_000, 4_500_000],
    'NGN',
    ['GHS', 'NGN'],
  ],
  [
    'a pot whose active wallet is not in use',
    aGlobalPot(),
    ['NGN'],
    'GHS',
    'GHS',
    ['NGN', 150_000, 4_500_000],
    'NGN',
    [],
  ],
  ['a pot that nobody can pay', aGlobalPot({ global_prices: {} }), BOTH, 'NGN', null, ['USD', 100, 3000], null, []],
  ['a local game, whatever is active', LOCAL, BOTH, 'GHS', null, ['NGN', 50_000, 100_000], null, BOTH],
  ['a local game from another wallet', LOCAL, ['GHS'], 'GHS', 'GHS', ['GHS', 417, 833], 'GHS', BOTH],
  ['a local game without another wallet', LOCAL, ['NGN'], 'NGN', 'GHS', ['NGN', 50_000, 100_000], null, []],
])('the price of %s', (_, tournament, held, active, picked, figures, payCurrency, options) => {
  const pricing = priceEntry(tournament, { held, active, picked });
  const { currency, entry_price, win_price } = pricing.priced;
  expect([currency, entry_price, win_price]).toEqual(figures);
  expect(pricing.payCurrency).toBe(payCurrency);
  expect(pricing.options.map((option) => option.currency)).toEqual(options);
});

test('the gift that expires first is offered first, and of two such the smaller', () => {
  const gift = (id: string, value: number, expires_at?: string) => ({ id, value, expires_at });
  // A missing date parses to NaN and falls back to the largest safe integer, which puts that gift
  // last.
  const gifts = [
    gift('undated', 1),
    gift('late', 1, '2027-03-09'),
    gift('large', 9, '2027-03-02'),
    gift('small', 5, '2027-03-02'),
  ];
  expect(pickUsableGift(gifts).map(({ id }) => id)).toEqual(['small', 'large', 'late', 'undated']);
});

test("a hosted pool's fee is rounded down, and a fee of 0 is not passed over", () => {
  // 12.5% of 99,999 is 12,499.875; the fraction stays in the pool, so both parts still add up to
  // 99,999.
  expect(hostedPoolPreview(33_333, 3, 12.5)).toEqual({ fee: 12_499, pool: 87_500 });
  const tournament = aTournament({ prize_rules: { fee_percent: 0 }, rake_percentage: 15 });
  // `??` keeps the 0, where `||` would move on to the 15.
  expect(hostedFeePercent(tournament, null)).toBe(0);
  expect(hostedFeePercent(tournament, { featured_game_id: 'tiles', fee_percent: 8 })).toBe(8);
});
