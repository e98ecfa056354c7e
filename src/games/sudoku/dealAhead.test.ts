/*
 * Checks that a grid prepared in slices equals the one the rules deal on the spot, however far the
 * work has come when it is taken.
 */
import { createDealAhead } from './dealAhead';
import { createInitialState, placeNumber } from './engine';

afterEach(() => jest.restoreAllMocks().useRealTimers());

test.each([
  ['not begun', 0, 0],
  ['half done', 30, 0],
  ['done', 60_000, 0],
  ['done for another run', 60_000, 1],
])('a late grid dealt ahead is the grid that the rules deal (%s)', (what, waitMs, otherRun) => {
  jest.useFakeTimers({ doNotFake: ['performance'] });
  // Simulates a slow phone: each reading of the clock advances it by a millisecond.
  let time = 0;
  jest.spyOn(performance, 'now').mockImplementation(() => (time += 1));
  const dealt = createInitialState(0, 7);
  const cell = dealt.board.indexOf(0);
  // With one cell open, a single correct digit completes the grid and calls for the next deal.
  const lastCell = { ...dealt, puzzleIndex: 12, board: dealt.solution.with(cell, 0) };
  const digit = dealt.solution[cell] ?? 0;

  const ahead = createDealAhead();
  // A shifted generator state stands for another run, whose prepared grid must not be used.
  ahead.prepare({ puzzleIndex: 12, rngState: dealt.rngState + otherRun });
  jest.advanceTimersByTime(waitMs);
  expect(jest.getTimerCount()).toBe(what.startsWith('done') ? 0 : 1);
  expect(placeNumber(lastCell, cell, digit, ahead.take)).toEqual(placeNumber(lastCell, cell, digit));
});
