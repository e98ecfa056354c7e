/*
 * Checks the rules of a run by building a state by hand, applying actions or ticks, and comparing
 * the state and events that come back. Many cases spread their fixtures over `empty`, whose huge
 * spawn countdown keeps new objects away, so that only objects placed by hand can be met. The
 * fixtures are shared between tests, which relies on actions and `advance` returning a new state
 * and leaving their argument alone. Other cases pin exact results of seeded runs, or compare a
 * replayed log with the run that wrote it.
 */
import { OBSTACLE_OUTLINES, RUNNER_FALLING, RUNNER_GROUND, RUNNER_RISING } from '@/games/runner-kit/rules/outlines';
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __test,
  advance,
  boosterShield,
  boosterSlow,
  canResume,
  comboMultiplier,
  createInitialState,
  duckSecondsFor,
  finalMinuteMult,
  jitterScaleFor,
  type JungleDashState,
  type JungleObstacle,
  type JunglePickup,
  jump,
  jumpSecondsFor,
  levelBonusForLevel,
  setDuck,
  spanForLevel,
  speedMultiplierOf,
} from './engine';
import { randomPlayer } from './randomPlayer';

/** A run in which nothing spawns. */
const empty: JungleDashState = { ...createInitialState(0, 1), spawnCountdown: 1e9 };

/**
 * Spans x 0.16 to 0.26, so it overlaps the runner's 0.149 to 0.211 from the first tick. The even
 * id gives it the log outline; an odd one would make it a rock.
 */
const log: JungleObstacle = { id: 2, kind: 'ground', x: 0.16, w: 0.1, bottom: 0, h: 0.3, passed: false };
/**
 * Its lower edge at 0.16 lies between the ducking height of 0.12 and the standing height of 0.27,
 * so only a duck on the ground gets under it.
 */
const vine: JungleObstacle = { id: 4, kind: 'air', x: 0.16, w: 0.15, bottom: 0.16, h: 0.19, passed: false };
const gem: JunglePickup = { id: 6, kind: 'gem', x: 0.18, w: 0.05, bottom: 0.02, h: 0.07, taken: false, missed: false };

/** Ticks until `isDone`. */
function ticksUntil(start: JungleDashState, isDone: (state: JungleDashState) => boolean): number {
  let state = start;
  let ticks = 0;
  // The limit ends the loop when the condition never comes true; the result of 1000 then fails the
  // caller's expectation.
  while (!isDone(state) && ticks < 1000) {
    ({ state } = advance(state, 1));
    ticks += 1;
  }
  return ticks;
}

test('tables of the levels', () => {
  // `toEqual` compares the numbers exactly, so even a reordering of the arithmetic that changes
  // the last digit shows up here.
  expect([0, 1, 2].map(spanForLevel)).toEqual([5.4, 6.12, 6.840000000000001]);
  expect([1, 2].map(levelBonusForLevel)).toEqual([225, 300]);
  expect([0, 6, 7].map(__test.airChanceFor)).toEqual([0.42, 0.54, 0.55]);
  expect([5, 6, 11, 12, 40].map(jitterScaleFor)).toEqual([1, 0.9, 0.3999999999999999, 0.35, 0.35]);
  expect([jumpSecondsFor(0), jumpSecondsFor(6), duckSecondsFor(0), duckSecondsFor(10)]).toEqual([1.15, 1.09, 0.7, 0.6]);
  expect([0, 5, 6, 11, 12, 99].map(comboMultiplier)).toEqual([1, 1, 2, 2, 3, 3]);
  // The ramp starts at tick 28800 and takes 1200 ticks: at 29400 half of the extra 0.25 applies,
  // and after 30000 it stays at 1.25.
  expect([28800, 29400, 30000, 40000].map(finalMinuteMult)).toEqual([1, 1.125, 1.25, 1.25]);
  expect(speedMultiplierOf({ slowTicks: 1, tickCount: 30000 })).toBe(0.55 * 1.25);
  // The seed is kept as an unsigned 32-bit number, so -1 wraps to the largest one.
  expect(createInitialState(0, -1).seed).toBe(4294967295);
});

test('a jump has its expected duration, and a duck shortens it', () => {
  const up = jump(empty);
  expect(ticksUntil(up, ({ onGround }) => onGround)).toBe(118);
  // Tick 59 is half of the 118 ticks in the air, hence the top of the jump.
  expect(advance(up, 59).state.runnerY).toBeCloseTo(0.87, 3);
  expect(ticksUntil(setDuck(up, true), ({ onGround }) => onGround)).toBeLessThan(80);
  // A second jump in the air returns the same object, which is how callers see that nothing
  // happened.
  expect(jump(up)).toBe(up);
  expect(jump(setDuck(empty, true))).toMatchObject({
    ducking: false,
    duckHeld: false,
    duckHold: 0,
    actionLog: [{ t: 'duck', on: true }, { t: 'jump' }],
  });
});

test('a duck lasts its shortest time, or as long as it is held', () => {
  const down = setDuck(empty, true);
  expect(setDuck(down, true)).toBe(down);
  // Released at once, the duck still uses up its 60 ticks of hold. After 100 held ticks the hold
  // is at zero, so the next tick ends it.
  expect(ticksUntil(setDuck(down, false), ({ ducking }) => !ducking)).toBe(60);
  expect(ticksUntil(setDuck(advance(down, 100).state, false), ({ ducking }) => !ducking)).toBe(1);
});

test('hitting an obstacle ends the run, unless a shield absorbs the hit', () => {
  const hit = advance({ ...empty, obstacles: [log] }, 5);
  expect(hit).toMatchObject({
    crashed: true,
    state: { isOver: true, tickCount: 1, score: 0, obstacles: [{ struck: true }] },
  });
  // The crash is reported once: a further call on a finished run returns the same state and no
  // events.
  expect(advance(hit.state, 5)).toMatchObject({ state: hit.state, crashed: false });

  const shielded = boosterShield(boosterShield(boosterShield(empty)));
  expect(shielded.shieldCharges).toBe(2);
  expect(advance({ ...shielded, obstacles: [log] }, 5)).toMatchObject({
    shieldUsedNow: true,
    crashed: false,
    state: { shieldCharges: 1 },
  });
  // Both are hit in the same tick. The single charge pays for the first, and the second ends the
  // run.
  const both = [log, { ...log, id: 3 }];
  expect(advance({ ...empty, shieldCharges: 1, obstacles: both }, 1)).toMatchObject({
    shieldUsedNow: true,
    crashed: true,
  });

  // The points of the last tick do not count.
  const last = advance({ ...empty, score: 7, obstacles: [log], pickups: [gem] }, 1);
  // Pickups are met before obstacles, so the gem's 60 points reach `bonusScore`, but the crash
  // leaves the tick before `score` is computed again.
  expect(last).toMatchObject({ pickupPoints: 60, state: { score: 7, bonusScore: 60 } });
});

test('collisions use outlines, not bounding boxes', () => {
  const duck = { ...empty, ducking: true };
  expect([__test.hits(empty, vine), __test.hits(duck, vine)]).toEqual([true, false]);
  // The boxes overlap by only 0.006 across and 0.02 upwards, at a corner that the outlines leave
  // free.
  const corner = { ...log, x: 0.205, h: 0.28 };
  const above = { ...empty, onGround: false, runnerY: 0.26, runnerVY: 1 };
  expect([__test.touches(above, corner), __test.hits(above, corner)]).toEqual([true, false]);

  for (const outline of [...Object.values(OBSTACLE_OUTLINES), RUNNER_GROUND, RUNNER_RISING, RUNNER_FALLING]) {
    expect(__test.isConvexCCW(outline)).toBe(true);
  }
  // Two copies side by side: sharing an edge at 1 is no overlap, and neither is a gap at 1.001,
  // but 0.999 is one.
  const square = __test.placeOutline(RUNNER_GROUND, 0, 0, 1, 1);
  const overlaps = [1, 1.001, 0.999].map((x) =>
    __test.polygonsOverlap(square, __test.placeOutline(RUNNER_GROUND, x, 0, 1, 1)),
  );
  expect(overlaps).toEqual([false, false, true]);
  // Refused are a clockwise outline, one with three points in a line, and one with fewer than
  // three points.
  expect(
    [
      square.toReversed(),
      [
        [0, 0],
        [1, 0],
        [2, 0],
        [1, 1],
      ] as const,
      square.slice(0, 2),
    ].map(__test.isConvexCCW),
  ).toEqual([false, false, false]);
});

test('pickups build a combo, and a missed one breaks it', () => {
  const run = { ...empty, combo: 5, pickups: [gem] };
  // The combo rises to 6 before the multiplier is read, so this gem already pays 60 × 2 = 120.
  expect(advance(run, 1)).toMatchObject({ pickupsNow: 1, pickupPoints: 120, state: { combo: 6, pickups: [] } });
  // The right edge starts level with the runner's left edge at 0.149, and one tick moves it past.
  const missed = { ...gem, x: 0.099 };
  expect(advance({ ...run, pickups: [missed] }, 1)).toMatchObject({
    comboBroken: true,
    state: { combo: 0, pickups: [{ missed: true }] },
  });
});

test('every spawn takes the same number of draws, whatever it spawns', () => {
  const kinds = new Set<string>();
  // The remainders by 2, 3 and 5 mix short and long distances, levels 10 and 11, and ticks before
  // and within the final minute. The countdown of 0 forces a spawn in the single tick.
  for (let seed = 0; seed < 60; seed += 1) {
    const run = {
      ...empty,
      rng: seed,
      distance: seed % 2 ? 2.9 : 30,
      level: seed % 3 ? 11 : 10,
      tickCount: seed % 5 ? 0 : 28800,
      spawnCountdown: 0,
      nextLevelAt: 1e9,
    };
    const { state } = advance(run, 1);
    const kind = state.lastDemand === 'duck' ? 'air' : 'ground';
    let { rng } = run;
    // An air obstacle uses five draws and a ground obstacle seven, whatever the level, distance or
    // time. Stepping the generator by hand that often must give the same `rng`.
    for (let draws = 0; draws < (kind === 'air' ? 5 : 7); draws += 1) ({ rng } = __test.nextRng(rng));
    expect(state.rng).toBe(rng);
    expect(state.spawnCountdown).toBeGreaterThan(0.64);
    kinds.add(`${kind} ${run.distance > 3} ${kind === 'air' ? `${run.level} ${state.obstacles[0]?.h}` : ''}`);
  }
  // At distance 2.9 only ground obstacles come up. Air obstacles have two heights at level 10, but
  // only 0.19 at level 11.
  expect([...kinds].toSorted()).toEqual([
    'air true 10 0.15',
    'air true 10 0.19',
    'air true 11 0.19',
    'ground false ',
    'ground true ',
  ]);
});

test('a seed always gives the same run', () => {
  // The charges outlast every hit, so the run goes through all 32000 ticks, beyond the end of the
  // speed ramp. Any change to the draws or the arithmetic is likely to alter these totals.
  const { state } = advance({ ...createInitialState(0, 7), shieldCharges: 1e9 }, 32000);
  expect(state).toMatchObject({ score: 29674, rng: 4217548523, nextId: 420, pickupsTaken: 141 });
});

test('levels, milestones and slow motion', () => {
  // The first two levels span 5.4 + 6.12 = 11.52, so this one tick crosses both and their bonuses
  // add up to 225 + 300 = 525.
  const far = advance({ ...empty, distance: 11.6, bonusScore: 9000 }, 1);
  expect(far).toMatchObject({
    leveledUp: true,
    levelBonus: 525,
    level: 2,
    milestone: 5000,
    state: { highestMilestone: 5000 },
  });
  expect(far.state.best).toBe(far.state.score);
  // A second use sets the full 480 ticks and does not add the 9 that were left.
  expect(boosterSlow({ ...empty, slowTicks: 9 }).slowTicks).toBe(480);
  expect(advance(boosterSlow(empty), 1).state.distance).toBe(0.342 * 0.55 * __test.DT);
  expect(advance(empty, 0).state).toBe(empty);
});

test('a full action log drops new entries', () => {
  // At 600 entries the jump itself still happens; only its entry is left out, and the flag records
  // that.
  const actionLog = Array.from({ length: 600 }, () => ({ t: 'jump' as const, tick: 0 }));
  expect(jump({ ...empty, actionLog })).toMatchObject({ onGround: false, actionLog, actionLogTruncated: true });
});

test('a stored run is validated', () => {
  // Refused are a run without `rng`, one of another engine version, one whose pickups are not an
  // array, and null.
  const { rng: _rng, ...lost } = empty;
  expect([empty, lost, { ...empty, version: 10 }, { ...empty, pickups: {} }, null].map(canResume)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (let seed = 1; seed <= 10; seed += 1) {
    const { state, log: replay } = randomRun(randomPlayer, seed, 4000);
    expect(replayRun(replay, randomPlayer.rules)).toEqual(state);
    expect(replayScore(replay, randomPlayer.rules)).toBe(state.score);
  }
});
