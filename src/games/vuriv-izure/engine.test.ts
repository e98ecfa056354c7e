/*
 * Checks the game's rules through the engine's functions: dealt levels, swaps, specials, crates,
 * crowns, hammers, the end of a run, resuming and replaying. Most tests write a few cells as text,
 * which `grid` completes to a full board and `state` turns into a game with a distant goal.
 * `alone` then repeats a move with other random states until the refill adds no line, so that the
 * expected numbers belong to the move itself.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __crate,
  __crown,
  __findLines,
  __firstGroupSpecial,
  __gem,
  __generateLevel,
  __hasValidSwap,
  __stateFrom,
  canResume,
  type Cell,
  createInitialState,
  type GemCell,
  type GemObjective,
  type GemTumbleState,
  repairForResume,
  smashCell,
  trySwap,
} from './engine';
import { randomPlayer } from './randomPlayer';

const SPECIALS = { '-': 'rocket-h', '|': 'rocket-v', '*': 'bomb', o: 'orb' } as const;
/**
 * A goal out of reach for the small boards below, so that no level bonus gets mixed into their
 * scores.
 */
const far: readonly GemObjective[] = [{ type: 'gold', target: 9, collected: 0 }];

/**
 * Builds a board from text, two characters per cell: a colour with "-", "|", "*" or "o" for its special or "g" for
 * gold; "#1" and "#2" for crates; "^ " for a crown. Missing cells above and to the right are filled without forming a
 * line.
 */
function grid(rows: readonly string[]): GemCell[][] {
  return Array.from({ length: 8 }, (_, row) =>
    Array.from({ length: 8 }, (__, col) => {
      // Text lines are counted from the bottom: with two of them, row 6 reads `rows[0]`, and row 0
      // reads index -6, which is undefined. `||` is needed because `slice` past the end of a line
      // gives an empty string, which `??` would keep. Fillers run through 4, 5 and 6 diagonally,
      // so cells side by side always differ; a test that writes these colours itself has to mind
      // the fillers next to them.
      const text = rows[row - 8 + rows.length]?.slice(col * 2, col * 2 + 2) || `${4 + ((col + row) % 3)} `;
      const [first = '', mark = ' '] = text;
      if (first === '#') return __crate(Number(mark));
      if (first === '^') return __crown();
      // A mark without an entry in `SPECIALS`, such as a space or "g", gives undefined and so a
      // gem without a special.
      return __gem(Number(first), SPECIALS[mark as keyof typeof SPECIALS], mark === 'g');
    }),
  );
}

function state(rows: readonly string[], changes: Partial<GemTumbleState> = {}): GemTumbleState {
  return { ...__stateFrom(grid(rows), far), ...changes };
}

const at = (row: number, col: number): Cell => ({ row, col });

// The last column counts the gold cells, crates and crowns on the dealt board, which can exceed
// the goal: level 5 asks for 8 gold and deals 13. Levels 15 and 21 have the same place in their
// chapters and so the same goal, but allow 38 and 45 swaps.
test.each([
  [0, 'gold 6', 26, [10, 0, 0]],
  [1, 'crates 4', 34, [0, 5, 0]],
  [5, 'gold 8, crates 4, crowns 1', 53, [13, 4, 1]],
  [7, 'crates 7', 50, [0, 7, 0]],
  [11, 'gold 11, crates 6, crowns 2', 75, [18, 6, 2]],
  [15, 'crowns 2', 38, [0, 0, 2]],
  [21, 'crowns 2', 45, [0, 0, 2]],
  [38, 'gold 24, crates 13', 75, [39, 13, 0]],
])('level %i asks for %s in %i swaps', (level, goals, moves, placed) => {
  const dealt = __generateLevel(level, 5);
  const cells = dealt.grid.flat();
  expect(dealt.objectives.map(({ type, target }) => `${type} ${target}`).join(', ')).toBe(goals);
  const kinds = [
    cells.filter(({ gold }) => gold),
    cells.filter(({ hp }) => hp),
    cells.filter(({ blocker }) => blocker === 'crown'),
  ];
  expect(kinds.map(({ length }) => length)).toEqual(placed);
  // A dealt board must hold no finished line, which would clear before the first move, and must
  // offer at least one swap that works.
  expect([dealt.movesLeft, __findLines(dealt.grid), __hasValidSwap(dealt.grid)]).toEqual([moves, [], true]);
});

test('a seed gives its board', () => {
  // -5 and 4294967291 are the same number in 32 bits, as 4294967296 - 5 shows, so they deal the
  // same board. Only the stored seed keeps the form it was given in.
  const [first, second, other] = [-5, 4294967291, 6].map((seed) => createInitialState(3, seed));
  expect(first).toEqual({ ...second, seed: -5 });
  expect(first).toMatchObject({ best: 3, hammers: 1, movesLeft: 26 });
  expect(first?.grid).not.toEqual(other?.grid);
});

// The bomb comes from a corner: three 1s down the first column and three along the bottom row
// share the cell at row 7, column 0.
test.each([
  ['none', ['1 1 1 2 ']],
  ['rocket-h', ['1 1 1 1 ']],
  ['rocket-v', ['1 ', '1 ', '1 ', '1 ']],
  ['orb', ['1 1 1 1 1 ']],
  ['bomb', ['1 2 3 ', '1 3 2 ', '1 1 1 ']],
  ['none', ['1o1 1 2 ']],
])('lines leave %s behind', (special, rows) => {
  expect(__firstGroupSpecial(grid(rows))).toBe(special);
});

/** Plays the move with refills that form no line, so that no cascade hides its own effect. */
function alone(
  rows: readonly string[],
  move: (state: GemTumbleState) => ReturnType<typeof trySwap>,
  changes: Partial<GemTumbleState> = {},
) {
  // The refill depends on `rngState`, so other values give other gems. Counting up from 1 makes
  // each run of the test settle on the same value, and after 499 failures it throws instead of
  // returning an outcome with a cascade in it.
  for (let rngState = 1; rngState < 500; rngState += 1) {
    const outcome = move(state(rows, { ...changes, rngState }));
    if (outcome.cascades <= 1) return outcome;
  }
  throw new Error('Every refill formed a line.');
}

/**
 * Seven rows of crates leave only the bottom row for gems, so the text of that row alone decides
 * what an orb can find.
 */
const wall = (crate: string) => Array.from({ length: 7 }, () => crate.repeat(8));
const swap = (from: Cell, to: Cell) => (given: GemTumbleState) => trySwap(given, from, to);

test('a line of four with gold leaves a rocket, and a line formed by the refill scores 1.5 times', () => {
  const objectives: GemObjective[] = [{ type: 'gold', target: 6, collected: 0 }];
  // The swap brings the 2 down from row 6 and completes four 2s in the bottom row, the gold one
  // among them. The `rngState` is fixed because this test wants a refill that forms a second line,
  // which `alone` would pass over.
  const start = state(['3 3 2 3 ', '2 2 1 2g'], { objectives, movesLeft: 26, rngState: 30 });
  const outcome = trySwap(start, at(6, 2), at(7, 2));
  // The second part of the score is the line from the refill: three gems at 30 points make 90, and
  // 1.5 times that is 135.
  expect(outcome).toMatchObject({
    scoreDelta: 190 + 135,
    cascades: 2,
    cleared: 6,
    specialsCreated: 1,
    goldCollected: 1,
  });
  expect(outcome.state).toMatchObject({ movesLeft: 25, combo: 2, objectives: [{ collected: 1 }] });
  expect(outcome.state.grid[7]?.[2]).toEqual(__gem(2, 'rocket-h'));

  // The same move with 5 of 6 gold collected beforehand, so its one gold clears the level. The
  // move still scores 325, which is 190 + 135, and the bonus comes on top. The 34 swaps are those
  // of level 1 in the table of dealt levels.
  const last = trySwap(
    { ...start, movesLeft: 15, objectives: [{ type: 'gold', target: 6, collected: 5 }] },
    at(6, 2),
    at(7, 2),
  );
  expect(last).toMatchObject({
    levelCleared: true,
    levelBonus: 970,
    scoreDelta: 325 + 970,
    hammersGranted: 1,
    state: { level: 1, hammers: 2, movesLeft: 34 },
  });
});

// The last two columns are the cells cleared and the points beyond 30 for each of them. Two
// rockets clear 8 + 8 - 1 = 15 cells. The rocket and bomb clear 24 + 24 - 9 = 39, which needs
// three full columns and so a centre at the first cell, column 1. The two bombs reach two cells
// each way, but column 0 cuts the square to 5 rows by 3 columns, or 15. The orb beside a plain 2
// takes itself, two 2s and three 4s.
test.each([
  ['a rocket in a line takes its row', ['1-1 2 1 ', '3 3 1 3 '], at(7, 2), at(6, 2), 7, 60],
  ['two rockets take a cross', ['1-2|'], at(7, 0), at(7, 1), 15, 0],
  ['a rocket and a bomb take three rows and columns', ['1-2*', '3 2 ', '2 3 '], at(5, 1), at(5, 0), 39, 0],
  ['two bombs take a square around the first cell', ['1*2*', '3 2 ', '2 3 '], at(5, 0), at(5, 1), 15, 0],
  ['two orbs take all', ['1o2o'], at(7, 0), at(7, 1), 64, 0],
  [
    'an orb takes the colour of its partner and the commonest one',
    [...wall('#2'), '1o2 4 2 4 4 5 5 '],
    at(7, 0),
    at(7, 1),
    6,
    0,
  ],
  [
    'an orb makes rockets of the colour of a rocket',
    [...wall('#1'), '1o2|4 2 4 4 5 5 '],
    at(7, 0),
    at(7, 1),
    6,
    18 * 50,
  ],
])('%s', (_, rows, from, to, cleared, extra) => {
  const { state: next, ...outcome } = alone(rows, swap(from, to));
  expect(outcome).toMatchObject({ accepted: true, cleared, scoreDelta: cleared * 30 + extra });
  expect(next).toMatchObject({ movesLeft: 19, movesTotal: 1 });
});

test('crates take one hit a step, and crowns fall past them to leave at the bottom', () => {
  const rows = ['^ 3 3 1 ', '#21 1 2 ', '#13 2 1 '];
  // The swap lines up three 1s in row 6 right beside the hard crate, which drops from 2 hits to 1.
  // The crate below touches none of them and keeps its hit.
  const line = alone(rows, swap(at(6, 3), at(7, 3)));
  expect(line).toMatchObject({ cleared: 3, cratesSmashed: 0 });
  // The hammer breaks the bottom crate, and the crown from row 5 passes the hard crate in row 6 to
  // leave from row 7. The hard crate neither falls nor takes a hit.
  const freed = alone(rows, (given) => smashCell(given, at(7, 0)));
  expect(freed).toMatchObject({ scoreDelta: 250, cratesSmashed: 1, crownsCollected: 1, crownCells: [at(7, 0)] });
  expect([line, freed].map((outcome) => outcome.state.grid[6]?.[0])).toEqual([__crate(1), __crate(2)]);
  // The crate lies inside the blast and next to several cleared cells, yet loses a single hit.
  const blast = alone(['1*2*', '3 #2'], swap(at(6, 0), at(6, 1)));
  expect(blast.state.grid[7]?.[1]).toEqual(__crate(1));
});

// The last two cases use a swap that would complete three 1s in row 7, so only the changed state
// can be the reason for the refusal.
test.each([
  ['cells apart', at(7, 0), at(7, 2), {}],
  ['a cell outside', at(7, 0), at(8, 0), {}],
  ['a crate', at(7, 3), at(7, 4), {}],
  ['a crown', at(7, 5), at(7, 4), {}],
  ['gems that form nothing', at(7, 0), at(7, 1), {}],
  ['no swaps left', at(6, 2), at(7, 2), { movesLeft: 0 }],
  ['a run that ended', at(6, 2), at(7, 2), { isOver: true }],
])('a swap is refused: %s', (_, from, to, changes) => {
  const given = state(['3 3 1 3 ', '1 1 2 #15 ^ '], changes);
  const outcome = trySwap(given, from, to);
  expect(outcome).toMatchObject({ accepted: false, scoreDelta: 0, milestone: null });
  // `toBe` asks for the very same object: a refused swap returns the state it was given, not an
  // equal copy.
  expect(outcome.state).toBe(given);
});

test('a hammer costs no swap; a hard crate takes two', () => {
  const given = state(['^ ', '#2'], { hammers: 2 });
  const first = smashCell(given, at(7, 0));
  expect(first).toMatchObject({
    accepted: true,
    scoreDelta: 0,
    cratesSmashed: 0,
    state: { hammers: 1, movesLeft: 20 },
  });
  expect(smashCell(first.state, at(7, 0))).toMatchObject({ cratesSmashed: 1, state: { hammers: 0 } });
  // Refused in turn: a crown as target, a column outside the board, and a blow with no hammers
  // left.
  const refused = [
    smashCell(given, at(6, 0)),
    smashCell(given, at(7, 8)),
    smashCell({ ...given, hammers: 0 }, at(7, 0)),
  ];
  expect(refused.map(({ accepted }) => accepted)).toEqual([false, false, false]);
});

test('the last swap ends the run unless it clears the level, and one milestone is reported', () => {
  const rows = ['3 3 1 3 ', '1 1 2 4 '];
  const move = swap(at(6, 2), at(7, 2));
  expect(alone(rows, move, { movesLeft: 1 })).toMatchObject({
    ended: true,
    levelCleared: false,
    state: { isOver: true },
  });
  // The goal is already met, so the last swap clears the level instead of ending the run. The
  // stock of 3 hammers stays at 3 although one is granted.
  const objectives: GemObjective[] = [{ type: 'gold', target: 1, collected: 1 }];
  expect(alone(rows, move, { movesLeft: 1, hammers: 3, objectives })).toMatchObject({
    ended: false,
    levelBonus: 520,
    hammersGranted: 1,
    state: { hammers: 3 },
  });
  // Three gems add 90 points to 4950 and give 5040. The outcome reports the limit that was passed,
  // 5000, while the state keeps the score reached.
  expect(alone(rows, move, { score: 4950 })).toMatchObject({ milestone: 5000, state: { highestMilestone: 5040 } });
});

test('a stored run is validated and made playable', () => {
  const fresh = createInitialState(0, 7);
  // Each change alone makes the run unfit to resume: another version, a finished run, a missing
  // row, no goals, and a move count that isn't a number. With the null run that makes the six
  // refusals expected below.
  const changes = [
    { version: 1 },
    { isOver: true },
    { grid: fresh.grid.slice(1) },
    { objectives: [] },
    { movesLeft: null },
  ];
  expect([fresh, null, ...changes.map((change) => ({ ...fresh, ...change }))].map(canResume)).toEqual([
    true,
    ...Array.from({ length: 6 }, () => false),
  ]);
  // A run that needs no repair comes back as the same object; one without moves left is closed
  // instead of getting new ones.
  expect(repairForResume(fresh)).toBe(fresh);
  expect(repairForResume({ ...fresh, movesLeft: 0 })).toEqual({ ...fresh, movesLeft: 0, isOver: true });

  // Rows read 1 2 3 4 and 3 4 1 2 in turn, so equal gems are too far apart for a single swap to
  // line up three.
  const stuck = __stateFrom(
    fresh.grid.map((row, r) => row.map((_, c) => __gem(1 + ((2 * r + c) % 4)))),
    far,
  );
  expect(__hasValidSwap(stuck.grid)).toBe(false);
  // The repair has to open up a swap without leaving a finished line behind, and the run goes on.
  const repaired = repairForResume(stuck);
  expect([__hasValidSwap(repaired.grid), __findLines(repaired.grid), repaired.isOver]).toEqual([true, [], false]);
  // With crates alone there is no gem to swap, so the run is over, unless a hammer is left to
  // break one.
  const crates = __stateFrom(
    fresh.grid.map((row) => row.map(() => __crate())),
    far,
    { hammers: 0 },
  );
  expect([crates, { ...crates, hammers: 1 }].map((given) => repairForResume(given).isOver)).toEqual([true, false]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 5; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 100);
    // `toEqual` compares the whole state and not just the score, so a rule that depended on
    // anything outside the log would fail here.
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
