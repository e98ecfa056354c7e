/*
 * Checks the layout arithmetic in pixels: the estimated area, the scale, and how chips and board
 * share an overlap.
 */
import { estimateBoardArea, headerRoom, pxPerUnitFor } from './tableLayout';

test('the table fills what the sliders and the header leave, also before it is measured', () => {
  const area = estimateBoardArea({ width: 640, height: 360 }, 8);
  expect(area).toEqual({ width: 520, height: 296 });
  expect(estimateBoardArea({ width: 360, height: 640 }, 8).width).toBe(520);
  // The width limits the scale: (520 - 24) / 1.9 is 261.05, below the height's 272.
  expect(pxPerUnitFor(area)).toBeCloseTo(261.05, 2);
  expect(pxPerUnitFor({ width: 100, height: 100 })).toBeCloseTo(42.1, 1);
});

// A felt 300 high under a header of 60: the raised pocket's top is at 32.8.
test.each([
  ['far above the pocket', { y: 2, height: 20 }, 0, 6],
  ['10 too low, with room above', { y: 24, height: 12.77 }, 10, 6],
  ['10 too low, with 6 of room', { y: 10, height: 26.77 }, 6, 2],
  ['far too low', { y: 4, height: 60 }, 0, 0],
])('chips that are %s', (_, chips, chipsLift, boardLift) => {
  // The scale is 300 here. In the third case the chips rise by 6 and the board gives up the other
  // 4, from 6 to 2.
  const room = headerRoom({ width: 700, height: 324 }, 60, chips);
  expect(room.chipsLift).toBe(chipsLift);
  expect(room.boardLift).toBeCloseTo(boardLift, 1);
});
