import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  __test,
  advance,
  boosterMagnet,
  boosterShield,
  boosterSlow,
  canResume,
  collisionLane,
  createInitialState,
  finalMinuteMult,
  inFinalMinute,
  jump,
  levelSpeedMult,
  moveLane,
  type NovaObstacle,
  type NovaRushState,
  rowPassable,
  runnerLaneX,
  slide,
  speedMultiplierOf,
  type StardustMote,
  surge,
} from './engine';
import { randomPlayer } from './randomPlayer';

/** A run in which nothing spawns. */
const empty: NovaRushState = { ...createInitialState(0, 1), spawnCountdown: 1e9 };

const shard: NovaObstacle = { id: 1, kind: 'shard', lane: 1, z: 0, depth: 0.6, passed: false, smashed: false };
const beam: NovaObstacle = { ...shard, kind: 'beam' };
const mote: StardustMote = { id: 2, lane: 1, z: 0, y: 0.95, collected: false };

test('speed and time', () => {
  expect([0, 1, 2, 12, 30].map(levelSpeedMult)).toEqual(
    [1, 1.1, 1.1500000000000001, 1.6500000000000001, 1.65].map((mult) => expect.closeTo(mult, 12)),
  );
  expect(speedMultiplierOf({ level: 6, surging: true, slowTicks: 1, tickCount: 30000 })).toBeCloseTo(
    1.35 * 1.25 * 0.55 * 1.25,
    12,
  );
  expect([28800, 28801].map(inFinalMinute)).toEqual([false, true]);
  expect([28800, 29400, 30000, 40000].map(finalMinuteMult)).toEqual([1, 1.125, 1.25, 1.25]);
  expect([__test.eventSecondsFor(0, 'jump'), __test.eventSecondsFor(3, 'lane'), __test.stardustChanceFor(1)]).toEqual(
    [1.5, 0.7058, 0.312].map((value) => expect.closeTo(value, 9)),
  );
});

test('lane moves are queued and made one after another', () => {
  const moves = [-1, 1, 1].reduce(moveLane, empty);
  expect(moves).toMatchObject({ lane: 0, laneFrom: 1, laneShift: 12, laneQueue: [1, 1] });
  expect(moveLane(moves, 1)).toBe(moves);
  expect(moveLane(advance(moves, 1).state, -1).laneQueue).toEqual([1, 1]);
  const lanes = [14, 15, 29, 30].map((ticks) => advance(moves, ticks).state.lane);
  expect(lanes).toEqual([0, 1, 1, 2]);
  expect([5, 6, 7].map((ticks) => collisionLane(advance(moves, ticks).state))).toEqual([1, 1, 0]);
  expect(runnerLaneX(advance(moves, 3).state)).toBe(-0.25);

  const left = advance(moveLane(empty, -1), 20).state;
  expect(moveLane(left, -1)).toBe(left);
});

test('each obstacle is cleared only by the right move', () => {
  const meets = (state: NovaRushState, obstacle: NovaObstacle) =>
    advance({ ...state, obstacles: [obstacle] }, 1).crashed;
  const high = { ...empty, onGround: false, jumpY: 1.5 };
  const cleared = [
    [empty, shard],
    [slide(empty), shard],
    [high, shard],
    [empty, beam],
    [slide(empty), beam],
    [high, beam],
    [{ ...high, jumpY: 5.5 }, beam],
    [empty, { ...shard, lane: 0 }],
  ] as const;
  expect(cleared.map(([state, obstacle]) => meets(state, obstacle))).toEqual([
    true,
    true,
    false,
    true,
    false,
    true,
    true,
    false,
  ]);
  expect(advance({ ...empty, obstacles: [{ ...shard, lane: 0, z: -0.3 }] }, 1)).toMatchObject({
    dodgedNow: 1,
    state: { cleared: 1 },
  });

  const shielded = boosterShield(boosterShield(boosterShield(empty)));
  expect(shielded.shieldCharges).toBe(2);
  const saved = advance({ ...shielded, obstacles: [shard] }, 1);
  expect(saved).toMatchObject({
    shieldUsedNow: true,
    dodgedNow: 0,
    state: { shieldCharges: 1, obstacles: [], isOver: false },
  });
});

test('jumps and slides', () => {
  const up = jump(slide(empty));
  expect(up).toMatchObject({ slide: 0, onGround: false });
  expect(jump(up)).toBe(up);
  expect(slide(up)).toMatchObject({ slide: 78, onGround: false });
  expect([57, 112, 113].map((ticks) => advance(up, ticks).state)).toMatchObject([
    { jumpY: expect.closeTo(5.54, 2) },
    { onGround: false },
    { onGround: true },
  ]);
});

test('a surge needs a full meter, and destroys what it meets', () => {
  expect(surge({ ...empty, surgeMeter: 99 })).toMatchObject({ surging: false });
  const surging = surge({ ...empty, surgeMeter: 100 });
  expect(surging).toMatchObject({ surging: true, surgeMeter: 0, surgeTicks: 240 });
  expect(surge(surging)).toBe(surging);
  expect(advance({ ...surging, obstacles: [{ ...beam, z: 0.6 }] }, 1)).toMatchObject({
    smashedNow: 1,
    state: { rawScore: expect.closeTo(10.6, 1) },
  });
  expect([advance(surging, 239).surgeEnded, advance(surging, 240).surgeEnded]).toEqual([false, true]);
  expect(advance(surging, 1).state.distance).toBe(8.04678 * 1.5 * __test.DT);
});

test('stardust is collected by touch, or from all lanes with a magnet', () => {
  const takes = (state: NovaRushState, changes: Partial<StardustMote>) =>
    advance({ ...state, motes: [{ ...mote, ...changes }] }, 1).motesNow;
  expect([empty, slide(empty)].map((state) => [0.7, 0.95, 1.478, 1.8].map((y) => takes(state, { y })))).toEqual([
    [1, 1, 1, 0],
    [1, 0, 0, 0],
  ]);
  expect([takes(empty, { lane: 0 }), takes(boosterMagnet(empty), { lane: 0, y: 9, z: 0.8 })]).toEqual([0, 1]);
  const pulled = [718, 719].map((ticks) => takes(advance(boosterMagnet(empty), ticks).state, { lane: 0 }));
  expect(pulled).toEqual([1, 0]);
  expect(advance({ ...empty, surgeMeter: 96, motes: [mote] }, 1).state).toMatchObject({
    surgeMeter: 100,
    collected: 1,
    motes: [],
  });
});

test('rows stay passable and get harder', () => {
  const seen = (changes: Partial<NovaRushState>) => {
    const rows = new Set<string>();
    for (let rng = 0; rng < 300; rng += 1) {
      const { state } = advance({ ...empty, rng, nextLevelAt: 1e9, spawnCountdown: 0, ...changes }, 1);
      if (state.motes.length > 0) continue;
      expect(rowPassable(state.obstacles)).toBe(true);
      expect(state.spawnCountdown).toBeGreaterThan(state.lastDemand === 'jump' ? 13.9 : 7.6);
      rows.add(state.obstacles.map(({ kind }) => kind).join(' '));
    }
    return [...rows].toSorted();
  };
  expect(seen({ distance: 6 })).toEqual(['beam', 'shard', 'wall']);
  expect(seen({ distance: 999, level: 6 })).toEqual([
    'beam beam',
    'beam beam beam',
    'shard shard shard',
    'wall',
    'wall shard',
    'wall wall',
  ]);
  expect(rowPassable([0, 1, 2].map((lane) => ({ lane, kind: 'wall' })))).toBe(false);
  expect(rowPassable([0, 1, 2].map((lane) => ({ lane, kind: lane ? 'beam' : 'shard' })))).toBe(false);
});

test('a spawn in the last minute takes one draw fewer', () => {
  const [early, late] = [0, 28800].map((tickCount) => advance({ ...empty, tickCount, spawnCountdown: 0 }, 1).state);
  expect(early?.rng).toBe(__test.nextRng(late?.rng ?? 0).rng);
});

test('a seed always gives the same run', () => {
  const { state } = advance({ ...createInitialState(0, 7), shieldCharges: 1e9 }, 32000);
  expect(state).toMatchObject({ score: 56534, rng: 288248193, nextId: 896, collected: 78 });
});

test('levels and milestones', () => {
  const far = advance({ ...empty, distance: 510, rawScore: 4500 }, 1);
  expect(far).toMatchObject({
    leveledUp: true,
    levelBonus: 960,
    level: 2,
    milestone: 5000,
    state: { highestMilestone: 5000, nextLevelAt: 798 },
  });
  expect(advance({ ...empty, distance: 1e5 }, 1).level).toBe(6);
  expect(boosterSlow({ ...empty, slowTicks: 9 }).slowTicks).toBe(480);
  expect(advance(empty, 0).state).toBe(empty);
});

test('a full action log drops new entries', () => {
  const actionLog = Array.from({ length: 800 }, () => ({ t: 'jump' as const, tick: 0 }));
  expect(slide({ ...empty, actionLog })).toMatchObject({ slide: 78, actionLog, actionLogTruncated: true });
});

test('a stored run is validated', () => {
  const { laneQueue: _queue, ...lost } = empty;
  expect([empty, lost, { ...empty, version: 7 }, { ...empty, lane: '1' }, null].map(canResume)).toEqual([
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
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(state.score);
  }
});
