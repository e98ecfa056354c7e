/*
 * Checks the money rules of an entry with exact figures: the bonus share, its badge, the split
 * over a wallet, the currency of a global pot and conversion by rate. Amounts are whole minor
 * units, so the cases lean on rounding and on empty or odd input.
 */
import { bonusBadge, bonusEntryPct, convertByRate, entryPaymentSplit, payableEntry } from './entryRules';
import { aGlobalPot, aTournament } from './testRecords';

// 80 is held to the ceiling of 50, 33.7 is floored to 33 and -5 is raised to 0. A cap that isn't a
// number, even the text '30', counts as no cap given and yields 50.
test.each([
  ['YES', 80, 50],
  ['Yes', 33.7, 33],
  ['Yes', -5, 0],
  ['Yes', '30', 50],
  ['Yes', undefined, 50],
  ['no', 30, 0],
  [undefined, 30, 0],
])('bonus allowed %s with a cap of %j pays %d%', (allow_bonus_entry, cap, percent) => {
  const terms = { allow_bonus_entry, max_bonus_entry_pct: cap as number };
  expect(bonusEntryPct(aTournament(terms))).toBe(percent);
});

// An absent bonus field gives no badge, unlike 'No', which gives "Cash only".
test.each([
  [{}, { text: 'Bonus up to 50%', accepts: true }],
  [{ allow_bonus_entry: 'No' }, { text: 'Cash only', accepts: false }],
  [{ allow_bonus_entry: undefined }, null],
  [{ entry_price: 0 }, null],
])('the bonus badge of %j', (fields, badge) => {
  expect(bonusBadge(aTournament(fields))).toEqual(badge);
});

// Wallets are [balance, bonus] and results are [bonus used, balance used, shortfall, cap]. In the
// first row half of 150,000 caps the bonus at 75,000; 20,000 of bonus and 100,000 of cash leave
// 30,000 short. For 333 the cap floors from 166.5 to 166 and cash pays the other 167.
test.each([
  ['too little bonus', { entry_price: 150_000 }, [100_000, 20_000], [20_000, 100_000, 30_000, 75_000]],
  [
    'a lower cap',
    { entry_price: 150_000, max_bonus_entry_pct: 30 },
    [100_000, 80_000],
    [45_000, 100_000, 5000, 45_000],
  ],
  ['an odd entry', { entry_price: 333 }, [167, 999], [166, 167, 0, 166]],
  ['cash only', { allow_bonus_entry: 'No' }, [10_000, 90_000], [0, 10_000, 40_000, 0]],
  ['a negative balance', {}, [-700, 0], [0, 0, 50_000, 25_000]],
  ['no wallet', {}, null, [0, 0, 50_000, 0]],
  ['a free entry without a wallet', { entry_price: 0 }, null, [0, 0, 0, 0]],
])('the split with %s', (_, fields, funds, [bonusUsed, balanceUsed, shortfall, bonusCap]) => {
  const wallet = funds && { balance: funds[0] ?? 0, bonus_balance: funds[1] };
  expect(entryPaymentSplit(aTournament(fields), wallet)).toEqual({ bonusUsed, balanceUsed, shortfall, bonusCap });
});

test('a global pot is paid in the first preferred currency whose price is above 0', () => {
  const pot = aGlobalPot({ global_prices: { NGN: { entry_minor: 0 }, GHS: { entry_minor: 1250 } } });
  expect(payableEntry(pot, [null, 'ngn', 'ghs'])).toEqual({ amount: 1250, currency: 'GHS', usdCents: 100 });
  // ZAR has no price and NGN has one of 0, so nothing can pay. The currency is then the first
  // listed one, or NGN when there is none.
  expect(payableEntry(pot, ['ZAR', 'NGN'])).toMatchObject({ currency: 'NGN', unavailable: true });
  expect(payableEntry(pot, [])).toMatchObject({ currency: 'NGN', unavailable: true });
});

// 3 at half a unit each is 1.5, which goes up to 2. A missing rate counts as 0.
test.each([
  [3, 500_000, 2],
  [100, undefined, 0],
  // One below a half, in a product that a double would round up to it.
  [9_000_000_499_999, 1_000_001, 9_000_009_499_999],
])('%d at %d ppm converts to %d', (amount, rate, converted) => {
  expect(convertByRate(amount, rate)).toBe(converted);
});
