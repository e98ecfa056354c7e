/*
 * Checks amountBucket at its bounds, with zero, with junk and with numeric text.
 */
import { amountBucket } from './amountBucket';

test.each([
  [0, 'none'],
  ['lots', 'none'],
  [49_999, '<500'],
  ['50000', '500-2k'],
  [4_999_999, '10k-50k'],
  [5_000_000, '50k+'],
])('%s minor units count as %s', (minor, bucket) => {
  expect(amountBucket(minor)).toBe(bucket);
});
