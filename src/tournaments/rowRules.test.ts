/*
 * Pins the order in which the row rules consult their fields, and which rows a set of wallets lets
 * through. Many cases set two fields that disagree, so they fail if the checks are reordered.
 */
import { countryTag, kindOf, visibleToWallets } from './rowRules';

// A `game_kind` that is set ends the search: "brand_new" gives null although `kind` says "quick".
test.each([
  [{ game_kind: 'private', kind: 'quick' }, 'private'],
  [{ game_kind: 'brand_new', kind: 'quick' }, null],
  [{ game_night_role: 'warmup', game_night: true }, 'warmup'],
  [{ game_night_role: 'lunch', roster_role: 'pot' }, 'lunch_pot'],
  [{ kind: 'quick', is_private: true }, 'private'],
  [{ kind: 'hosted' }, 'hosted'],
  [{}, null],
])('the kind of %j is %s', (row, kind) => {
  expect(kindOf(row)).toBe(kind);
});

// The currency outranks `country_code`, so NGN with GH reads "NG". KES has no country in the
// table, so its tag comes from the row or stays empty.
test.each([
  [{ scope: 'global', currency: 'NGN' }, 'Global'],
  [{ currency: 'usd' }, 'Global'],
  [{ currency: 'NGN', country_code: 'GH' }, 'NG'],
  [{ currency: 'KES', country_code: 'ke' }, 'KE'],
  [{ currency: 'KES' }, ''],
])('the country of %j is %j', (row, tag) => {
  expect(countryTag(row)).toBe(tag);
});

test('a player sees the rows they are in or could pay for, and all rows while no wallet is known', () => {
  // Only the currency keys of `global_prices` decide what is payable; the amount plays no part.
  const price = { entry_minor: 100 };
  const rows = [
    { id: 'own currency', currency: 'ngn' },
    { id: 'joined', currency: 'GHS', joined: true },
    { id: 'other currency', currency: 'GHS' },
    { id: 'payable pot', currency: 'USD', global_prices: { NGN: price } },
    { id: 'unpayable pot', currency: 'USD', global_prices: { GHS: price } },
    { id: 'pot without prices', currency: 'USD' },
  ] as const;
  const seen = visibleToWallets(rows, new Set(['NGN'])).map(({ id }) => id);
  expect(seen).toEqual(['own currency', 'joined', 'payable pot', 'pot without prices']);
  expect(visibleToWallets(rows, new Set())).toHaveLength(rows.length);
});
