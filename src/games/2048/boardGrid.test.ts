/*
 * Checks the board's size at several window widths, and that a cell's centre maps back to the same
 * cell.
 */
import { boardGrid } from './boardGrid';

// A width of 0 falls back to 360, giving 336; 300 is raised to 320, giving 296; 1080 is capped at
// 520.
test('the board fits the window', () => {
  expect(
    [0, 300, 390, 1080].map((width) => boardGrid(width)).map(({ side, cell, step }) => [side, cell, step]),
  ).toEqual([
    [336, 58, 65],
    [296, 50, 57],
    [366, 64, 71],
    [520, 95, 102],
  ]);
  // With a step of 71, the centre of row 3, column 1 is x 111, y 253. Points off the board are
  // clamped to the nearest edge cell.
  const { centreOf, cellAt } = boardGrid(390);
  const { x, y } = centreOf(3, 1);
  expect(cellAt(x, y)).toEqual({ row: 3, col: 1 });
  expect(cellAt(-40, 900)).toEqual({ row: 4, col: 0 });
});
