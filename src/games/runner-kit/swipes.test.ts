/*
 * Checks the touch rules at their thresholds, with values just below, on and above each limit, and
 * with ties between the two directions.
 */
import { flickForRelease, lanesForDrag, swipeStepForDrag, tapAction, verticalForDrag } from './swipes';

test('a tap moves a lane at the sides and jumps in the middle', () => {
  const taps = [
    [99.9, 300],
    [100, 300],
    [200, 300],
    [200.1, 300],
    [5, 0],
    [5, NaN],
  ] as const;
  // At a width of 300 the borders 100 and 200 both belong to the middle. A width of 0 or NaN has
  // no thirds and gives a jump.
  expect(taps.map(([x, width]) => tapAction(x, width))).toEqual(['left', 'jump', 'jump', 'right', 'jump', 'jump']);
});

test.each([
  [23.9, 0, 0, 48, 0],
  [24, 0, 0, 48, 1],
  [71.9, 0, 0, 48, 1],
  [72, 0, 0, 48, 2],
  [200, 0, 0, 48, 2],
  [-80, 0, 0, 48, -2],
  [30, 30, 0, 48, 0],
  [30, 40, 1, 48, 1],
  [10, 0, 1, 48, 0],
  [100, 0, 0, 0, 2],
])('a drag by (%f, %f) that moved %i lanes of %i points should have moved %i', (dx, dy, applied, lanePx, lanes) => {
  // With lanes of 48 the second starts at 24 + 48 = 72, and 200 would give 4 but is capped at 2.
  // Once a lane has moved, a steeper drag still counts.
  expect(lanesForDrag(dx, dy, applied, lanePx, 2)).toBe(lanes);
});

test('a drag swipes once, and again after a longer way', () => {
  const first = [
    [25, 10],
    [22, 0],
    [-30, 40],
    [-30, 10],
  ] as const;
  expect(first.map(([dx, dy]) => swipeStepForDrag(dx, dy, NaN, 22))).toEqual([1, 0, 0, -1]);
  // After a swipe at 25 the next needs more than 44: 68 is 43 away, 70 and -20 are 45.
  expect([68, 70, -20].map((dx) => swipeStepForDrag(dx, 90, 25, 22))).toEqual([0, 1, -1]);
  const vertical = [
    [10, -31],
    [10, 30],
    [40, -50],
    [50, -50],
    [0, 31],
  ] as const;
  expect(vertical.map(([dx, dy]) => verticalForDrag(dx, dy, 20))).toEqual([-1, 0, -1, 0, 1]);
});

test.each([
  [30, 5, 500, 100, false, 'right'],
  [30, 5, -500, 100, false, null],
  [0, 5, 500, 0, false, null],
  [5, -20, 100, -400, false, 'jump'],
  [5, 20, 100, 399, false, null],
  [5, 20, 100, 401, false, 'slide'],
  [10, 10, 450, 450, false, 'right'],
  [-10, 10, -450, 450, false, 'left'],
  [30, 5, 500, 100, true, null],
])('a release after (%f, %f) at (%f, %f), fired %s: %s', (dx, dy, vx, vy, fired, action) => {
  expect(flickForRelease(dx, dy, vx, vy, fired)).toBe(action);
});
