/*
 * Checks the rules through the engine's exports, on states that are built by hand instead of
 * played up to. `near` puts the runner a given distance before the first junction with nothing
 * around, `open` is such a state 40 units out, and `laidAt` lets one tick generate a path at a
 * chosen distance. The tests then apply an action or a few ticks and compare the result, often to
 * the last digit. States are shared between tests, which works because actions and `advance` clone
 * before they write.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __test,
  advance,
  canResume,
  commitWindowAt,
  createInitialState,
  jump,
  leanWindowAt,
  rowPassable,
  slide,
  swipe,
  type TempleCoin,
  type TempleDashState,
  type TempleObstacle,
  turnWindowAt,
} from './engine';
import { randomPlayer } from './randomPlayer';

const fresh = createInitialState(0, 1);
const [first, ...others] = fresh.corridors;

/** A run that is `before` units ahead of the first junction, which turns right. Nothing else is near. */
function near(before: number, changes: Partial<TempleDashState> = {}): TempleDashState {
  if (!first) throw new Error('no corridor');
  // Position and distance are set together because `step` keeps them equal; `changes` is spread
  // last and can override both.
  const s = first.endS - before;
  return {
    ...fresh,
    corridors: [{ ...first, turnDir: 1 }, ...others],
    s,
    distance: s,
    obstacles: [],
    coins: [],
    powerups: [],
    ...changes,
  };
}

/**
 * Lies just ahead of where `open` stands, so a single tick carries the runner past it and triggers
 * the contact.
 */
const wall: TempleObstacle = { id: 1, kind: 'wall', corridorId: 1, lane: 1, s: 20.01, resolved: false };
const coin: TempleCoin = { id: 2, corridorId: 1, lane: 1, s: 20.01, y: 1, collected: false };
const open = near(40);

test('the turn windows grow with the speed', () => {
  const windows = (distance: number, mult: number) => [
    turnWindowAt(distance, mult),
    commitWindowAt(distance, mult),
    leanWindowAt(distance, mult),
    __test.entryPadAt(distance, mult),
  ];
  expect(windows(0, 1)).toEqual([21, 8.25, 3.75, 9]);
  // `toEqual` compares floats exactly, so even reordering a multiplication in the pace rules can
  // change the last digit and fail here.
  expect(windows(900, 1.25)).toEqual([58.5, 24.750000000000004, 11.25, 18]);
  // The plan multiplier climbs in a straight line: 27000 is halfway from 26400 to 27600 and gives
  // half of the 0.25 increase.
  expect([26399, 26400, 27000, 27600].map(__test.planMult)).toEqual([1, 1, 1.125, 1.25]);
});

/** A run whose corridors are generated afresh from this distance. */
function laidAt(distance: number, rng: number): TempleDashState {
  // The huge `nextLevelAt` keeps a level-up out of the tick, and `rng` selects which path is
  // drawn.
  const start = near(50, { rng, s: distance, distance, nextLevelAt: 1e9, nextId: 1 });
  // Only the current corridor is kept, ending 50 units ahead, so `ensurePath` has to lay the rest
  // within this one tick.
  return advance(
    { ...start, corridors: start.corridors.slice(0, 1).map((corridor) => ({ ...corridor, endS: distance + 50 })) },
    1,
  ).state;
}

test('the path is generated ahead and is always passable', () => {
  const rows = (distance: number) => {
    const kinds = new Set<string>();
    for (let seed = 0; seed < 150; seed += 1) {
      const { s, corridors, obstacles, powerups } = laidAt(distance, seed);
      expect(corridors.at(-1)?.endS).toBeGreaterThanOrEqual(s + 120);
      for (const { corridorId, s: place } of obstacles) {
        // Obstacles at the same position form one row, which is judged as a whole: two walls pass
        // because a lane stays open.
        const row = obstacles.filter((other) => other.s === place);
        const { startS = 0, endS = 0 } = corridors.find(({ id }) => id === corridorId) ?? {};
        expect(rowPassable(row)).toBe(true);
        expect(place).toBeGreaterThanOrEqual(startS + __test.entryPadAt(startS, 1));
        expect(place).toBeLessThan(endS - turnWindowAt(startS));
        // From distance 0 only rows before 110 are counted, so the first list describes the
        // opening stretch; from 500 each row counts.
        if (distance > 110 || place < 110) kinds.add(row.map(({ kind }) => kind).join(' '));
      }
      for (const { lane, s: place } of powerups) {
        // Generating again with the same seed gives the same coins, so this looks for one within
        // 1.5 units of the power-up in its lane.
        expect(
          laidAt(distance, seed).coins.some((other) => other.lane === lane && Math.abs(other.s - place) < 1.5),
        ).toBe(false);
      }
    }
    return [...kinds].toSorted();
  };
  expect(rows(0)).toEqual(['beam', 'root', 'wall']);
  expect(rows(500)).toEqual([
    'beam',
    'beam beam',
    'beam beam beam',
    'root',
    'root root',
    'root root root',
    'wall',
    'wall root',
    'wall wall',
  ]);
});

test('a seed always gives the same path', () => {
  // One more, one fewer or a reordered random draw changes these numbers, and old logs would then
  // replay to a different path.
  expect(fresh).toMatchObject({ rng: 3065802677, nextId: 8, nextCorridorId: 3 });
  expect(laidAt(700, 7)).toMatchObject({
    rng: 2110193567,
    nextId: 17,
    corridors: [{ turnDir: -1 }, { length: 84.419195500575 }],
  });
  // Seeds are stored as unsigned 32-bit numbers, so -1 wraps to 4294967295, while 0 stays a valid
  // seed.
  expect([createInitialState(0, -1).seed, createInitialState(0, 0).seed]).toEqual([4294967295, 0]);
});

// The distances sit around the windows, which at distance 0 are 21 for the turn and 8.25 for the
// commit: 30 is outside both, 20 is inside the first, 8 is inside both.
test.each([
  ['far away: a lane only', 30, {}, 1, { lane: 2, turnArmed: 0 }],
  ['toward the corner: lane and turn', 20, {}, 1, { lane: 2, turnArmed: 1 }],
  ['away from it: the turn stays', 20, { turnArmed: 1 as const }, -1, { lane: 0, turnArmed: 1 }],
  ['from the outer lane: the turn only', 20, { lane: 2 }, 1, { lane: 2, turnArmed: 1 }],
  ['at the corner: the turn only', 8, {}, 1, { lane: 1, turnArmed: 1 }],
  ['at the corner, the wrong way', 8, { turnArmed: 1 as const }, -1, { lane: 1, turnArmed: -1 }],
] as const)('a swipe %s', (_, before, changes, dir, after) => {
  const state = near(before, changes);
  const swiped = swipe(state, dir);
  expect(swiped).toMatchObject({ ...after, actionLog: [{ t: 'swipe', tick: 0, dir }] });
});

test('a swipe that does nothing returns the same state', () => {
  const edge = near(30, { lane: 2 });
  const armed = near(8, { turnArmed: 1 });
  const full = near(30, { laneQueue: [-1, 1] });
  // `includes` compares objects by identity, so an equal copy would fail. The three swipes meet
  // the outer lane, a turn that is already armed and a full queue.
  expect([swipe(edge, 1), swipe(armed, 1), swipe(full, 1)].map((state) => [edge, armed, full].includes(state))).toEqual(
    [true, true, true],
  );
  const second = swipe(swipe(near(50), 1), -1);
  expect(second).toMatchObject({ lane: 2, laneQueue: [-1] });
  // The second swipe waits in the queue while the first lane change runs, and starts on tick 15.
  expect([14, 15].map((ticks) => advance(second, ticks).state.lane)).toEqual([2, 1]);
});

test('the correct turn continues in the middle lane; any other falls', () => {
  // The leftover lane, shift and queue must all be wiped at the corner. The lead becomes 13 + 1.2
  // for the turn + 0.02 for the tick, which floats store as 14.219999999999999.
  const taken = advance(near(0.01, { turnArmed: 1, lane: 2, laneShift: 3, laneQueue: [-1] }), 1);
  expect(taken).toMatchObject({
    turnCleared: true,
    crashed: false,
    state: {
      corridorIndex: 1,
      lane: 1,
      laneShift: 0,
      laneQueue: [],
      turnArmed: 0,
      turnsCleared: 1,
      chaserDist: 14.219999999999999,
    },
  });
  expect(taken.state.rawScore).toBeGreaterThan(60);
  // Five ticks are requested but one is counted, because the run ends at the junction, before
  // distance points are added.
  for (const turnArmed of [0, -1] as const) {
    expect(advance(near(0.01, { turnArmed }), 5)).toMatchObject({
      crashed: true,
      state: { endReason: 'fell', tickCount: 1, rawScore: 0 },
    });
  }
});

test('each obstacle is cleared only by the right move', () => {
  const meets = (state: TempleDashState, kind: TempleObstacle['kind']) =>
    advance({ ...state, obstacles: [{ ...wall, kind }] }, 1).stumbledNow;
  // At 3.6 the feet are above the root's 1.4 but still within the beam, up to 4.2, and the wall,
  // up to 4.6.
  const high = { ...open, onGround: false, jumpY: 3.6 };
  expect(
    [open, slide(open), high].map((state) => [meets(state, 'root'), meets(state, 'beam'), meets(state, 'wall')]),
  ).toEqual([
    [true, true, true],
    [true, false, true],
    [false, true, true],
  ]);
  // Wall and coin share a position. Obstacles are resolved first and end the tick, so the coin is
  // not collected.
  const caught = advance({ ...open, obstacles: [wall], coins: [coin] }, 3);
  expect(caught).toMatchObject({
    crashed: true,
    coinsNow: 0,
    state: { endReason: 'caught', chaserDist: 0, tickCount: 1 },
  });
  expect(advance(caught.state, 1).state).toBe(caught.state);
  expect(advance({ ...open, shield: 2, obstacles: [wall] }, 1)).toMatchObject({
    stumbledNow: true,
    crashed: false,
    state: { shield: 1 },
  });
  // The boost is checked before the shield, so no shield charge is spent.
  expect(advance({ ...open, shield: 2, boost: 9, obstacles: [wall] }, 1)).toMatchObject({
    stumbledNow: true,
    state: { shield: 2 },
  });
});

test('jumps', () => {
  const up = jump(slide(open));
  expect(up).toMatchObject({ slide: 0, onGround: false });
  expect([jump(up), slide(up).slide]).toEqual([up, 86]);
  // The feet are above a root's top of 1.4 from tick 13 to tick 106, and the jump lands on tick
  // 120.
  const heights = [12, 13, 60, 106, 107, 119, 120].map((ticks) => advance(up, ticks).state.jumpY);
  expect(heights.map((height) => height > 1.4)).toEqual([false, true, true, true, false, false, false]);
  expect([heights[2], heights[6]]).toEqual([3.6875, 0]);
  expect(heights[5]).toBeGreaterThan(0);
});

test('coins and powers', () => {
  const takes = (changes: Partial<TempleDashState>, other: Partial<TempleCoin>) =>
    advance({ ...open, ...changes, coins: [{ ...coin, ...other }] }, 1).coinsNow;
  const air = (jumpY: number) => ({ onGround: false, jumpY });
  // On foot, a coin at 2.5 is 1.8 from the body's reference height of 0.7, beyond the 1.6 reach.
  // Jumping to 0.3 brings it to about 1.5, while 3.5 overshoots to about 1.7. A coin at 1.2 counts
  // as low and is taken anyway.
  expect([
    takes({}, {}),
    takes({}, { lane: 0 }),
    takes({}, { y: 2.5 }),
    takes(air(0.3), { y: 2.5 }),
    takes(air(3.5), { y: 2.5 }),
    takes(air(3.5), { y: 1.2 }),
  ]).toEqual([1, 0, 0, 1, 0, 1]);
  // Timers count down before contacts, so a magnet with one tick left is already off. Its reach is
  // one lane, not two.
  expect([
    takes({ magnet: 2 }, { lane: 0, y: 9 }),
    takes({ magnet: 1 }, { lane: 0 }),
    takes({ magnet: 2, lane: 0, laneFrom: 0 }, { lane: 2 }),
  ]).toEqual([1, 0, 0]);

  const power = (kind: 'boost' | 'magnet' | 'shield') =>
    advance(
      { ...open, shield: 2, boost: 5, powerups: [{ id: 3, kind, corridorId: 1, lane: 1, s: 20.01, taken: false }] },
      1,
    );
  // The timers show their full values because the countdown ran before the pickup; the shield
  // stays at its cap of 2.
  expect([power('boost'), power('magnet'), power('shield')]).toMatchObject([
    { powerNow: 'boost', state: { boost: 360 } },
    { powerNow: 'magnet', state: { magnet: 600 } },
    { powerNow: 'shield', state: { shield: 2 } },
  ]);
  const boosted = advance({ ...open, boost: 5 }, 1).state;
  expect(boosted.rawScore).toBeCloseTo((boosted.s - open.s) * 10);
});

test('levels and milestones', () => {
  // The 300 points missing to 12000 come from the level bonus of 420, so the milestone has to be
  // settled after level-ups.
  const far = advance({ ...open, nextLevelAt: 1, rawScore: 11700 }, 1);
  expect(far).toMatchObject({
    leveledUp: true,
    levelBonus: 420,
    level: 1,
    milestone: 12000,
    state: { highestMilestone: 12000, nextLevelAt: 267 },
  });
  expect(advance(open, 0).state).toBe(open);
  // With 800 entries the log is full: the slide still takes effect, but is not recorded and the
  // run is marked as truncated.
  const actionLog = Array.from({ length: 800 }, () => ({ t: 'jump' as const, tick: 0 }));
  expect(slide({ ...open, actionLog })).toMatchObject({ slide: 86, actionLog, actionLogTruncated: true });
});

test('a stored run is validated', () => {
  const { laneQueue: _queue, ...lost } = fresh;
  expect([fresh, lost, { ...fresh, version: 5 }, { ...fresh, s: null }, null].map(canResume)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 4000);
    // This holds only while rules draw their randomness from the state's own `rng`; a clock or
    // `Math.random` in a rule would make the replay drift.
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
