/*
 * Tests the rules through the engine's exports: generated grids, scoring, refusals, hints, the
 * move log, stored runs and replay. Many cases spread a few overrides over one state dealt with
 * seed 7, so they rely on moves leaving that shared state unchanged.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __countSolutions,
  __fillFromSolution,
  __isValidSolution,
  blanksForPuzzle,
  canResume,
  createInitialState,
  difficultyForPuzzle,
  peersOf,
  placeNumber,
  spendHint,
  type SudokuState,
} from './engine';
import { randomPlayer } from './randomPlayer';

const fresh = createInitialState(0, 7);
const open = fresh.board.flatMap((digit, cell) => (digit === 0 ? [cell] : []));
const [first = 0, second = 0] = open;

const right = (state: SudokuState, cell = first) => placeNumber(state, cell, state.solution[cell] ?? 0);
/**
 * Gives a digit from 1 to 9 that differs from the right one: 4 becomes 5, and 9 wraps round to 1.
 */
const wrong = (state: SudokuState) => placeNumber(state, first, ((state.solution[first] ?? 0) % 9) + 1);

test('grids have one solution and grow emptier', () => {
  expect([0, 1, 2, 3, 11, 12, 30].map(blanksForPuzzle)).toEqual([5, 10, 11, 16, 56, 60, 60]);
  expect([1, 2, 4, 5, 7, 8].map(difficultyForPuzzle)).toEqual(['Easy', 'Medium', 'Medium', 'Hard', 'Hard', 'Expert']);
  let state = fresh;
  for (let puzzle = 0; puzzle < 14; puzzle += 1) {
    expect([__isValidSolution(state.solution), __countSolutions(state.board)]).toEqual([true, 1]);
    // The planned number of blanks is an upper limit; a grid may be dealt with fewer.
    expect(state.toFill).toBeLessThanOrEqual(blanksForPuzzle(puzzle));
    state = __fillFromSolution(state);
  }
  expect(state.puzzleIndex).toBe(14);
  // An empty grid has a vast number of solutions, so this shows that the second argument stops the
  // count at 5.
  expect(
    __countSolutions(
      Array.from({ length: 81 }, () => 0),
      5,
    ),
  ).toBe(5);
});

test('a streak raises the points; a wrong digit ends it', () => {
  // The digit raises the combo before it is scored, so these are paid at combos 1, 3, 6, 10 and
  // 21: 60 times 1, 1.5, 2, 2.5 and 2.5.
  expect([0, 2, 5, 9, 20].map((combo) => right({ ...fresh, combo }).scoreDelta)).toEqual([60, 90, 120, 150, 150]);
  // The penalty is 25 but the score stops at 0, so a score of 10 loses only 10.
  const missed = wrong({ ...fresh, score: 10, combo: 4 });
  expect(missed).toMatchObject({
    accepted: true,
    correct: false,
    scoreDelta: -10,
    state: { score: 0, combo: 0, mistakes: 1, board: fresh.board },
  });
});

test('the fifth wrong digit ends the run', () => {
  const over = wrong({ ...fresh, mistakes: 4 });
  expect(over).toMatchObject({ ended: true, state: { isOver: true } });
  // Neither a right digit nor a hint changes a run that is over.
  expect([right(over.state).state, spendHint(over.state).state]).toEqual([over.state, over.state]);
});

test.each([
  ['a given cell', peersOf(first).find((cell) => fresh.given[cell]) ?? 0, 1],
  ['a cell outside', 81, 1],
  ['no digit', first, 0],
  ['a digit too high', first, 10],
])('%s is refused', (_, cell, digit) => {
  expect(placeNumber(fresh, cell, digit)).toMatchObject({ accepted: false, scoreDelta: 0 });
  // The same object comes back, so a caller can recognise a refusal by identity.
  expect(placeNumber(fresh, cell, digit).state).toBe(fresh);
});

test('every tenth correct digit earns a hint while there is room', () => {
  // The count includes the digit being placed: 9 becomes 10 and earns a hint. 19 becomes 20, but 5
  // hints are already the cap.
  const granted = (correctTotal: number, hints: number) => right({ ...fresh, correctTotal, hints });
  expect(granted(9, 4)).toMatchObject({ hintGranted: true, state: { hints: 5 } });
  expect(granted(19, 5)).toMatchObject({ hintGranted: false, state: { hints: 5 } });
});

test('the last digit of a grid pays its bonus and deals the next', () => {
  // Leaves one of the five blanks open, with a combo of 4 behind it.
  const almost = open.slice(1).reduce((state, cell) => right(state, cell).state, fresh);
  const done = right({ ...almost, score: 4900 });
  // The bonus is 600 + 5 * 15 = 675. The digit itself is the fifth in a row and pays 60 * 1.5 =
  // 90, which takes 4900 to 5665, past the milestone at 5000.
  expect(done).toMatchObject({ completed: true, completionBonus: 675, scoreDelta: 675 + 90, milestone: 5000 });
  // The combo is 6 after five digits because completing a grid adds one more.
  expect(done.state).toMatchObject({ puzzleIndex: 1, puzzlesSolved: 1, combo: 6, toFill: 10, highestMilestone: 5000 });

  // A hint earns the bonus but no digit points, and passes 5000 without recording the milestone.
  const hinted = spendHint({ ...almost, score: 4900 });
  expect(hinted).toMatchObject({
    completed: true,
    index: first,
    state: { score: 5575, highestMilestone: 0, board: done.state.board },
  });
  // A milestone that was already reached is not reported again.
  expect(right({ ...almost, score: 4900, highestMilestone: 5000 }).milestone).toBeNull();
});

test('a hint fills the chosen cell, or the first empty one', () => {
  expect(spendHint(fresh, second)).toMatchObject({
    applied: true,
    index: second,
    state: { hints: 3, score: 0, combo: 0 },
  });
  // No cell, a cell outside the grid and a given cell all fall back to the first empty one.
  for (const cell of [undefined, -1, 81, fresh.given.indexOf(true)]) expect(spendHint(fresh, cell).index).toBe(first);
  expect(spendHint({ ...fresh, hints: 0 })).toMatchObject({ applied: false, index: -1 });
});

test('the move log keeps the newest 600 entries', () => {
  // The log is already full, so one more move pushes out entry 0.
  const moveLog = Array.from({ length: 600 }, (_, i) => ({ t: 'hint' as const, i }));
  const { state } = right({ ...fresh, moveLog });
  expect([state.moveLog.length, state.moveLog[0], state.moveLogTruncated]).toEqual([600, { t: 'hint', i: 1 }, true]);
});

test('a stored run is validated', () => {
  const { seed: _seed, ...unseeded } = fresh;
  const stored = [
    fresh,
    { ...fresh, version: 1 },
    { ...fresh, isOver: true },
    { ...fresh, board: fresh.board.slice(1) },
    unseeded,
    null,
  ];
  expect(stored.map(canResume)).toEqual([true, false, false, false, false, false]);
});

test('a stored run without its generator state goes on with the same grids', () => {
  // `Object.assign` lets in values that the state's type forbids. Each must lead to the same next
  // grid.
  const next = [NaN, null, undefined].map(
    (rngState) => __fillFromSolution(Object.assign({}, fresh, { rngState })).solution,
  );
  expect(next).toEqual([next[0], next[0], next[0]]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 300);
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
