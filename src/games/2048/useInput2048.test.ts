/*
 * Pins the swipe threshold of 24 and the tie between both axes, which counts as vertical.
 */
import { swipeDirection } from './useInput2048';

jest.mock('react-native-gesture-handler', () => ({}));

test.each([
  [23, 23, null],
  [24, 10, 'right'],
  [-40, 39, 'left'],
  [40, 40, 'down'],
  [0, -24, 'up'],
])('a drag of %d, %d is the swipe %s', (dx, dy, direction) => {
  expect(swipeDirection(dx, dy)).toBe(direction);
});
