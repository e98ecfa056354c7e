/*
 * Checks how `seatOrbs` reuses views between calls by passing the colours of the first result back
 * in.
 */
import { seatOrbs } from './seatOrbs';

const orbs = (...colors: string[]) => colors.map((color, index) => ({ x: index, y: 10 + index, color }));

test('every orb gets a view of its colour, and views are added only when a colour runs out', () => {
  const first = seatOrbs([], orbs('red', 'blue', 'red'));
  expect(first.colors).toEqual(['red', 'red', 'red', 'blue', 'blue', 'blue']);
  expect(first.places).toEqual([0, 10, 2, 12, NaN, NaN, 1, 11, NaN, NaN, NaN, NaN]);

  // Both blues fit in seats 3 and 4.
  const fewer = seatOrbs(first.colors, orbs('blue', 'blue'));
  expect(fewer.colors).toBe(first.colors);
  expect(fewer.places.filter((_, index) => index % 2 === 0)).toEqual([NaN, NaN, NaN, 0, 1, NaN]);

  // The fourth red finds no free seat, so seats 6 to 8 are added and its x lands at 2 * 6.
  const more = seatOrbs(first.colors, orbs('red', 'red', 'red', 'red'));
  expect([more.colors.length, more.places[12]]).toEqual([9, 3]);
});
