/*
 * Checks the pager's arithmetic on a row 360 wide whose last page is 3. The distance limit is 360
 * × 0.22 = 79.2, which is why -79 stays and -80 turns the page.
 */
import { draggedOffset, pageAfterDrag } from './welcomePager';

test.each([
  ['a slow drag of 22 % or less stays', 1, -79, 0, 1],
  ['a longer one turns the page', 1, -80, 0, 2],
  ['so does a fast one, however short', 1, 12, 401, 0],
  ['a leftward flick that ends a little to the right goes back', 1, 3, -900, 0],
  ['never more than one page', 0, -900, -4000, 1],
  ['never past the last page', 3, -200, 0, 3],
  ['a drag that caught a moving page settles on a whole one', 0.4, -10, 0, 0],
])('%s', (_, start, translationX, velocityX, page) => {
  expect(pageAfterDrag(start, { translationX, velocityX }, 360, 3)).toBe(page);
});

test('past either end the row follows at 35 %', () => {
  // Between the ends the row follows the finger fully: 1 + 180 / 360 = 1.5.
  expect(draggedOffset(1, -180, 360, 3)).toBe(1.5);
  expect(draggedOffset(0, 360, 360, 3)).toBeCloseTo(-0.35);
  expect(draggedOffset(3, -360, 360, 3)).toBeCloseTo(3.35);
});
