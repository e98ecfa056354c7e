/*
 * Pins down the rules of 2048 through the engine's exports: slides, scoring, levels, locks,
 * boosters, resuming and replay. Boards are mostly written as text and built by a helper, while
 * seeded runs check that the same seed and log lead to the same state. Exact numbers matter here,
 * since a changed random sequence or score would make stored logs replay differently.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';
import type { ReplayEvent } from '@/play/attempt/replayLog';

import {
  __resetIds,
  __slideLine,
  applyMove,
  boosterLineClear,
  boosterShuffle,
  canResume,
  createEmptyState,
  createInitialState,
  type Direction,
  type Game2048State,
  type Game2048Tile,
  reconcileTileIds,
  repairForResume,
} from './engine';
import { randomPlayer } from './randomPlayer';

// The id counter is shared by the whole module, so without a reset the expected 't1' would depend
// on the tests that ran before.
beforeEach(__resetIds);

/** A board from text: "_" empty, "L" a lock, "W" a wild tile. */
function board(rows: readonly string[], changes: Partial<Game2048State> = {}): Game2048State {
  const tiles = rows.flatMap((text, row) =>
    text.split(' ').flatMap((cell, col): Game2048Tile[] => {
      // Ids start at t100, clear of the low numbers that the reset counter hands out to new tiles.
      const place = { id: `t${100 + row * 5 + col}`, row, col };
      if (cell === '_') return [];
      if (cell === 'L') return [{ ...place, value: 0, kind: 'blocker' }];
      return [cell === 'W' ? { ...place, value: 2, kind: 'wild' } : { ...place, value: Number(cell), kind: 'normal' }];
    }),
  );
  // Only the tiles are replaced: highestTile, level and the like keep their empty-state values
  // unless the changes set them.
  return { ...createEmptyState(0, 7), tiles, ...changes };
}

const locks = (state: Game2048State) => state.tiles.filter(({ kind }) => kind === 'blocker').length;

test('a seed gives the expected first tiles, and moves give the expected points', () => {
  // The exact generator state is compared, so drawing one more or one fewer random number at the
  // start fails here.
  const first = createInitialState(0, 1);
  expect(first).toMatchObject({ rngState: -1895507009, highestTile: 4, isOver: false });
  expect(first.tiles).toMatchObject([
    { id: 't1', value: 2, row: 3, col: 0 },
    { value: 4, row: 4, col: 4 },
  ]);

  const start = createInitialState(0, 7);
  expect(start.tiles).toMatchObject([
    { value: 2, row: 0, col: 0 },
    { value: 2, row: 3, col: 2 },
  ]);
  const moves: Direction[] = ['left', 'up', 'left', 'up', 'right', 'down'];
  expect(moves.reduce((state, move) => applyMove(state, move).state, start).score).toBe(26);
});

// A merged tile doesn't merge again in the same move, so four 2s give two 4s and not an 8. A lock
// splits the line into parts that slide separately. A wild tile takes its partner's value, so W
// next to 8 makes 16, and two wilds make a 4.
test.each([
  ['2 2 2 2 _', '4 4 _ _ _', 8],
  ['2 2 L 4 W', '4 _ L 8 _', 12],
  ['W W 2 2 _', '4 4 _ _ _', 8],
  ['4 W 4 _ _', '8 4 _ _ _', 8],
  ['W 8 _ _ _', '16 _ _ _ _', 16],
  ['8 W _ _ _', '16 _ _ _ _', 16],
  ['L 2 _ _ _', 'L 2 _ _ _', 0],
  ['2 _ 2 _ 4', '4 4 _ _ _', 4],
])('a line %s slides to %s', (before, after, gained) => {
  const cells = before.split(' ').map((cell) => {
    if (cell === '_') return null;
    if (cell === 'L') return { value: 0, kind: 'blocker' as const };
    return cell === 'W' ? { value: 2, kind: 'wild' as const } : { value: Number(cell) };
  });
  const slide = __slideLine(cells, 5);
  // Locks and empty cells both have the value 0, so the kind has to be checked before the value.
  const text = slide.values.map((value, i) => (slide.kinds[i] === 'blocker' ? 'L' : value || '_')).join(' ');
  expect([text, slide.gained, slide.moved]).toEqual([after, gained, before !== after]);
});

test('consecutive merging moves raise the multiplier up to 2.5; a move without a merge resets it', () => {
  const pair = ['8 8 _ _ _'];
  // 8 + 8 gives 16 points, multiplied by 1, 1.5, 2, 2.5 and again 2.5 as the streak grows.
  const deltas = [0, 1, 2, 3, 4].map((mergeStreak) => applyMove(board(pair, { mergeStreak }), 'left').scoreDelta);
  expect(deltas).toEqual([16, 24, 32, 40, 40]);
  expect(applyMove(board(['_ 8 _ _ _'], { mergeStreak: 3 }), 'left').state.mergeStreak).toBe(0);
  // With no streak, an armed double turns 16 into 32 and is used up by the move.
  expect(applyMove(board(pair, { doubleMovesLeft: 1 }), 'left')).toMatchObject({
    doubled: true,
    scoreDelta: 32,
    state: { doubleMovesLeft: 0 },
  });
});

test('levels add their bonus and top up the locks, several in one move', () => {
  // The merge gives 256 points and reaching level 1 adds 350, which makes 606.
  expect(applyMove(board(['128 128 _ _ _']), 'left')).toMatchObject({
    levelBonus: 350,
    locksAdded: 0,
    state: { score: 606, level: 1 },
  });

  // Jumping to 1024 passes three levels at once, and their bonuses are paid together: 350 + 500 +
  // 650 = 1500.
  const skipped = applyMove(board(['512 512 _ _ _'], { highestTile: 512 }), 'left');
  expect(skipped).toMatchObject({ levelBonus: 1500, locksAdded: 3, milestone: 1024, level: 3, leveledUp: true });
  expect(locks(skipped.state)).toBe(3);
});

test('the sixteenth merge earns a powerup', () => {
  // Two merges in one move take the total from 14 to 16.
  const move = applyMove(board(['2 2 _ _ _', '2 2 _ _ _'], { mergesTotal: 14, earnedTotal: 1 }), 'left');
  expect(move).toMatchObject({ powerupsGranted: ['shuffle'], state: { earnedTotal: 2, powerups: { shuffle: 1 } } });
});

test('a move that moves nothing, or one in a finished game, returns the same state', () => {
  const stuck = board(['2 4 _ _ _']);
  const over = board(['2 2 _ _ _'], { isOver: true });
  // toBe demands the very same object, so a caller can tell by identity that nothing happened.
  expect(applyMove(stuck, 'left').state).toBe(stuck);
  expect(applyMove(over, 'left')).toMatchObject({ moved: false, state: over });
});

test('a line clear removes one lock and leaves a playable board', () => {
  // The numbers 2, 4 and 8 go and so does the lock in column 1, while the lock in column 3 stays.
  const cleared = boosterLineClear(board(['2 L 4 L 8', '2 _ _ _ _']), 'row', 0);
  expect(cleared.tiles.map(({ row, col }) => [row, col])).toEqual([
    [0, 3],
    [1, 0],
  ]);
  // Clearing row 1 takes the last loose tile and leaves five locks; more than five tiles
  // afterwards means that a new one was placed.
  const locksOnly = boosterLineClear(board(['L L L L L', '2 _ _ _ _']), 'row', 1);
  expect(locksOnly.tiles.length).toBeGreaterThan(5);
  expect(locksOnly.isOver).toBe(false);
});

test('a shuffle keeps the locks in place', () => {
  // The locks come first in the result. Six distinct cells for six tiles prove that none was put
  // on top of another.
  const shuffled = boosterShuffle(board(['2 L 4 _ 8', '_ _ L _ 16']));
  expect(shuffled.tiles.slice(0, 2)).toMatchObject([
    { row: 0, col: 1 },
    { row: 1, col: 2 },
  ]);
  expect(new Set(shuffled.tiles.map(({ row, col }) => row * 5 + col)).size).toBe(6);
});

test('a stored board is checked and repaired, and its tile ids are not reused', () => {
  expect(
    [null, { tiles: [], score: '1' }, { tiles: [], score: 1, boardSize: 4 }, { tiles: [], score: 1 }].map(canResume),
  ).toEqual([false, false, false, true]);
  // An unusable generator state falls back to the seed, 7, and a field that the state type doesn't
  // know is kept.
  const lost = { ...board(['2 _ _ _ _']), rngState: NaN, __boosters: 1 };
  expect(repairForResume(lost)).toMatchObject({ rngState: 7, __boosters: 1 });

  // The highest number in use is 12, so the next new tile must be t13.
  reconcileTileIds([{ id: 't7' }, { id: 't12' }, { id: 'x3' }] as Game2048Tile[]);
  expect(createInitialState(0, 1).tiles[0]?.id).toBe('t13');
});

test('a log replays to the same state, also when the app was closed half way', () => {
  // Tile ids come from a process-wide counter, so boards are compared without them.
  const seen = ({ score, rngState, moveCount, tiles }: Game2048State) => ({
    score,
    rngState,
    moveCount,
    tiles: tiles.map(({ value, kind, row, col }) => [value, kind, row, col]),
  });
  for (let seed = 1; seed <= 10; seed += 1) {
    // Each random run is played once live and then again from its log alone; both ways must agree.
    const { state, log } = randomRun(randomPlayer, seed, 600);
    expect(seen(replayRun(log, randomPlayer.rules))).toEqual(seen(state));
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});

test('a replay ignores boosters that the run has not earned', () => {
  const logged = (...ops: ReplayEvent[]) =>
    replayRun({ v: 1, game: '2048', engine: 1, seed: 7, events: ops }, randomPlayer.rules).tiles.map(({ row, col }) => [
      row,
      col,
    ]);
  // Seed 7 starts with tiles in rows 0 and 3.
  expect(logged([0, 'line', 0, 0])).toEqual([[3, 2]]);
  // The one hammer that a run starts with pays for clearing row 0. Nothing is left for the second
  // clear or the shuffle, so the tile in row 3 stays put.
  expect(logged([0, 'line', 0, 0], [1, 'line', 0, 3], [2, 'shuffle'])).toEqual([[3, 2]]);
});
