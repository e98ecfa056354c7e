/*
 * Pins the marble rules to exact values, then checks that a log rebuilds the state it came from.
 * Many cases lay out a small board with `chain`, aim at a place on its track with `at` and read
 * the outcome with `places`. The others start from `fresh`, the opening that seed 1 deals, and
 * change a few of its fields. Fixed seeds make the deals repeatable, so expected colours, scores
 * and places can be written as literals.
 */
import { atan2 } from '@/games/seeded/maths';
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  advance,
  boosterBlast,
  boosterColorSwap,
  boosterSlow,
  canResume,
  colorsForLevel,
  createInitialState,
  fire,
  type MarbleState,
  multForCombo,
  PATH_LENGTH,
  pointAt,
  quotaForLevel,
  swap,
} from './engine';
import { randomPlayer } from './randomPlayer';

const fresh = createInitialState(0, 1);

/** Builds a chain of touching marbles, head first. A space leaves a gap of one marble. */
function chain(colors: string, headAt: number, changes: Partial<MarbleState> = {}): MarbleState {
  const marbles = Array.from(colors, (color, i) => ({
    id: i + 1,
    color: Number(color),
    s: headAt - i * 0.08,
    kind: 'normal' as const,
  }));
  // Spaces are dropped only after ids and places are given out, so the marbles behind a gap keep
  // their distance. `nextId` starts at 100 to keep new marbles clear of the ids used here.
  return { ...fresh, chain: marbles.filter((_, i) => colors[i] !== ' '), nextId: 100, ...changes };
}

/**
 * Places are sums and differences of decimal steps, so they are rounded to hide floating-point
 * residue.
 */
const places = (state: MarbleState) => state.chain.map(({ color, s }) => [color, Number(s.toFixed(9))]);
const at = (s: number) => [pointAt(s).u, pointAt(s).v] as const;

test.each([
  [1, '1203233120011332', 2, 3, 3894534483],
  [0, '3011010332231120', 3, 0, 1144756659],
])('seed %i deals its opening', (seed, colors, current, next, rng) => {
  const state = createInitialState(0, seed);
  expect(state.chain.map(({ color }) => color).join('')).toBe(colors);
  expect(state).toMatchObject({ current, next, rng, nextId: 17, fedCount: 16 });
  // Sixteen marbles 0.08 apart put the head at 15 × 0.08 = 1.2 and the tail at 0.
  expect([state.chain[0], state.chain[15]]).toMatchObject([
    { id: 1, s: 1.2 },
    { id: 16, s: 0 },
  ]);
});

test('the track, colours, quotas and combos have their expected values', () => {
  expect(PATH_LENGTH).toBeCloseTo(4.8538, 4);
  // Places before the start and beyond the end of the track give its two end points.
  expect([pointAt(-1), pointAt(9)]).toMatchObject([
    { u: 0.5, v: expect.closeTo(0.04) },
    { u: expect.closeTo(0.4), v: expect.closeTo(0.5) },
  ]);
  expect([-1, 2, 3, 6, 100].map(colorsForLevel)).toEqual([4, 4, 5, 6, 6]);
  expect([-1, 0, 5].map(quotaForLevel)).toEqual([25, 25, 65]);
  expect([0, 1, 3, 5, 9].map(multForCombo)).toEqual([1, 1.5, 3, 5, 5]);
});

test('a shot pops a run, and the gap it leaves closes into the next pop', () => {
  // The shot joins the two 1s and the three pop. The 0s in front end at 2.68 and those behind at
  // 2.366, which is 0.314 apart. Contact needs at most 0.104, so the four 0s do not pop yet.
  const shot = fire(chain('0011002', 3, { current: 1, rng: 1 }), ...at(2.85));
  expect(shot).toMatchObject({ hit: true, cleared: 3, scoreAdded: 450, combo: 1, insertedColor: 1 });
  expect(places(shot.state)).toEqual([
    [0, 2.76],
    [0, 2.68],
    [0, 2.366],
    [0, 2.28],
    [2, 2.2],
  ]);

  // After 30 ticks the gap is still open; within the next 15 it closes, and the four 0s pop as the
  // second step of the same combo. Three and four marbles make the 7 in `marblesCleared`.
  const waiting = advance(shot.state, 30);
  expect(waiting).toMatchObject({ chainCleared: 0, chainCombo: 0 });
  expect(advance(waiting.state, 15)).toMatchObject({
    chainCleared: 4,
    chainCombo: 2,
    scoreDelta: 920,
    state: { marblesCleared: 7, maxCombo: 2 },
  });
});

test('a marble lands beside the one it hits, inside the chain', () => {
  const colorsAfter = (state: MarbleState, s: number) =>
    fire(state, ...at(s))
      .state.chain.map(({ color }) => color)
      .join('');
  const line = chain('0123', 3, { current: 3 });
  // Marble 1 stands at 2.92, so an aim at 2.93 lands ahead of it and one at 2.91 behind it. An aim
  // beyond the head still lands behind the head, whereas a lone marble aimed at its centre gets
  // the new one in front.
  expect([3.03, 2.93, 2.91, 2.74].map((s) => colorsAfter(line, s))).toEqual(['03123', '03123', '01323', '01233']);
  expect(colorsAfter(chain('0', 3, { current: 3 }), 3)).toBe('30');
});

test('the seventh shot in a row at one place does not count', () => {
  let state = chain('0123', 3, { current: 0, next: 0 });
  for (let shots = 0; shots < 6; shots += 1) state = fire(state, 0.5, 0.5001).state;
  expect(fire(state, 0.5, 0.5001)).toMatchObject({ hit: false, camped: true, landing: null });
  const [u, v] = at(3);
  // Moving the anchor to the head's direction makes the seventh shot one that would reach a
  // marble. It is still refused, but it reports a landing and uses up the loaded marble.
  const streak = { ...state, campAnchorAngle: atan2(v - 0.5, u - 0.5) };
  expect(fire(streak, u, v)).toMatchObject({
    hit: false,
    camped: true,
    landing: { u, v },
    cleared: 0,
    state: { current: streak.next, campStreak: 7 },
  });
  // An anchor 0.23 radians away counts as another place, so the shot hits and the streak restarts
  // at 1.
  expect(fire({ ...streak, campAnchorAngle: streak.campAnchorAngle + 0.23 }, u, v)).toMatchObject({
    hit: true,
    camped: false,
    state: { campStreak: 1 },
  });
});

test('emptying the chain deals a new one, and a milestone passed by a shot is reported by the next tick', () => {
  // The shot marble counts too: two in the chain and one fired make 3 cleared. The score adds 450
  // for the run, 5000 for the emptied chain and 1200 for the level.
  const shot = fire(chain('11', 3, { current: 1, level: 2, marblesCleared: 98, levelClearedBase: 58 }), ...at(2.96));
  expect(shot).toMatchObject({
    fullClear: true,
    cleared: 3,
    scoreAdded: 450 + 5000 + 1200,
    leveledUp: true,
    levelBonus: 1200,
    level: 3,
  });
  expect(shot.state.chain).toHaveLength(16);
  // Level 3 has five colours, yet the new chain uses only the first four, because it is dealt
  // before the level rises.
  expect(Math.max(...shot.state.chain.map(({ color }) => color))).toBeLessThan(4);
  expect(advance(shot.state, 1).milestone).toBe(5000);
  // A score of 16000 passes both 5000 and 15000 at once; only the higher one is reported.
  expect(advance({ ...fresh, score: 16000 }, 1)).toMatchObject({
    milestone: 15000,
    state: { highestMilestone: 15000 },
  });
});

test('a blast removes a run of any length, and runs that then meet pop', () => {
  const pairs = chain('001100', 3);
  // Blasting the two 1s gives 200 points, the four 0s that then meet give 690, and emptying the
  // chain gives 5000.
  expect(boosterBlast(pairs, ...at(2.84))).toMatchObject({ cleared: 6, scoreAdded: 200 + 690 + 5000, fullClear: true });
  // The three cases blast a middle marble, the tail and the head. The first two pull the marbles
  // in front back by 0.08; without the head, the others stay where they are.
  expect(places(boosterBlast(chain('0123', 3), ...at(2.84)).state)).toEqual([
    [0, 2.92],
    [1, 2.84],
    [3, 2.76],
  ]);
  expect(places(boosterBlast(chain('0123', 3), ...at(2.76)).state)).toEqual([
    [0, 2.92],
    [1, 2.84],
    [2, 2.76],
  ]);
  expect(places(boosterBlast(chain('0123', 3), ...at(3)).state)).toEqual([
    [1, 2.92],
    [2, 2.84],
    [3, 2.76],
  ]);
  expect(boosterBlast(pairs, 0.5, 0.5)).toMatchObject({ cleared: 0, landing: null, scoreAdded: 0 });
});

// The tick is counted before the speed is taken: 17999 becomes 18000, which doubles 0.0008. The
// time factor stops at 3 and the level factor at 1.6, giving 0.00384. `slowTicks` is also lowered
// first, so a value of 1 no longer slows the chain.
test.each([
  [{}, 0.0008],
  [{ tickCount: 17999 }, 0.0016],
  [{ tickCount: 89999 }, 0.0024],
  [{ tickCount: 89999, level: 30 }, 0.00384],
  [{ slowTicks: 2 }, 0.0004],
  [{ slowTicks: 1 }, 0.0008],
])('with %j the head moves by %f', (changes, way) => {
  const state = chain('0123', 3, changes);
  expect((advance(state, 1).state.chain[0]?.s ?? 0) - 3).toBeCloseTo(way, 7);
});

test('several levels can be gained at once, and reaching the pit ends the game', () => {
  expect(advance({ ...fresh, marblesCleared: 58 }, 1)).toMatchObject({
    leveledUp: true,
    level: 2,
    levelBonus: 1500,
    scoreDelta: 1500,
  });
  expect(advance({ ...fresh, marblesCleared: 24 }, 1)).toMatchObject({ leveledUp: false, level: 0, levelBonus: 0 });

  // The head is 0.0001 short of the pit and moves 0.0008, so the first of the eight ticks ends the
  // game and the rest are not run.
  const pit = advance(chain('0123', PATH_LENGTH - 0.0001), 8);
  expect(pit).toMatchObject({ reachedPit: true, state: { isOver: true, tickCount: 1 } });
  const over = pit.state;
  // When nothing can happen, each call must hand back the very same object, not an equal copy.
  const answers = [
    advance(over, 1).state,
    advance(fresh, 0).state,
    fire(over, 0, 0).state,
    swap(over),
    boosterBlast(over, 0, 0).state,
    boosterSlow(over),
    boosterColorSwap(over),
  ];
  expect(answers.map((state) => state === over || state === fresh)).not.toContain(false);
});

test('swaps and boosters', () => {
  expect(swap(fresh)).toMatchObject({ current: 3, next: 2, rng: fresh.rng, actionLog: [{ t: 'swap', tick: 0 }] });
  expect(boosterSlow({ ...fresh, slowTicks: 250 }).slowTicks).toBe(600);
  for (let rng = 0; rng < 50; rng += 1) {
    expect(boosterColorSwap({ ...fresh, rng }).current).not.toBe(2);
    // With only the loaded colour in the chain, the choice falls back to the level's other
    // colours.
    expect([0, 1, 3]).toContain(boosterColorSwap(chain('22', 1, { rng, current: 2 })).current);
  }
  // Once the log holds 400 entries, a swap still takes effect but is flagged instead of being
  // logged.
  const actionLog = Array.from({ length: 400 }, () => ({ t: 'swap' as const, tick: 0 }));
  expect(swap({ ...fresh, actionLog })).toMatchObject({ actionLog, actionLogTruncated: true, current: 3 });
});

test('a stored run is validated', () => {
  // A stored run without `next` can still be resumed, but one without `rng` cannot.
  const { next: _next, ...enough } = fresh;
  const { rng: _rng, ...lost } = fresh;
  expect([enough, lost, { ...fresh, version: 6 }, { ...fresh, chain: {} }, 'text', null].map(canResume)).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
  ]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 4000);
    // Comparing whole states also covers the random state, the ids and the counters, not just the
    // score.
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
