/*
 * Tests the rules of the game through the engine's public functions and, for single steps, through
 * __test. Most cases build a small table with known places instead of a dealt rack, so that the
 * expected points and positions can be worked out by hand. The scoring cases skip the rolling and
 * hand finalizeShot a table as it would stand after the shot. The last test plays whole random
 * runs and replays their logs.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __test,
  advance,
  type Ball,
  BALL_R,
  canResume,
  canStrike,
  createInitialState,
  cueBall,
  objectBalls,
  type PoolQuestState,
  predictAim,
  strike,
} from './engine';
import { randomPlayer } from './randomPlayer';

/**
 * The tests share this state, so they spread or clone it and do not write to it.
 */
const fresh = createInitialState(0, 1);

/** Builds a table at rest from the cue ball and the object balls, in that order. */
function table(
  places: readonly (readonly [x: number, y: number])[],
  changes: Partial<PoolQuestState> = {},
): PoolQuestState {
  const bodies = places.map(([x, y], id): Ball => ({
    id,
    x,
    y,
    vx: 0,
    vy: 0,
    r: BALL_R,
    sleeping: false,
    restTicks: 0,
    color: id,
    isCue: id === 0,
  }));
  return { ...fresh, world: { ...fresh.world, bodies }, ...changes };
}

/** Scores a shot that left `left` object balls on the table. */
function score(changes: Partial<PoolQuestState>, left = 1) {
  // After a scratch the cue ball is gone, so the slice starts at 1. With left = 0 it is then
  // empty; without a scratch it keeps the cue ball alone.
  const places = [
    [0.4, 0.5],
    [1, 0.5],
  ].slice(changes.scratchedThisShot ? 1 : 0, 1 + left) as [number, number][];
  // finalizeShot writes its result into the draft, which is why the state is read from the draft
  // afterwards.
  const draft = __test.cloneState(table(places, { moving: true, ...changes }));
  // table() makes its first place the cue ball, so here the remaining object ball must be turned
  // back into one.
  if (changes.scratchedThisShot)
    draft.world.bodies = draft.world.bodies.map((ball) => ({ ...ball, id: 1, isCue: false }));
  return { summary: __test.finalizeShot(draft), state: draft as PoolQuestState };
}

test('a seed deals its racks, level after level', () => {
  const { bodies } = fresh.world;
  expect(bodies.map(({ id, color, x, y }) => [id, color, x, y])).toEqual([
    [0, 0, 0.418, 0.5],
    [1, 1, 0.8783407823070883, 0.3505034601241351],
    [2, 2, 1.3989998683303595, 0.2729337930902839],
  ]);
  expect(fresh.rng).toBe(3072122870);
  expect(createInitialState(0, 0).seed).toBe(0);
  // Clearing the level deals the next rack at once. The ids go on from 3, while the colours start
  // again at 1.
  const cleared = score({ pottedThisShot: 1 }, 0);
  expect(objectBalls(cleared.state).map(({ id, color }) => [id, color])).toEqual([
    [3, 1],
    [4, 2],
    [5, 3],
  ]);
});

// A single ball gives 100 points without a streak and 400 after a streak of 8. The streak grows by
// one for the shot, not for each ball.
test.each([
  [1, 0, 100],
  [2, 1, 390],
  [3, 4, 1440],
  [1, 8, 400],
])('%i balls after a streak of %i give %i points', (pottedThisShot, streak, scoreDelta) => {
  expect(score({ pottedThisShot, streak }).summary).toMatchObject({ scoreDelta, streak: streak + 1 });
});

test('levels, scratches and lives are counted', () => {
  const level = { level: 3, pottedThisShot: 2, streak: 3 };
  expect(score(level, 0).summary).toMatchObject({
    scoreDelta: 1250,
    levelCleared: true,
    lifeGained: true,
    newLevel: 4,
  });
  expect(score({ ...level, livesLeft: 9 }, 0)).toMatchObject({
    summary: { lifeGained: false },
    state: { livesLeft: 9 },
  });
  expect(score({ ...level, level: 20 }, 0)).toMatchObject({
    summary: { completed: true, newLevel: 20 },
    state: { isOver: true, outcome: 'completed' },
  });

  const scratch = { scratchedThisShot: true, score: 30, streak: 4 };
  // The summary reports the full penalty of -50, although the score of 30 stops at 0.
  expect(score(scratch)).toMatchObject({
    summary: { scoreDelta: -50, lifeLost: true, streak: 0 },
    state: { score: 0, livesLeft: 4 },
  });
  // The penalty comes first: 30 - 50 stops at 0, and then 200 points are added. The reported
  // change is -50 + 200 = 150. The life lost is won back by clearing the level.
  expect(score({ ...scratch, pottedThisShot: 1 }, 0)).toMatchObject({
    summary: { scoreDelta: 150, lifeGained: true },
    state: { score: 200, livesLeft: 5 },
  });
  // Losing the last life ends the run before the cleared level can count, so it brings neither
  // points nor a life.
  expect(score({ ...scratch, pottedThisShot: 1, livesLeft: 1 }, 0)).toMatchObject({
    summary: { foulOut: true, levelCleared: false },
    state: { score: 0, outcome: 'foul-out' },
  });
});

test('the cue ball is respotted beside a ball that covers its spot', () => {
  const draft = __test.cloneState(table([]));
  // The slice drops the cue ball at (0, 0) and leaves one object ball exactly on the cue spot.
  draft.world.bodies = table([
    [0, 0],
    [0.418, 0.5],
  ]).world.bodies.slice(1) as Ball[];
  __test.spotCue(draft);
  expect(cueBall(draft)?.x).toBeCloseTo(0.322);
});

test('a shot runs until the balls rest, and its result is reported once', () => {
  // The shot goes up and left through the ball at 0.15 into the corner at (0, 0). The third ball
  // keeps the level from being cleared, and 1950 + 100 passes the milestone of 2000.
  const shot = strike(
    table(
      [
        [0.3, 0.3],
        [0.15, 0.15],
        [1, 0.5],
      ],
      { score: 1950 },
    ),
    -0.75 * Math.PI,
    0.4,
  );
  const result = advance(shot, 5000);
  expect(result).toMatchObject({
    settled: true,
    potted: [{ color: 1, isCue: false }],
    shotSummary: { pottedCount: 1 },
    milestone: 2000,
  });
  expect(advance(result.state, 1)).toMatchObject({ settled: false, shotSummary: null, milestone: null });
  expect(advance(result.state, 1).state).toBe(result.state);
});

test('a ball drops where its path first enters a pocket, even when it crosses the pocket in one tick', () => {
  // The end at 1.1 is already past the middle pocket, so testing the end point alone would miss
  // this ball.
  expect(__test.sweptPotPoint(0.8, 0, { x: 1.1, y: 0 })).toEqual({ x: expect.closeTo(0.95 - 0.068645), y: 0 });
  // This path starts inside the corner pocket, so the start itself is the answer.
  expect(__test.sweptPotPoint(0.02, 0.02, { x: 0.3, y: 0.3 })).toEqual({ x: 0.02, y: 0.02 });
  expect(__test.sweptPotPoint(0.5, 0.5, { x: 0.6, y: 0.5 })).toBeNull();
});

test('power is clamped, and a shot that is not allowed returns the same state', () => {
  // Speed is 5.5 times the power: 0.01 is raised to 0.12, which gives 0.66, and 2 is lowered to 1.
  const speeds = [0.01, 0.5, 2].map((power) => cueBall(strike(fresh, 0, power))?.vx);
  expect(speeds).toEqual([expect.closeTo(0.66), 2.75, 5.5]);
  // These are a table in motion, a table without object balls and a finished run.
  for (const state of [strike(fresh, 0, 1), table([[0.4, 0.5]]), { ...fresh, isOver: true }]) {
    expect(canStrike(state)).toBe(false);
    expect(strike(state, 0, 1)).toBe(state);
  }
  // With 400 entries the log is full: the shot is still played, but only the flag records it.
  const actionLog = Array.from({ length: 400 }, () => ({ t: 'strike' as const, tick: 0, angle: 0, power: 1 }));
  expect(strike({ ...fresh, actionLog }, 0, 1)).toMatchObject({ moving: true, actionLog, actionLogTruncated: true });
});

test('the aim prediction ends at the first ball, or continues after one bounce', () => {
  const line = table([
    [0.4, 0.5],
    [1, 0.5],
  ]);
  // The centres touch at two radii, 1 - 2 * 0.032 = 0.936, and the object line is seven radii
  // long, 1 + 7 * 0.032 = 1.224.
  expect(predictAim(line, 0)).toEqual({
    segments: [
      [
        { x: 0.4, y: 0.5 },
        { x: expect.closeTo(0.936), y: 0.5 },
      ],
    ],
    ghost: { x: expect.closeTo(0.936), y: 0.5 },
    objectLine: [
      { x: 1, y: 0.5 },
      { x: expect.closeTo(1.224), y: 0.5 },
    ],
  });
  // The cue ball's centre turns back at 0.032, one radius from the rail, and the path ends 0.7
  // later at 0.732, short of the ball.
  expect(predictAim(line, Math.PI)).toMatchObject({
    segments: [{}, [{ x: expect.closeTo(0.032) }, { x: expect.closeTo(0.732) }]],
    ghost: null,
  });
  expect(
    predictAim(
      table([
        [0.4, 0.5],
        [0.6, 0.5],
      ]),
      Math.PI,
    ),
  ).toMatchObject({ ghost: { x: expect.closeTo(0.536) } });
  expect(predictAim(strike(line, 0, 1), 0)).toEqual({ segments: [], ghost: null, objectLine: null });
});

test('a stored run is validated', () => {
  const { level: _level, ...lost } = fresh;
  const other = { ...fresh, world: { ...fresh.world, bounds: { w: 2, h: 1 } } };
  expect([fresh, { ...fresh, version: 1 }, other, lost, { version: 2 }, null].map(canResume)).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
  ]);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  // The log alone must rebuild the state in which the random run ended.
  for (let seed = 1; seed <= 5; seed += 1) {
    const { state, log } = randomRun(randomPlayer, seed, 4000);
    // Compare as JSON, because stored states have no negative zero.
    expect(JSON.stringify(replayRun(log, randomPlayer.rules))).toBe(JSON.stringify(state));
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
