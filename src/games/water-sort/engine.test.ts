/*
 * Checks the rules through the engine's public functions. Most tests write a small board as text,
 * make one pour and compare the outcome, while others use dealt boards or whole random runs. The
 * written boards inherit the remaining fields from one fresh state, so they score as a
 * three-colour board whatever colours their text contains. Expected numbers are spelled out, so a
 * change to scoring, dealing or undo costs shows up here.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __autoSolveBoard,
  __generateBoard,
  canPour,
  canResume,
  coloursForBoard,
  concealDepthForBoard,
  createInitialState,
  emptyTubesForBoard,
  pour,
  restartBoard,
  solveBoard,
  undo,
  type WaterSortState,
} from './engine';
import { randomPlayer } from './randomPlayer';

const fresh = createInitialState(0, 7);

/** A board from text, one word a tube, bottom first; "-" is an empty tube. */
function board(text: string, changes: Partial<WaterSortState> = {}): WaterSortState {
  // Each digit is one layer, so "12" is colour 1 with colour 2 on top.
  const tubes = text.split(' ').map((tube) => (tube === '-' ? [] : Array.from(tube, Number)));
  // Nothing is concealed unless a test asks for it; the changes come last so that they can
  // override any field.
  return { ...fresh, tubes, concealed: tubes.map(() => 0), ...changes };
}

/**
 * The reverse of board(), so that tubes can be compared as short strings.
 */
const text = (state: WaterSortState) => state.tubes.map((tube) => tube.join('') || '-').join(' ');

test('pours go onto their own colour or into an empty tube, as far as there is room', () => {
  const { tubes } = board('1111 12 3332 22 - 3 2221');
  // In order: the same tube, a tube that does not exist, an empty source, a completed tube, a full
  // target although its top colour matches, and a different colour.
  const refused = [
    [1, 1],
    [1, 9],
    [4, 1],
    [0, 4],
    [1, 2],
    [1, 5],
  ] as const;
  expect(refused.map(([from, to]) => canPour(tubes, from, to))).toEqual(refused.map(() => false));
  expect(
    [
      [1, 4],
      [1, 3],
      [2, 3],
    ].map(([from = 0, to = 0]) => canPour(tubes, from, to)),
  ).toEqual([true, true, true]);

  const start = board('1222 32 - 3');
  // Three layers of colour 2 lie on top, but the target has room for two, so one stays behind.
  expect(text(pour(start, 0, 1).state)).toBe('12 3222 - 3');
  expect(pour(start, 0, 3)).toMatchObject({ accepted: false, state: start });
});

test('completed tubes in a row are worth more', () => {
  // The pour raises the combo first, so these count as 1, 3, 6 and 10. The two mixed tubes keep
  // the board unsolved and the solve bonus out of the points.
  const points = [0, 2, 5, 9].map((combo) => pour(board('111 1 23 23 -', { combo }), 1, 0));
  expect(points.map(({ scoreDelta, comboMultiplier }) => [scoreDelta, comboMultiplier])).toEqual([
    [120, 1],
    [180, 1.5],
    [240, 2],
    [300, 2.5],
  ]);
});

test('a solved board pays for unused moves, grants undos and deals the next from the same generator', () => {
  // The pour is the sixth move against a par of nine, so three are saved: 400 + 3 · 60 + 3 · 20 =
  // 640. With 120 for the tube the score goes from 4300 to 5060 and passes 5000. Only one undo
  // fits under the cap of 12.
  const last = board('111 1 2222 3333 -', { movesThisBoard: 5, undos: 11, score: 4300 });
  const solved = pour(last, 1, 0);
  expect(solved).toMatchObject({
    solved: true,
    solveBonus: 640,
    scoreDelta: 760,
    undosGranted: 1,
    milestone: 5000,
    stuck: false,
  });
  expect(solved.state).toMatchObject({
    boardIndex: 1,
    boardSeed: last.rngState,
    boardStartScore: 5060,
    undos: 12,
    undoStack: [],
    movesThisBoard: 0,
    colours: 4,
  });
  // The ninth move saves nothing, which leaves 400 + 180, and at 12 undos there is no room for
  // more.
  expect(pour({ ...last, movesThisBoard: 8, undos: 12 }, 1, 0)).toMatchObject({ solveBonus: 580, undosGranted: 0 });
});

test('an undo takes back its pour and points, but revealed layers stay revealed', () => {
  // Tube 1 shrinks from three layers to two, so it can hide only one and its concealed count falls
  // from 2 to 1.
  const start = board('111 231 3322 -', { concealed: [2, 2, 3, 0], score: 50, combo: 1 });
  const poured = pour(start, 1, 0).state;
  expect(poured).toMatchObject({ score: 170, combo: 2, tubesCompletedTotal: 1, concealed: [2, 1, 3, 0] });
  const back = undo(poured);
  expect(text(back.state)).toBe(text(start));
  // The combo goes to 0 and not back to 1, and the undo itself counts as a move.
  expect(back).toMatchObject({
    applied: true,
    state: { score: 50, combo: 0, undos: 4, movesTotal: 2, tubesCompletedTotal: 0, concealed: [2, 1, 3, 0] },
  });
  expect(undo(back.state)).toEqual({ state: back.state, applied: false });
});

test('a restart deals the same board for one penalty', () => {
  const second = __autoSolveBoard(fresh).state;
  // The penalty of 80 comes off the score at the start of the board, so neither the 2000 nor a
  // second restart changes the result.
  const again = restartBoard(
    restartBoard(pour({ ...second, score: 2000 }, 0, second.tubes.length - 1).state).state,
  ).state;
  expect(again).toMatchObject({
    tubes: second.tubes,
    concealed: second.concealed,
    rngState: second.rngState,
    score: second.boardStartScore - 80,
  });
  // The first board starts at 0, and the penalty does not take the score below that.
  expect(restartBoard(fresh).state.score).toBe(0);
});

test('a board without a pour ends the run only when no undo is left', () => {
  // Pouring the 4 leaves 3, 2, 4 and 1 on top with no empty tube, so nothing matches.
  const stuck = board('123 312 4 2314', { undos: 1 });
  expect(pour(stuck, 3, 2)).toMatchObject({ accepted: true, stuck: true, ended: false });
  const over = pour({ ...stuck, undos: 0 }, 3, 2);
  expect(over).toMatchObject({ stuck: true, ended: true, state: { isOver: true } });
  // Compared by identity: a finished run hands back the very same object.
  expect(
    [pour(over.state, 2, 3).state, undo(over.state).state, restartBoard(over.state).state].every(
      (state) => state === over.state,
    ),
  ).toBe(true);
});

test('boards grow, hide more, lose a spare tube, and can be solved', () => {
  const boards = [0, 1, 2, 3, 4, 5, 8, 9, 20];
  expect(
    boards.map((index) => [coloursForBoard(index), emptyTubesForBoard(index), concealDepthForBoard(index)].join(' ')),
  ).toEqual(['3 2 0', '4 2 0', '4 2 1', '5 2 2', '5 2 3', '6 2 3', '6 2 3', '6 1 3', '6 1 3']);
  // The seed is read as an unsigned 32-bit number, so -5 and 4294967291 are the same deal.
  const deal = __generateBoard(9, -5);
  expect(deal).toEqual(__generateBoard(9, 4294967291));
  expect(deal.concealed).toEqual([3, 3, 3, 3, 3, 3, 0]);
  expect(solveBoard(deal.tubes)).not.toBeNull();
  // Both tubes are full and there is no spare, so the search has no first move.
  expect(
    solveBoard([
      [1, 2, 1, 2],
      [2, 1, 2, 1],
    ]),
  ).toBeNull();
});

test('a stored run is validated', () => {
  const five = { ...fresh, tubes: [[1, 1, 1, 1, 1], ...fresh.tubes.slice(1)] };
  // Only the fresh run may resume. The others are finished, of another version, overfull, short of
  // concealed counts, or missing.
  const stored = [
    fresh,
    { ...fresh, isOver: true },
    { ...fresh, version: 3 },
    five,
    { ...fresh, concealed: [0] },
    null,
  ];
  expect(stored.map(canResume)).toEqual([true, false, false, false, false, false]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 300);
    // The log alone must rebuild the state, so an action that depends on anything outside the
    // state and its arguments would fail here.
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
