/*
 * Checks how a finished touch is read as a selection, a swap, a miss or nothing, using a real grid
 * and no rendering.
 */
import { resolveTouch } from './boardTouch';
import { gemGrid } from './gemGrid';

/** Cells of 38 points, 42 apart, the first at 6. */
const grid = gemGrid({ width: 360, height: 504 });
const at = (row: number, col: number) => ({ row, col });
const select = (cell: object | null) => ({ kind: 'select', cell });
const swap = (from: object, to: object) => ({ kind: 'swap', from, to });

// Each row gives the selected cell, the starting point as x and y, the movement and the result.
// Cell 0 covers 6 to 44, so 45 lies in the gap and 48 starts cell 1; 150 lies in cell 3, which
// covers 132 to 170. A movement of 13.9 stays just below the limit for a drag.
test.each([
  ['the inset is outside', null, [5, 5], [0, 0], null],
  ['the gap belongs to the cell before it', null, [45, 48], [0, 0], select(at(1, 0))],
  ['a tap on the selected cell lets it go', at(0, 0), [6, 6], [13.9, -13.9], select(null)],
  ['a tap on a neighbour swaps, the selected cell first', at(0, 0), [48, 6], [0, 0], swap(at(0, 0), at(0, 1))],
  ['a tap across a corner moves the selection', at(0, 0), [48, 48], [0, 0], select(at(1, 1))],
  ['14 points are a drag, which ignores the selection', at(3, 4), [150, 150], [-14, 0], swap(at(3, 3), at(3, 2))],
  ['a diagonal drag goes up or down, by one cell', null, [150, 150], [90, 90], swap(at(3, 3), at(4, 3))],
  ['a drag off the board is a miss', null, [20, 150], [-20, 0], { kind: 'miss' }],
])('%s', (_, selected, [x = 0, y = 0], [dx = 0, dy = 0], expected) => {
  expect(resolveTouch(grid, selected, { x, y }, { x: x + dx, y: y + dy })).toEqual(expected);
});
