/*
 * Pins the exact spelling: a capital F is enough to fail.
 */
import { isFeaturedGame } from './isFeaturedGame';

test('the placement is compared case-sensitively', () => {
  expect(isFeaturedGame({ placement: 'featured' })).toBe(true);
  expect(isFeaturedGame({ placement: 'Featured' })).toBe(false);
});
