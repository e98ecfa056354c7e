/*
 * Checks link drawing by turning a string of finger positions into points, finding the cell under
 * each, and passing the cells through `beginLink` and `dragLink` in order.
 */
import { cellAt } from '@/games/cellGrid';

import { candyGrid } from './candyGrid';
import { createInitialState } from './engine';
import { beginLink, dragLink } from './linkInput';

/** The first two rows have one colour, the rest another. */
const dealt = createInitialState(0, 1);
const state = { ...dealt, tiles: dealt.tiles.map((tile) => ({ ...tile, color: tile.row < 2 ? 1 : 2 })) };
const grid = candyGrid({ width: 360, height: 404 });

/** Each word is a row and a column; "-" is a point in the board's padding. */
function draw(finger: string) {
  const [first = null, ...rest] = finger.split(' ').map((word) => {
    // Digit n lies at 25 + 45n on its axis, so "12" becomes y 70 and x 115.
    const [y = 0, x = 0] = word === '-' ? [3, 3] : word.split('').map((digit) => 25 + 45 * Number(digit));
    return cellAt(grid, x, y);
  });
  const { path, loop } = rest.reduce((link, cell) => dragLink(state, link, cell), beginLink(state, first));
  return { path: path.map(({ row, col }) => `${row}${col}`).join(' '), loop };
}

// In the last case the second 01 is already in the path and isn't the cell before its end, so it
// closes the loop instead of undoing a step; 11 and 12 then change nothing.
test.each([
  ['grows over touching candies of one colour', '00 00 01 11 21', '00 01 11', false],
  ['takes its last cell back', '00 01 02 01', '00 01', false],
  ['waits for a cell beside its end after a jump', '00 02 03 01', '00 01', false],
  ['outlasts a finger that leaves the board', '00 - 10', '00 10', false],
  ['never starts from the padding', '- 00 01', '', false],
  ['closes a loop on an earlier cell, then stands', '02 01 00 10 11 01 11 12', '02 01 00 10 11 01', true],
])('a link %s', (_, finger, path, loop) => {
  expect(draw(finger)).toEqual({ path, loop });
});
