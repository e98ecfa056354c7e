/*
 * Checks titles at and around tier boundaries.
 */
import { crossedTier, titleNameForLevel } from './masteryTiers';

// NaN fails every comparison and 0 is below every minimum, so both reach the Rookie fallback.
test.each([
  [Number.NaN, 'Rookie'],
  [0, 'Rookie'],
  [4, 'Rookie'],
  [5, 'Pro'],
  [14, 'Master'],
  [19, 'Elite'],
  [29, 'Legend'],
  [30, 'Mythic'],
])('level %d is %s', (level, title) => {
  expect(titleNameForLevel(level)).toBe(title);
});

// Going from 9 to 30 skips tiers but counts as one crossing.
test('only a rising level can cross a tier', () => {
  expect(
    [
      [4, 5],
      [5, 9],
      [9, 30],
      [30, 4],
      [7, 7],
    ].map(([from = 0, to = 0]) => crossedTier(from, to)),
  ).toEqual([true, false, true, false, false]);
});
