/*
 * Checks how levels map to guide cards.
 */
import { bandForLevel, guideForLevel } from './guide';

// Levels count from 0, so level 1 names 512, and level 7 names 256 doubled seven times, 32768.
test('each band of levels has its cards and names its target', () => {
  expect([0, 1, 2, 3, 4, 9].map(bandForLevel)).toEqual([0, 0, 1, 2, 3, 3]);
  const titles = (level: number) => guideForLevel(level).map(({ title }) => title);
  expect(titles(1)).toEqual(['Swipe to merge', 'Reach the 512 tile']);
  expect(titles(2)).toEqual(['Locks appear', 'Boosters to the rescue', 'Reach the 1024 tile']);
  expect(guideForLevel(7)[0]?.body).toContain('reach 32768 ');
});
