/*
 * Checks that rows keep their ids as the stack changes, and that an unchanged grid returns the
 * same stack.
 */
import { followRows, NO_STACK } from './followRows';

const gridOf = (rows: string) => rows.split(' ').map((row) => row.split('').map(Number));

test.each([
  ['a piece settles', '0004 1004 2204 3330', ['1 at 3', '2 at 2', '3 at 1', '4 at 0'], []],
  ['a row in the middle is cleared', '0000 0000 1044 3330', ['1 at 3', '3 at 2'], [2]],
  ['the lowest row is bombed', '0000 0000 1000 2200', ['2 at 3', '3 at 2'], [3]],
])('rows keep their ids when %s', (_what, after, rows, goneAt) => {
  // Ids are given from the bottom up: 3330 gets 1, 2200 gets 2 and 1000 gets 3.
  const before = followRows(NO_STACK, gridOf('0000 1000 2200 3330'));
  const stack = followRows(before, gridOf(after));
  expect(stack.rows.map(({ id, row }) => `${id} at ${row}`)).toEqual(rows);
  expect(stack.gone.map(({ row }) => row)).toEqual(goneAt);
  expect(followRows(stack, gridOf(after))).toBe(stack);
});
