/*
 * Pins down the rules of the shooter's engine with exact numbers. Most tests build a state by hand
 * from a fresh run with a fixed seed, apply one input or a few ticks, and compare the events and
 * the new state. The helpers below make such states: a first wave without newcomers, a soldier in
 * the open, a view aimed at a point. The last test plays random runs and replays their logs, which
 * must end in the same state.
 */
import { randomRun } from '@/games/seeded/randomRun';
import { replayRun, replayScore } from '@/games/seeded/replayRun';

import {
  advance,
  aimAt,
  aimSecondsFor,
  bossOf,
  canResume,
  castShot,
  createInitialState,
  DESTRUCTIBLE,
  enemyLineClear,
  enemyMuzzle,
  enemyParts,
  enemyShotLine,
  finalizeRun,
  grenadeTarget,
  highStructure,
  KINDS,
  maxActiveInWave,
  type OutpostEnemy,
  type OutpostState,
  pickEnemyAt,
  rayBox,
  rayEnemy,
  repairForResume,
  rosterFor,
  routeBetween,
  setAim,
  setAutoFire,
  setCover,
  setTrigger,
  shotDamage,
  startReload,
  stationForWave,
  stationGeom,
  STATIONS,
  stepSlot,
  throwGrenade,
  travelProgress,
  verticalFov,
  waveProgress,
} from './engine';
import { randomPlayer } from './randomPlayer';

/**
 * Shared by the tests, which works because the engine returns new states and leaves its argument
 * alone.
 */
const fresh = createInitialState(0, 42);
/**
 * A real soldier from the engine, the first to appear, fills the fields that the tests don't set.
 * He appears on tick 205, so a slower start of the run would leave this undefined.
 */
const [firstSoldier] = advance(fresh, 205).state.enemies;

/** A run in its first wave, with no more soldiers to spawn. */
function fight(changes: Partial<OutpostState> = {}): OutpostState {
  // The first wave's roster has 6 soldiers, so with 6 spawned nobody else comes.
  return { ...fresh, intermission: 0, spawned: 6, ...changes };
}

/** A soldier who stands in the open, 12 m in front of the player, and stays idle for a while. */
function soldier(changes: Partial<OutpostEnemy> = {}): OutpostEnemy {
  if (!firstSoldier) throw new Error('Nobody came.');
  // The hit points follow the kind that is asked for; `changes` is spread last and can still
  // override them.
  const { hp } = KINDS[changes.kind ?? 'rifleman'];
  return {
    ...firstSoldier,
    id: 1,
    hp,
    phase: 'recover',
    t: 99,
    x: 0,
    y: 0,
    z: -12,
    facing: 0,
    rise: 1,
    point: -1,
    wp: [],
    ...changes,
  };
}

function aimedAt(state: OutpostState, x: number, y: number, z: number): OutpostState {
  // Sets only where the view is now. `aimYaw` and `aimPitch`, where it is heading, keep their
  // values, so tests that need a steady view copy the angles over.
  return { ...state, ...aimAt(state, x, y, z) };
}

/** The ticks until `isDone` first holds. */
function ticksUntil(start: OutpostState, isDone: (events: ReturnType<typeof advance>) => boolean): number {
  let state = start;
  // Goes one tick at a time, since a longer batch would not tell in which tick an event fell. If
  // the condition never holds, the result is Infinity, which no expected count equals.
  for (let ticks = 1; ticks < 2000; ticks += 1) {
    const events = advance(state, 1);
    if (isDone(events)) return ticks;
    ({ state } = events);
  }
  return Infinity;
}

test('a seed gives the expected start of a run', () => {
  expect(fresh).toMatchObject({
    seed: 42,
    rng: 42,
    intermission: 1.2,
    ammo: 24,
    hp: 100,
    pitch: -0.02,
    aimPitch: -0.02,
    autoFire: true,
  });
  // Seeds are unsigned 32-bit numbers, so -1 wraps to 2^32 - 1.
  expect(createInitialState(0, -1).seed).toBe(4294967295);
  expect(rosterFor(fresh, 1)).toEqual(Array.from({ length: 6 }, () => 'rifleman'));
  // Another seed changes the order of a wave's soldiers but not how many there are of each kind.
  expect(rosterFor(fresh, 8).toSorted()).toEqual([...rosterFor({ seed: 43 }, 8)].toSorted());
  expect(rosterFor(fresh, 8)).not.toEqual(rosterFor({ seed: 43 }, 8));
});

// The columns are the station, its arena, the numbers of covers, occluders and soldiers' places,
// and the commander's place as cover, x and z, or null where he has none.
test.each([
  [0, 'city', 8, 23, 7, null],
  [1, 'city', 7, 23, 7, null],
  [2, 'desert', 7, 22, 7, null],
  [3, 'desert', 7, 22, 7, null],
  [4, 'docks', 10, 27, 7, null],
  [5, 'docks', 9, 27, 7, [0, 0, -16.05]],
  [6, 'railyard', 10, 27, 7, null],
  [7, 'railyard', 9, 27, 7, [0, 0, -16.05]],
  [8, 'airfield', 8, 23, 8, [7, -1.604, -16.045]],
  [9, 'airfield', 7, 23, 7, [3, -1.058, -19.048]],
  [10, 'fortress', 7, 22, 7, [3, -1.592, -18.046]],
  [11, 'fortress', 7, 22, 7, [2, -9.54, -15.9]],
])('station %i', (station, arena, covers, occluders, places, commander) => {
  const { points, ...geometry } = stationGeom(station);
  expect([
    STATIONS[station]?.arena,
    STATIONS[station]?.covers.length,
    geometry.occluders.length,
    points.length,
  ]).toEqual([arena, covers, occluders, places]);
  const kept = points
    .filter(({ boss }) => boss)
    .map(({ cover, x, z }) => [cover, Number(x.toFixed(3)), Number(z.toFixed(3))]);
  expect(kept).toEqual(commander ? [commander] : []);
});

test('stations share their arena, and waves their stations', () => {
  const { occluders } = stationGeom(1);
  expect(occluders[0]).toMatchObject({ kind: 'car', id: 0, x: -6.5, z: 21 });
  // Ids below 100 belong to the arena's pieces, and from 100 on to the station's own covers. The
  // row for station 1 agrees: 8 + 4 + 7 + 4 = 23 occluders, of which 7 are covers.
  expect(occluders.map(({ id }) => id)).toEqual([
    0,
    1,
    2,
    3,
    4,
    5,
    6,
    7,
    undefined,
    undefined,
    undefined,
    undefined,
    100,
    101,
    102,
    103,
    104,
    105,
    106,
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
  // The piece with id 7 can be destroyed; the next one, without an id, can't.
  expect(occluders.slice(7, 9).map(DESTRUCTIBLE)).toEqual([true, false]);
  expect(highStructure({ x: -13, z: -33, floor: 5, style: 'roof', w: 7 })).toMatchObject({
    body: { z: -34.6, d: 5, h: 5 },
    parapet: { z: -32.4, y0: 5 },
  });
  // Waves 1 to 12 go through the stations in order. After that the last four repeat: wave 13 is
  // back at station 8, and wave 20 is at 11.
  expect([0, 1, 8, 9, 12, 13, 20].map(stationForWave)).toEqual([0, 0, 7, 8, 11, 8, 11]);
});

test('values that depend on the wave or the screen', () => {
  expect([1, 2, 3, 6, 12].map((wave) => Number(aimSecondsFor('sniper', wave).toFixed(4)))).toEqual([
    1.12, 1.0864, 1.1054, 0.952, 0.952,
  ]);
  expect((['rifleman', 'rusher', 'sniper', 'heavy', 'boss'] as const).map((kind) => shotDamage(kind, 3))).toEqual([
    5.7, 4.8, 12.4, 7.6, 7.6,
  ]);
  expect([1, 2, 4, 5, 9].map(maxActiveInWave)).toEqual([3, 4, 4, 5, 5]);
  // The view keeps 78 degrees across, which gives 44.085 upright at an aspect of 2. The upright
  // angle is held between 36 and 72, so narrow screens stop at 72 and very wide ones at 36.
  expect([0.3, 1, 16 / 9, 2, 3].map((aspect) => Number(((verticalFov(aspect) * 180) / Math.PI).toFixed(3)))).toEqual([
    72, 72, 48.979, 44.085, 36,
  ]);
});

// A tick is 1/120 s. The timers take one tick more than their length: 1.2 s is 144 + 1, the
// journey's 3 s is 360 + 1, and the reload's 1.4 s is 168 + 1.
test('timed actions take the expected number of ticks', () => {
  const empty = fight({ ammo: 0 });
  const hidden = fight({ exposed: 0 });
  // The first round leaves in this tick, so the count below is the gap between two rounds.
  const firing = advance(setTrigger(fight(), true), 1).state;
  expect({
    firstWave: ticksUntil(fresh, ({ waveStarted }) => waveStarted === 1),
    firstSoldier: ticksUntil(fresh, ({ state }) => state.enemies.length === 1),
    travel: ticksUntil({ ...fresh, intermission: 3 }, ({ waveStarted }) => waveStarted === 1),
    reload: ticksUntil(advance(empty, 1).state, ({ reloaded }) => reloaded),
    rise: ticksUntil(hidden, ({ state }) => state.exposed >= 0.95),
    nextRound: ticksUntil(firing, ({ shots }) => shots.length === 1),
  }).toEqual({ firstWave: 145, firstSoldier: 205, travel: 361, reload: 169, rise: 21, nextRound: 20 });
  expect(advance(empty, 1)).toMatchObject({ reloadStarted: true, state: { reloadT: 1.4 } });
  // Auto-fire is on, but with nobody to hit not a round is spent.
  expect(advance(fight(), 500).state.shots).toBe(0);
});

test('inputs', () => {
  // The aim is limited to 65 degrees sideways and 25 upwards. An input moves only the target; the
  // view itself follows in later ticks.
  expect(setAim(fresh, 2, 1)).toMatchObject({ aimYaw: 1.1344640137963142, aimPitch: 0.4363323129985824, yaw: 0 });
  // Trigger and cover exclude each other: firing stands the player up, and ducking releases the
  // trigger.
  expect(setTrigger(fight({ duck: true, trigger: true }), true)).toMatchObject({ trigger: true, duck: false });
  expect(setCover(fight({ trigger: true }), true)).toMatchObject({ trigger: false, duck: true });
  // A sidestep spoils a soldier's aim: his time left goes up from 0.1 to 0.4 and his aiming starts
  // from 0.
  expect(stepSlot(fight({ enemies: [soldier({ phase: 'aim', t: 0.1, aimed: 0.5 })] }), 1)).toMatchObject({
    slot: 1,
    enemies: [{ t: 0.4, aimed: 0 }],
  });

  const over = finalizeRun(fight({ ammo: 3 }));
  const refused: [OutpostState, (state: OutpostState) => OutpostState][] = [
    [fresh, (state) => setAim(state, 0, -0.02)],
    [fresh, (state) => setAim(state, NaN, 0)],
    [fresh, (state) => setTrigger(state, false)],
    [fresh, (state) => setAutoFire(state, true)],
    [fresh, startReload],
    [fight({ ammo: 3, reloadT: 1 }), startReload],
    [fight({ ammo: 3, slot: 1 }), startReload],
    [fresh, (state) => stepSlot(state, 1)],
    [fight({ slot: 1 }), (state) => stepSlot(state, 1)],
    [fresh, throwGrenade],
    [fight({ grenadeT: 0.1 }), throwGrenade],
    ...[
      startReload,
      throwGrenade,
      finalizeRun,
      (state: OutpostState) => setTrigger(state, true),
      (state: OutpostState) => setCover(state, true),
    ].map((input): [OutpostState, typeof input] => [over, input]),
  ];
  // A refused input has to return the very same object, not an equal copy, so that a caller can
  // tell by identity that nothing happened.
  expect(refused.map(([state, input]) => input(state) === state)).not.toContain(false);
});

test('rays', () => {
  const box = { x0: -1, x1: 1, y0: 0, y1: 2, z0: -5, z1: -3 };
  // A ray that starts inside the box hits at 0, one from z = 0 meets the near face at z = -3 after
  // 3, and one beside the box misses.
  expect([
    rayBox([0, 1, -4], [0, 0, -1], box),
    rayBox([0, 1, 0], [0, 0, -1], box),
    rayBox([2, 1, 0], [0, 0, -1], box),
  ]).toEqual([0, 3, Infinity]);
  const parts = {
    ...enemyParts(soldier()),
    head: { cx: 0, cy: 1, cz: 0, r: 1 },
    torso: { ...box, z0: -1, z1: 1 },
    legs: box,
  };
  // The parts lie relative to the soldier at z = -12. The fronts of head and torso are both at
  // -11, and on such a tie the head counts.
  expect(rayEnemy([0, 1, 0], [0, 0, -1], parts)).toEqual({ t: 11, part: 'head' });

  // A shot that meets nothing ends at 140.
  expect(castShot(fight({ yaw: 0.6, pitch: 0 }))).toMatchObject({ t: 140, onCover: false });
  expect(castShot(fight({ yaw: 1.1 }))).toMatchObject({ t: expect.closeTo(80, 1), onCover: true, enemy: null });
  expect(routeBetween(0, 0, -5, 1, -6)).toEqual([1, -6]);
  // Routes are flat lists of x and z. Here the straight way is blocked, so two corner points lead
  // past the obstacle at x = 1 before the goal.
  expect(routeBetween(0, 0, -25, -1, -17)).toEqual([1, -20.975, 1, -19.025, -1, -17]);
});

test('auto-fire shoots only at soldiers, a head hit counts three times, and streaks raise the points', () => {
  const two = [soldier(), soldier({ id: 2, x: 3 })];
  // Auto-fire needs no trigger here. One body hit takes 1 of the rifleman's 3 hit points, and the
  // soldier beside him is untouched.
  const body = advance(aimedAt(fight({ enemies: two }), 0, 1.2, -12), 1);
  expect(body).toMatchObject({
    shots: [{ hit: 'body', enemyId: 1 }],
    kills: [],
    state: { ammo: 23, enemies: [{ hp: 2, hitT: expect.closeTo(0.0083, 4) }, {}] },
  });

  const still = aimedAt(fight({ enemies: two, streak: 4 }), 0, 1.62, -12);
  // The aim is set to the current view, so the view stays on the head during the tick. The streak
  // had reached 4 before this kill and stands at 5 after it.
  expect(advance({ ...still, aimYaw: still.yaw, aimPitch: still.pitch }, 1)).toMatchObject({
    shots: [{ hit: 'head', enemyId: 1, onCover: false }],
    kills: [{ points: 210, head: true, enemyId: 1 }],
    state: { points: 210, score: 210, streak: 5, killed: 1, headshots: 1, ammo: 23 },
  });
  // The kill happened in the new state; the old one still has the soldier unhurt.
  expect(still.enemies[0]?.hp).toBe(3);
});

test('the aim assist pulls slowly, and only while the player stands', () => {
  const beside = aimedAt(fight({ enemies: [soldier()] }), 0.8, 1.155, -12);
  const held = { ...beside, aimYaw: beside.yaw, aimPitch: beside.pitch };
  const pulled = advance(held, 1).state;
  // The view is about 0.067 rad to the right of the soldier, and one tick brings it 0.0075 nearer,
  // or 0.9 rad a second.
  expect(held.yaw - pulled.yaw).toBeCloseTo(0.0075, 6);
  // The aim moves along with the view. Otherwise the view would drift back to where the player had
  // aimed.
  expect(pulled.aimYaw).toBe(pulled.yaw);
  for (const idle of [
    { ...held, exposed: 0.5 },
    { ...held, autoFire: false },
  ])
    expect(advance(idle, 1).state.yaw).toBe(held.yaw);
});

test('a tap picks the soldier near it', () => {
  const standing = fight({ enemies: [soldier({ id: 1, x: 1 }), soldier({ id: 2, x: -0.5 })], pitch: 0 });
  // The tap is near the middle of the view. The soldier 0.5 m to the left is nearer to it than the
  // one 1 m to the right, and his angle is -0.5 / 12, about -0.0416.
  expect(pickEnemyAt(standing, 0, -0.1, 2)).toMatchObject({ enemy: { id: 2 }, yaw: expect.closeTo(-0.0416, 3) });
  const crouched = standing.enemies.map((enemy) => ({ ...enemy, rise: 0.4 }));
  // Soldiers who crouch, or any soldier during an intermission, can't be picked.
  expect(pickEnemyAt({ ...standing, enemies: crouched }, 0, -0.1, 2)).toBeNull();
  expect(pickEnemyAt({ ...standing, intermission: 1 }, 0, -0.1, 2)).toBeNull();

  // Behind the parapet only the head shows.
  const sniper = soldier({ kind: 'sniper', x: -13, y: 5, z: -33 });
  const looking = aimedAt(fight({ enemies: [sniper] }), -13, 6.5, -33);
  const picked = pickEnemyAt(looking, 0, 0, 2);
  // The aim goes to the head, 1.62 m above the roof at 5 m, and not to the point that was tapped.
  // A shot at those angles clears the parapet.
  expect(picked).toEqual({ enemy: sniper, ...aimAt(looking, -13, 6.62, -33) });
  expect(castShot({ ...looking, ...picked })).toMatchObject({ enemy: sniper, part: 'head' });
});

test('grenades fly to what they are thrown at', () => {
  const state = fight();
  // Aiming at a cover or a soldier sends the grenade to the foot of that target and remembers
  // which it was. The throw at the roof building below ends at its front wall.
  expect(grenadeTarget(aimedAt(state, 3.5, 0.6, -10.5))).toEqual({ x: 3.5, z: -10.5, cover: 1, enemyId: null });
  expect(grenadeTarget(aimedAt(fight({ enemies: [soldier({ id: 7 })] }), 0, 1, -12))).toEqual({
    x: 0,
    z: -12,
    cover: null,
    enemyId: 7,
  });
  expect(grenadeTarget(aimedAt(state, -13, 3, -32.1))).toMatchObject({ z: expect.closeTo(-32.1), cover: null });
  // With no target in the way, the distance is held between 4 and 30 m: a view upwards gives the
  // longest throw, a steep one downwards the shortest.
  expect(grenadeTarget({ ...state, pitch: 0.4 })).toMatchObject({ x: 0, z: -30 });
  expect(grenadeTarget({ ...state, exposed: 0, pitch: -0.3490658503988659 })).toMatchObject({ x: 0, z: -4 });
});

test('a grenade blast hits nearby soldiers on the ground and nearby covers', () => {
  const enemies = [
    soldier({ id: 1, kind: 'heavy' }),
    soldier({ id: 2, x: 2 }),
    soldier({ id: 3, y: 5 }),
    soldier({ id: 4, kind: 'boss' }),
  ];
  // Auto-fire is off, so only the blast can change the hit points.
  const thrown = throwGrenade(aimedAt(fight({ enemies, autoFire: false }), 3.5, 0.6, -10.5));
  expect(thrown).toMatchObject({ grenadeT: 10, grenades: [{ x: 3.5, z: -10.5, t: 1, cover: 1, from: 0 }] });
  // The grenade flies for 1 s, so it bursts on tick 121.
  const burst = advance(thrown, 121);
  expect(burst).toMatchObject({
    explosions: [[3.5, 0, -10.5]],
    destroyed: [1],
    kills: [
      { enemyId: 1, points: 200 },
      { enemyId: 2, points: 110 },
    ],
  });
  // The blast takes 8 from the rifleman on the ground, 3 - 8 = -5. The one at a height of 5 m
  // keeps his 3, and the commander survives.
  expect(burst.state.enemies.map(({ hp }) => hp)).toEqual([-1, -5, 3, 28]);
  expect(burst.state).toMatchObject({ destroyed: [1], grenades: [] });

  const crate = { x: -11, z: -21, t: 0.001, cover: 5, from: 0 };
  // A cover that is already destroyed isn't reported a second time.
  expect(advance(fight({ grenades: [crate], destroyed: [5] }), 1).destroyed).toEqual([]);
});

test('a soldier takes cover, rises, aims and fires; a ducked player is safe', () => {
  const aiming = soldier({ phase: 'aim', t: 0.001, shotsLeft: 1, aimed: 0.7 });
  const state = fight({ enemies: [aiming], streak: 5, autoFire: false, points: 60 });
  const hit = advance(state, 1);
  // The hit costs 6 health, 25 points and part of the streak, so the score is 60 - 25 = 35. The
  // tick itself counts as aiming time: 0.7 + 1/120 = 0.7083.
  expect(hit).toMatchObject({
    damage: [{ amount: 6, fromId: 1, aimedS: expect.closeTo(0.7083, 3) }],
    state: { hp: 94, penalty: 25, streak: 2, score: 35 },
  });
  expect(hit.state.enemies).toMatchObject([{ phase: 'recover', t: 0.5 }]);
  expect(enemyLineClear(state, aiming)).toBe(true);
  expect(enemyShotLine(state, aiming)).toMatchObject({
    from: [0, 1.54, -12],
    to: [0, expect.closeTo(1.6), expect.closeTo(0)],
  });
  // The muzzle is at the rifle's tip, while the shot's line above starts at the soldier's own x
  // and z.
  expect(enemyMuzzle(aiming)).toEqual([0.12, 1.54, -11.38]);

  const ducked = fight({ enemies: [aiming], exposed: 0, duck: true });
  expect(enemyLineClear(ducked, aiming)).toBe(false);
  // A shot at a ducked player is still fired and reported, but as blocked.
  expect(advance(ducked, 1)).toMatchObject({ damage: [], blocked: [{ fromId: 1 }], state: { hp: 100 } });

  const commander = soldier({ kind: 'boss', phase: 'aim', t: 0.001, shotsLeft: 3 });
  const first = advance(fight({ enemies: [commander], autoFire: false }), 1);
  // Ducking after the first of three shots blocks the other two, so each shot of a burst is judged
  // when it is fired.
  expect([first.damage.length, advance(setCover(first.state, true), 60).blocked.length]).toEqual([1, 2]);
});

test('a soldier waits while all places are taken, and later ones wait behind it', () => {
  // Two soldiers have spawned, so index 2 of the roster is next. The search finds a seed that puts
  // a sniper there.
  const seed = Array.from({ length: 99 }, (_, i) => i).find((i) => rosterFor({ seed: i }, 6)[2] === 'sniper') ?? 0;
  const posted = [0, 1].map((high) => soldier({ id: high, kind: 'sniper', high }));
  const waiting = { ...fight({ wave: 6, spawned: 2, spawnT: 0, enemies: posted, autoFire: false }), seed };
  const state = advance(waiting, 1).state;
  // Both high places are taken, so nobody spawns and the engine tries again after 0.5 s. Soldiers
  // further down the roster don't overtake him.
  expect(state).toMatchObject({ spawned: 2, spawnT: 0.5, enemies: [{}, {}] });
  // A fallen soldier stays in the list for a while but no longer holds his place, so the sniper
  // gets high place 0.
  const fallen = [soldier({ phase: 'down', t: 1 }), ...posted.slice(1)];
  expect(advance({ ...waiting, enemies: fallen }, 1).state).toMatchObject({
    spawned: 3,
    enemies: [{}, {}, { kind: 'sniper', high: 0, y: 5.2, phase: 'cover' }],
  });
});

test("a commander's fall ends its wave and starts the next", () => {
  const arrived = advance(fight({ wave: 9, spawned: 0 }), 1).state;
  expect(arrived).toMatchObject({ spawned: 1, spawnT: 3, enemies: [{ kind: 'boss', hp: 36, point: 7 }] });
  // Later commanders are tougher: 36 hit points in wave 9 and 52 in wave 11.
  expect(advance({ ...arrived, wave: 11, spawned: 0, enemies: [] }, 1).state.enemies).toMatchObject([
    { hp: 52, point: 3 },
  ]);

  const enemies = [soldier({ kind: 'boss', hp: 1 }), soldier({ id: 2, x: 20 }), soldier({ id: 3, x: -20 })];
  const last = aimedAt(fight({ wave: 9, spawned: 1, enemies, hp: 70, pitch: 0 }), 0, 1.4, -12);
  const fell = advance({ ...last, aimYaw: last.yaw, aimPitch: last.pitch }, 1);
  // The 1500 points are 1000 for the kill and 500 as the commander's bonus. His escorts fall with
  // him but don't count as kills.
  expect(fell).toMatchObject({
    commanderDown: 1,
    kills: [{ points: 1000 }],
    state: { points: 1500, commanders: 1, victory: true, killed: 1 },
  });
  expect(fell.state.enemies.map(({ phase }) => phase)).toEqual(['down', 'down', 'down']);
  expect([bossOf(fell.state)?.kind, waveProgress(last), waveProgress(fell.state)]).toEqual([
    'boss',
    { done: 0, total: 1 },
    { done: 1, total: 1 },
  ]);

  const cleared = advance(fell.state, 133);
  // Health rises from 70 by 40 but stops at 100. The player sets off from station 8, and view and
  // slot are back at their start.
  expect(cleared).toMatchObject({
    waveCleared: 9,
    state: { wave: 10, hp: 100, intermission: 3, fromStation: 8, enemies: [], pitch: -0.02, slot: 0 },
  });
  // Progress is the share of the 3 s that has passed. The wait before the first wave involves no
  // journey and counts as arrived.
  expect([fresh, cleared.state, { ...cleared.state, intermission: 1.5 }].map(travelProgress)).toEqual([1, 0, 0.5]);
});

test('the end of a run', () => {
  const bonus = ([hits, shots]: readonly [number, number]) => finalizeRun(fight({ hits, shots })).accuracyBonus;
  expect(
    (
      [
        [9, 9],
        [9, 10],
        [666, 1000],
        [1, 16],
      ] as const
    ).map(bonus),
  ).toEqual([0, 900, 666, 63]);

  // Both soldiers fire in the same tick, and both hits are reported although the first is already
  // fatal. Health and score stop at 0, and the remaining 7 ticks aren't played.
  const enemies = [1, 2].map((id) => soldier({ id, phase: 'aim', t: 0.001, shotsLeft: 1 }));
  const down = advance(fight({ hp: 3, enemies, autoFire: false, best: 5 }), 8);
  expect(down).toMatchObject({
    ended: true,
    damage: [{}, {}],
    state: { tick: 1, hp: 0, penalty: 50, score: 0, best: 5, isOver: true, victory: false },
  });
  const after = advance(down.state, 8);
  expect(after).toMatchObject({ ended: false, damage: [], state: down.state });
  // Advancing a finished run changes nothing, but the result is a new object, unlike that of a
  // refused input.
  expect(after.state).not.toBe(down.state);
});

test('a stored run is validated, and resumes without anyone about to fire', () => {
  const { yaw: _yaw, ...lost } = fresh;
  expect(
    [fresh, { ...fresh, version: 9 }, { ...fresh, isOver: true }, { ...fresh, hp: 0 }, lost, 'text', null].map(
      canResume,
    ),
  ).toEqual([true, false, false, false, false, false, false]);
  // Stored while ducked, with a soldier about to fire. The repair stands the player up and sends
  // that soldier back to rising, while the idle one keeps his timer.
  const stored = fight({
    trigger: true,
    duck: true,
    exposed: 0,
    enemies: [soldier({ phase: 'aim', t: 0.1 }), soldier({ t: 7 })],
  });
  expect(repairForResume(stored)).toEqual({
    ...stored,
    trigger: false,
    duck: false,
    exposed: 1,
    enemies: [soldier({ phase: 'rise', t: 0.25 }), soldier({ t: 7 })],
  });

  // Even so little passes `canResume`, with broken soldiers and half a wave. The repair must fill
  // in enough for the engine to run 500 ticks on it.
  const barest = {
    version: 10,
    isOver: false,
    hp: 5,
    enemies: [null, {}],
    wave: 9.5,
    commanders: 0,
    yaw: 0,
    aimYaw: 0,
    aimPitch: 0,
  };
  expect(canResume(barest) && advance(repairForResume(barest), 500).state.tick).toBe(500);
});

test('a log replays to the same state, also when the app was closed half way', () => {
  for (const seed of [1, 5]) {
    const { state, log } = randomRun(randomPlayer, seed, 9000);
    // These two checks make sure that the run got as far as the commanders and was resumed at
    // least once; otherwise the replay would prove less.
    expect(state.wave).toBeGreaterThan(8);
    expect(log.events.some(([, op]) => op === 'repair')).toBe(true);
    expect(replayRun(log, randomPlayer.rules)).toEqual(state);
    expect(replayScore(log, randomPlayer.rules)).toBe(finalizeRun(state).score);
  }
});
