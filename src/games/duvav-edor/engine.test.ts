/*
 * Checks the rules of the candy engine on small boards with exact numbers. One seeded state is the
 * base, and helpers lay rows of colour digits over its tiles and turn short texts into paths. An
 * accepted link returns two frames, first the board with its clearing candies and then the settled
 * one, and the tests compare both. The last tests cover stored runs and replays, which must arrive
 * at the same state as the run itself.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __maxComponent,
  __resetIds,
  activeColorsForLevel,
  bankedScore,
  boosterBlast,
  boosterHammer,
  boosterShuffle,
  type CandyLinkState,
  canExtend,
  canResume,
  type Cell,
  colorAt,
  createInitialState,
  hasAnyMove,
  keptOnFail,
  linkResult,
  movesForOrders,
  ordersForLevel,
  provisionalPoints,
  repairForResume,
  settleBoard,
} from './engine';
import { randomPlayer } from './randomPlayer';

/**
 * Shared by the tests, which spread it into copies and must not change it in place.
 */
const fresh = createInitialState(0, 7);

/** Builds a board from rows of colour digits. Missing rows are filled so that no two neighbours match. */
function board(rows: readonly string[], changes: Partial<CandyLinkState> = {}): CandyLinkState {
  const tiles = fresh.tiles.map((tile) => {
    // Gives 5 and 6 like a chessboard, so cells that share a side differ. Diagonal ones match, but
    // a link can't go that way.
    const filler = ((tile.row + tile.col) % 2) + 5;
    return { ...tile, color: Number(rows[tile.row]?.[tile.col] ?? filler) };
  });
  return { ...fresh, tiles, orders: [{ color: 2, target: 12, cleared: 0 }], ...changes };
}

/** Parses a path such as "00 01 02", where each word is a row and a column. */
const path = (text: string) => text.split(' ').map((cell): Cell => ({ row: Number(cell[0]), col: Number(cell[1]) }));
const colors = (state?: CandyLinkState) => state?.tiles.map(({ color }) => color).join('');
const at = (row: number, col: number): Cell => ({ row, col });

test('a seed gives its board and order', () => {
  // Each seed is compared with the one before it. 4294967296 is 2 to the power of 32 and gives the
  // board of 0, and 1 gives that board too. -1 gives another, the same as 4294967295.
  const seeds = [0, 4294967296, 1, -1, 4294967295].map((seed) => createInitialState(0, seed));
  expect(seeds.slice(1).map((state, i) => colors(state) === colors(seeds[i]))).toEqual([true, true, false, true]);
  expect(fresh).toMatchObject({ moves: 14, level: 0, orders: [{ target: 12, cleared: 0 }], levelStartScore: 0 });
  expect(colors(fresh)).toMatch(/^[1-4]{49}$/);
});

test.each([
  [0, '1234', 1, 12, 14, 3],
  [1, '23456', 2, 14, 30, 4],
  [2, '34561', 2, 16, 34, 4],
  [3, '456123', 2, 18, 38, 5],
  [6, '123456', 3, 24, 74, 5],
  [11, '612345', 3, 34, 104, 5],
  [40, '561234', 3, 34, 104, 5],
])('level %i has colours %s and %i orders of %i in %i moves', (level, active, count, target, moves, draws) => {
  const generator = { s: 1 };
  const orders = ordersForLevel(level, generator);
  // The moves are the sum of the targets plus 2: two orders of 14 give 30.
  expect([activeColorsForLevel(level).join(''), orders.length, movesForOrders(orders)]).toEqual([active, count, moves]);
  expect(orders.every((order) => order.target === target && active.includes(String(order.color)))).toBe(true);
  // Each draw adds one constant to the generator's state, so the state tells how many were made:
  // one fewer than the active colours. Another number of draws would change what the seed gives
  // afterwards.
  expect(generator.s).toBe((1 + draws * 0x6d2b79f5) | 0);
});

test('a path grows along its colour, closes a loop and does not step back', () => {
  const state = board(['2212', '2221']);
  // The path so far, the next cell, whether it is accepted, and whether it closes a loop.
  const steps: [string, string, boolean, boolean][] = [
    ['', '00', true, false],
    ['00', '01', true, false],
    ['00', '11', false, false],
    ['00 01', '02', false, false],
    ['00 01', '00', false, false],
    ['00 01 11 10', '00', true, true],
    ['00 01 11 10', '20', false, false],
  ];
  // An empty text would parse to a cell of NaN, so it is turned into an empty path here.
  const answers = steps.map(([from, to]) => canExtend(state, from ? path(from) : [], path(to)[0] ?? at(9, 9)));
  expect(answers).toEqual(steps.map(([, , ok, loop]) => ({ ok, loop })));
  expect([canExtend(state, [], at(7, 0)).ok, colorAt(state, at(0, -1)), colorAt(state, at(0, 2))]).toEqual([
    false,
    null,
    1,
  ]);
});

test('a link scores, counts toward its order and refills the board; a loop clears its whole colour', () => {
  const state = board(['2222211', '4444441', '2244422', '2214422', '3333333']);
  // The scores fit 3 × n × (n + 1) for n candies: 5 give 90, and the next link's 3 give 36.
  const five = linkResult(state, path('00 01 02 03 04'), false);
  // The clearing frame still has the random state from before the link, so a run stored there can
  // draw the same refill.
  expect(five).toMatchObject({
    valid: true,
    scoreDelta: 90,
    cleared: 5,
    levelCleared: false,
    frames: [{ busy: true, rng: state.rng }, { busy: false }],
  });
  expect(five.frames[0]?.tiles.filter(({ clearing }) => clearing)).toHaveLength(5);
  const second = five.frames[1] ?? state;
  expect(second).toMatchObject({ score: 90, moves: 13, orders: [{ cleared: 5 }] });
  // Only the top row was cleared, so the tiles below it stay and keep their ids.
  expect(second.tiles.slice(7).map(({ id }) => id)).toEqual(state.tiles.slice(7).map(({ id }) => id));

  // These cells are outside the refilled columns 0 to 4, so their colour is known whatever was
  // drawn.
  expect(linkResult(second, path('05 06 16'), false).frames[1]).toMatchObject({ score: 126, moves: 12 });

  // The loop's colour has nine candies on the board, and its order already has five.
  const nine = board(['2211111', '2244444', '3333333', '2222233'], { score: 126, moves: 12, orders: second.orders });
  // The first cell is repeated to close the loop. Nine candies give 270, and the loop doubles it.
  const loop = linkResult(nine, path('00 01 11 10 00'), true);
  expect(loop).toMatchObject({
    scoreDelta: 540,
    cleared: 9,
    loop: true,
    levelCleared: true,
    levelBonus: 208,
    level: 1,
    levelFailed: false,
    kept: 0,
  });
  // The order stops at 12, although 5 + 9 is 14. The bonus fits 120 plus 8 for each move left: 11
  // moves give 208, and 666 + 208 is 874.
  expect(loop.frames).toMatchObject([
    { score: 666, level: 0, moves: 11, orders: [{ cleared: 12 }] },
    { score: 874, best: 874, levelStartScore: 874, level: 1, moves: 30, orders: [{ target: 14 }, { target: 14 }] },
  ]);
  expect(loop.frames[1]?.tiles.every(({ spawned }) => spawned)).toBe(true);
});

test.each([
  ['one cell', '00', {}],
  ['one cell twice', '00 00', {}],
  ['another colour', '00 01 02', {}],
  ['a gap', '00 10 01', {}],
  ['a cell outside', '00 01 09', {}],
  ['a board that is being cleared', '00 01', { busy: true }],
  ['no moves left', '00 01', { moves: 0 }],
])('a link is refused: %s', (_, cells, changes) => {
  // The four cells at the top left share a colour, so in the gap case only the diagonal step is
  // wrong.
  const state = board(['2213', '2213'], changes);
  expect(linkResult(state, path(cells), false)).toEqual({
    frames: [],
    valid: false,
    scoreDelta: 0,
    cleared: 0,
    loop: false,
    levelCleared: false,
    levelBonus: 0,
    level: 0,
  });
});

test('the last move fails the level or clears it', () => {
  const last = { moves: 1, score: 1574, best: 1574, levelStartScore: 874, level: 1 };
  // The order wants colour 2, so this link doesn't fill it. The level earned 1592 - 874 = 718, and
  // half of that is kept: 874 + 359 = 1233.
  const failed = linkResult(board(['11'], last), path('00 01'), false);
  expect(failed).toMatchObject({ levelFailed: true, kept: 359, forfeited: 359, level: 1 });
  expect(failed.frames).toMatchObject([
    { score: 1592, best: 1592 },
    { score: 1233, best: 1574, levelStartScore: 1233, level: 1, moves: 30 },
  ]);

  // The last move fills the order, and that counts before the lack of moves.
  const filled = linkResult(
    board(['22'], { ...last, orders: [{ color: 2, target: 12, cleared: 10 }] }),
    path('00 01'),
    false,
  );
  expect(filled).toMatchObject({ levelCleared: true, levelBonus: 120, levelFailed: false });
  // Half is rounded down and capped at 600, and a loss keeps nothing.
  expect([0, -5, 301, 1200, 1500].map(keptOnFail)).toEqual([0, 0, 150, 600, 600]);
  // A level start below zero or above the score is ignored, and the whole score counts as banked.
  const banked = [{ levelStartScore: -1 }, { levelStartScore: 2000 }, {}].map((change) => ({
    ...fresh,
    ...last,
    ...change,
  }));
  expect(banked.map((state) => [bankedScore(state), provisionalPoints(state)])).toEqual([
    [1574, 0],
    [1574, 0],
    [874, 700],
  ]);
});

test('boosters use no move', () => {
  const state = board(['22']);
  // A blast takes the cell and its eight neighbours, as far as they are on the board: 4 in a
  // corner, 6 at an edge.
  const blasts = [at(0, 0), at(0, 3), at(3, 3), at(7, 0)].map((cell) => boosterBlast(state, cell));
  expect(blasts.map(({ cleared, scoreDelta }) => [cleared, scoreDelta])).toEqual([
    [4, 60],
    [6, 126],
    [9, 270],
    [0, 0],
  ]);
  // With all 14 moves left the bonus is 120 + 8 × 14 = 232.
  const hammer = boosterHammer({ ...state, orders: [{ color: 2, target: 12, cleared: 11 }] }, at(0, 0));
  expect(hammer).toMatchObject({ scoreDelta: 6, levelCleared: true, levelBonus: 232 });
  const shuffled = boosterShuffle(state);
  expect(shuffled).toMatchObject({ valid: true, cleared: 0, frames: [{ moves: 14, score: 0, orders: state.orders }] });
  expect(boosterShuffle({ ...state, busy: true }).valid).toBe(false);
});

test("settling replaces a board that can't be played", () => {
  const stuck = board([]);
  expect([hasAnyMove(stuck), __maxComponent(board(['222', '2']))]).toEqual([false, 4]);
  const rerolled = settleBoard(stuck);
  expect([rerolled.reshuffled, hasAnyMove(rerolled.state), rerolled.state.tiles[48]?.id]).toEqual([
    true,
    true,
    stuck.tiles[48]?.id,
  ]);
  expect(settleBoard(fresh)).toEqual({ state: fresh, over: false, reshuffled: false });
  // A playable board comes back as the same object, not as an equal copy.
  expect(settleBoard(fresh).state).toBe(fresh);
  // Half of the 400 points since the level start are kept, which gives 100 + 200 = 300.
  expect(settleBoard({ ...fresh, moves: 0, score: 500, levelStartScore: 100 }).state).toMatchObject({
    score: 300,
    levelStartScore: 300,
    moves: 14,
  });
});

test('a stored run is validated, and one saved during a clear is finished as its log would finish it', () => {
  const [order] = fresh.orders;
  const stored = [
    fresh,
    { ...fresh, tiles: fresh.tiles.slice(1) },
    { ...fresh, orders: [] },
    { ...fresh, orders: [{ ...order, target: 0 }] },
    { ...fresh, rng: '1' },
    null,
  ];
  expect(stored.map(canResume)).toEqual([true, false, false, false, false, false]);
  // Colour numbers go from 1 to 6, so both neighbours of that range are refused.
  expect(
    [0, 7].map((color) => canResume({ ...fresh, tiles: fresh.tiles.map((tile) => ({ ...tile, color })) })),
  ).toEqual([false, false]);

  __resetIds();
  // A plain move, a last move that fails the level, and a last move that fills the order.
  for (const changes of [
    {},
    { moves: 1, score: 50, best: 100 },
    { moves: 1, orders: [{ color: 2, target: 2, cleared: 0 }] },
  ]) {
    const [clearing = fresh, settled = fresh] = linkResult(board(['22', '11'], changes), path('00 01'), false).frames;
    const resumed = repairForResume(JSON.parse(JSON.stringify(clearing)));
    expect({ ...resumed, tiles: colors(resumed) }).toEqual({ ...settled, tiles: colors(settled) });
    // A tile added on resume must not repeat the id of a stored one.
    expect(new Set(resumed.tiles.map(({ id }) => id)).size).toBe(49);
  }
});

test('a log replays to the same state, also when the app was closed half way', () => {
  // Tile ids come from a process-wide counter, so boards are compared without them.
  const seen = (state: CandyLinkState) => ({ ...state, tiles: colors(state) });
  for (let seed = 1; seed <= 5; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 120);
    expect(seen(replayRun(log, randomPlayer.rules))).toEqual(seen(state));
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
