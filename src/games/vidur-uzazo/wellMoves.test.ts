/*
 * Runs the well's moves against the real engine and a fake room, then checks the log, the boosters
 * spent and the piece's column. Each accepted move replaces the state that the next one reads, so
 * the steps of a test build on each other. Theme, haptics and sound are mocked.
 */
import { darkTheme } from '@/kit/theme/themes';

import { type BlockDriftState, createInitialState } from './engine';
import { wellMoves } from './wellMoves';

jest.mock('@/kit/theme/themes', () => ({ darkTheme: { colors: {} } }));
jest.mock('@/platform/haptics', () => ({ haptic: jest.fn() }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: jest.fn() } }));

const CELL = 20;

function table(start: Partial<BlockDriftState> = {}) {
  // The square piece, in columns 6 and 7.
  const game = {
    state: { ...createInitialState(0, 1), active: { type: 1, rot: 0, row: 0, col: 5 }, ...start } as BlockDriftState,
  };
  const log: string[] = [];
  const spent: string[] = [];
  const moves = wellMoves(
    {
      canPlay: () => true,
      live: () => game.state,
      play(next, ...action) {
        game.state = next;
        log.push(action.join(' '));
      },
      // `push` returns the new length, so every booster is recorded and granted.
      spend: (kind) => spent.push(kind) > 0,
    },
    { draggedBy: 0, slowUntil: 0 },
    { juice: { current: null }, shake: jest.fn(), colors: darkTheme.colors, cell: CELL, onLevelUp: jest.fn() },
  );
  return { game, log, spent, moves };
}

test('a drag moves the piece column by column, stops at a wall, and catches up once a ledge is passed', () => {
  const { grid } = createInitialState(0, 1);
  const { game, log, moves } = table({ grid: grid.with(0, grid[0]?.with(11, 1) ?? []) });
  // 3.4 columns round to 3: the box goes from column 5 to 8. One more step would need the filled
  // cell in column 11.
  moves.drag(3.4 * CELL);
  expect(log).toEqual(['move 1', 'move 1', 'move 1']);
  moves.drag(20 * CELL);
  expect(game.state.active?.col).toBe(8);
  game.state = { ...game.state, active: { type: 1, rot: 0, row: 1, col: 8 } };
  moves.drag(20 * CELL);
  expect(game.state.active?.col).toBe(11);
  // The drag has moved the piece by 6 columns so far, so a target of -1 takes 7 steps left, from
  // 11 to 4.
  moves.drag(-CELL);
  expect(game.state.active?.col).toBe(4);
  moves.beginDrag();
  moves.drag(CELL);
  expect(game.state.active?.col).toBe(5);
});

// The limits are strict: with 20-pixel cells, x must stay below 8, y exceed 20 and speed exceed
// 600. Each refused case sits exactly on one limit.
test.each([
  ['a straight, long and fast flick', 7, 21, 601, ['drop']],
  ['a slanted one', 8, 90, 2000, []],
  ['a short one', 0, 20, 2000, []],
  ['a slow one', 0, 90, 600, []],
])('%s', (_what, x, y, speed, logged) => {
  const { log, moves } = table();
  moves.endDrag(x, y, speed);
  expect(log).toEqual(logged);
});

test('the line bomb is kept while the well is empty; slow motion halves the speed for six seconds and is not logged', () => {
  const now = jest.spyOn(performance, 'now').mockReturnValue(1000);
  const { log, spent, moves } = table();
  moves.boost('lineClear');
  expect(spent).toEqual([]);
  moves.drop();
  moves.boost('lineClear');
  moves.boost('slowTime');
  expect([log, spent]).toEqual([
    ['drop', 'clearrow'],
    ['lineClear', 'slowTime'],
  ]);
  // Slow motion started at 1000 and ends at 7000, which is already full speed. `mockReturnValue`
  // returns the mock, which is truthy, so `&&` goes on to the rate.
  const ticksASecond = (at: number) => now.mockReturnValue(at) && Math.round(1000 / moves.tickMs());
  expect([6999, 7000].map(ticksASecond)).toEqual([60, 120]);
});
