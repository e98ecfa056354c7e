/*
 * Tests the rules through the engine's public functions, mostly on small hand-drawn wells.
 * `fresh`, the start of seed 1, is the base of nearly every state, and `well` replaces its lowest
 * rows and its falling piece. Many checks use `toBe`, because an action that changes nothing must
 * return the same object. The last test plays random runs and replays their logs.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  advance,
  type BlockDriftState,
  boosterClearBottomRow,
  canResume,
  createInitialState,
  ghostRow,
  gravityPeriod,
  hardDrop,
  hold,
  levelBonusFor,
  levelForLines,
  linesIntoLevel,
  move,
  rotate,
  softDrop,
} from './engine';
import { randomPlayer } from './randomPlayer';

const fresh = createInitialState(0, 1);

/**
 * Builds a run from a picture of its lowest rows, where "#" is a settled cell. The falling piece is the flat straight
 * four.
 */
function well(rows: readonly string[], changes: Partial<BlockDriftState> = {}): BlockDriftState {
  // Short rows are padded to the 14 columns. As many empty rows leave the top as are drawn below,
  // so the grid keeps its 16 rows.
  const drawn = rows.map((text) => Array.from(text.padEnd(14, '.'), (cell) => (cell === '#' ? 3 : 0)));
  const grid = [...fresh.grid.slice(drawn.length), ...drawn];
  return { ...fresh, grid, active: { type: 0, rot: 0, row: 0, col: 5 }, ...changes };
}

const settledCells = (state: BlockDriftState) => state.grid.flat().filter((cell) => cell !== 0).length;

test('a seed gives the expected bags, and a drop the expected points', () => {
  // The active piece and the first six of the queue form one bag of the types 0 to 6; the last
  // seven form the next.
  expect(fresh).toMatchObject({
    active: { type: 2, rot: 0, row: 0, col: 5 },
    queue: [1, 6, 5, 0, 3, 4, 2, 4, 3, 5, 0, 1, 6],
    rng: 853806606,
  });
  const drop = hardDrop(fresh);
  // The piece falls 14 rows at 2 points each.
  expect(drop).toMatchObject({
    scoreDelta: 28,
    locked: true,
    clearedRows: [],
    state: { active: { type: 1 }, actionLog: [{ t: 'hard', tick: 0 }] },
  });
  expect(ghostRow(fresh)).toBe(14);
});

test('levels, their bonuses and the speed of fall', () => {
  // The quotas 5, 7, 9, 11 and 13 add up to 5, 12, 21, 32 and 45 lines, where levels 2 to 6 begin.
  expect([4, 5, 11, 12, 21, 32, 45].map(levelForLines)).toEqual([1, 2, 2, 3, 4, 5, 6]);
  expect([linesIntoLevel(5, 2), linesIntoLevel(11, 2)]).toEqual([
    { done: 0, quota: 7 },
    { done: 6, quota: 7 },
  ]);
  expect([2, 3, 4].map(levelBonusFor)).toEqual([310, 390, 470]);
  // The period shrinks by 3 ticks a level, from 72 to 12 at level 21, and then stays at 10.
  expect([1, 2, 21, 22, 40].map(gravityPeriod)).toEqual([72, 69, 12, 10, 10]);
});

test('a piece settles on its 30th resting tick; moving it starts the count again', () => {
  // The flat four fills the second row of its box, so at row 14 it lies on the floor, row 15.
  const resting = well([], { active: { type: 0, rot: 0, row: 14, col: 5 } });
  expect(advance(resting, 29).locked).toBe(false);
  expect(advance(resting, 30)).toMatchObject({ locked: true, state: { lockTick: 0, active: { type: 1, row: 0 } } });
  expect(advance(move(advance(resting, 29).state, 1), 29).locked).toBe(false);
  expect(advance(fresh, 72).state).toMatchObject({ active: { row: 1 }, fallTick: 0, tickCount: 72 });
});

test('consecutive clearing pieces score more, and levels and milestones are reported', () => {
  const gap = '#####....#####';
  const points = (rows: string[], combo: number) =>
    hardDrop(well(rows, { combo, active: { type: 0, rot: 0, row: 14, col: 5 } })).scoreDelta;
  // The piece already rests, so no drop points are added. The multiplier grows by 0.5 per earlier
  // clearing piece and stops at 3.
  expect([0, 1, 2, 3, 4, 7].map((combo) => points([gap], combo))).toEqual([100, 150, 200, 250, 300, 300]);

  const column = '#####.########';
  // Turned upright, the piece fills the third column of its box: 3 + 2 = 5, the open column.
  const upright = { type: 0, rot: 1, row: 12, col: 3 };
  const four = well([column, column, column, column], { combo: 4, lines: 1, score: 1900, active: upright });
  // Four lines give 800 × 3 = 2400. The total goes from 1 to 5 lines, which reaches level 2 and
  // its bonus of 310.
  expect(hardDrop(four)).toMatchObject({
    clearedRows: [12, 13, 14, 15],
    scoreDelta: 2400 + 310,
    comboMult: 3,
    leveledUp: true,
    levelBonus: 310,
    milestone: 2000,
  });

  // One more tick settles the piece. The score becomes 9000 + 2710 = 11710, and only the highest
  // milestone passed is reported.
  const both = advance({ ...four, score: 9000, lockTick: 29 }, 1);
  expect(both).toMatchObject({ milestone: 10000, state: { highestMilestone: 10000, lines: 5, level: 2 } });
});

test('a piece stops above settled cells, even with room below them', () => {
  const roof = well(['.....####.....', '', '']);
  expect(ghostRow(roof)).toBe(11);
  expect(hardDrop(roof).state.grid[12]?.slice(5, 9)).toEqual([1, 1, 1, 1]);
});

test('a rotation steps aside from a wall, up from the floor, or is refused', () => {
  // The piece stands in the last column, 13. Lying flat from column 11 it would reach column 14,
  // so it moves one to the left.
  const upright = { type: 0, rot: 1, row: 5, col: 11 };
  expect(rotate(well([], { active: upright }), 1).active).toEqual({ type: 0, rot: 2, row: 5, col: 10 });
  const onFloor = well([], { active: { type: 2, rot: 0, row: 14, col: 5 } });
  expect(rotate(onFloor, 1).active).toEqual({ type: 2, rot: 1, row: 13, col: 5 });
  // The shaft is one column wide, so no offset makes room for the flat piece.
  const shaft = well(
    Array.from({ length: 16 }, () => '#.############'),
    { active: { type: 0, rot: 1, row: 5, col: -1 } },
  );
  expect(rotate(shaft, -1)).toBe(shaft);
});

test('hold works once per piece, and can end the run', () => {
  const held = hold(fresh);
  expect(held).toMatchObject({ hold: 2, holdUsed: true, active: { type: 1 } });
  expect(hold(held)).toBe(held);
  // The drop brings in type 6 and allows a new hold, which swaps it for the held type 2.
  const swapped = hold(hardDrop(held).state);
  expect(swapped).toMatchObject({ hold: 6, active: { type: 2, rot: 0, row: 0, col: 5 } });

  // The upright piece fits in the open column, but the held one has no room to enter at the top.
  const full = Array.from({ length: 16 }, () => '#####.#######.');
  expect(hold(well(full, { hold: 1, active: { type: 0, rot: 1, row: 3, col: 3 } }))).toMatchObject({
    isOver: true,
    active: null,
  });
});

test('an action that changes nothing returns the same state', () => {
  const over = { ...fresh, isOver: true, active: null };
  for (const state of [
    move(over, 1),
    rotate(over, 1),
    softDrop(over),
    hold(over),
    hardDrop(over).state,
    advance(over, 5).state,
  ]) {
    expect(state).toBe(over);
  }
  expect(advance(fresh, 0).state).toBe(fresh);
  expect(move(fresh, -6)).toBe(fresh);
  expect(boosterClearBottomRow(fresh)).toBe(fresh);
});

test('clearing the bottom row shifts the falling piece clear of the rows that come down', () => {
  // The four cells come down from row 13 to 14, where the piece lies. One row lower it fits again.
  const cleared = boosterClearBottomRow(well(['.....####', '', '#'], { active: { type: 0, rot: 0, row: 13, col: 5 } }));
  expect(settledCells(cleared)).toBe(4);
  expect(cleared.active?.row).toBe(14);
});

test('the action log stops at 600 entries, and actions still work', () => {
  const actionLog = Array.from({ length: 600 }, () => ({ t: 'hard' as const, tick: 0 }));
  expect(move({ ...fresh, actionLog }, 1)).toMatchObject({ actionLog, actionLogTruncated: true, active: { col: 6 } });
});

test('a stored run is validated', () => {
  const { rng: _rng, ...lost } = fresh;
  // Extra fields are accepted; another version, a missing row or a missing field is not.
  const stored = [
    { ...fresh, __boosters: {} },
    { ...fresh, version: 3 },
    { ...fresh, grid: fresh.grid.slice(1) },
    lost,
    null,
  ];
  expect(stored.map(canResume)).toEqual([true, false, false, false, false]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 4000);
    // Compares the whole state, so a difference in the generator or a counter also fails, even
    // with equal scores.
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
