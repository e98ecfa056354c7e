/*
 * Checks when a missing price means free: with a FREE tier or no tier it reads as 0, while a paid
 * tier loses the row, hence the empty lists.
 */
import { validRows } from '@/core/api/schemas';

import { tournament } from './tournamentTypes';

test.each([
  [{ tier: 'BRONZE', entry_price: 50_000 }, [50_000]],
  [{ tier: 'FREE' }, [0]],
  [{}, [0]],
  [{ tier: 'BRONZE' }, []],
  [{ tier: 'GOLD', entry_price: null }, []],
])('a paid tournament without a price is skipped, never offered as free: %j', (fields, prices) => {
  const rows = validRows(tournament, [{ _id: 't', name: 'Quick', currency: 'NGN', ...fields }]);
  expect(rows.map(({ entry_price }) => entry_price)).toEqual(prices);
});
