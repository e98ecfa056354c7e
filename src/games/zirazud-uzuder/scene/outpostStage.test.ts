/*
 * Shows the outpost stage states built by `fight` and `soldier`, and checks the result against the
 * engine's own answers: where a round stops, how tall a soldier is, how far the camera has
 * travelled. Each test opens a fresh stage, then casts a ray, reads the camera or finds objects by
 * name, so the names set in the scene code matter here. Cues go in through an array that the stage
 * shares and empties on `show`.
 */
import { Box3, Mesh, Raycaster, Vector2, Vector3 } from 'three';

import { watchStage } from '@/games/runner-kit/scene/testStage';
import {
  castShot,
  enemyParts,
  INTERMISSION_S,
  type OutpostState,
  stationForWave,
  stationOf,
} from '@/games/zirazud-uzuder/engine';
import * as sprites from '@/games/zirazud-uzuder/sprites/soldierTexture';
import { fight, soldier } from '@/games/zirazud-uzuder/testFight';

import type { OutpostCue } from './cues';
import { createOutpostStage } from './outpostStage';
import { transitionFade } from './view';

function open() {
  const cues: OutpostCue[] = [];
  const stage = createOutpostStage(cues, () => false);
  const watched = watchStage(stage);
  watched.camera.aspect = 2;
  return { ...watched, cues, root: stage.root, count: (name: string) => watched.boxesOf(name).length };
}

// Undoes the `soldierTexture` spy. Without this, the next row or test that expects a card would
// get the box figure.
afterEach(() => jest.restoreAllMocks());

test('at all twelve stations, what is drawn under the crosshair is where the round stops', () => {
  const { show, camera, root } = open();
  const ray = new Raycaster();
  for (let wave = 1; wave <= 12; wave += 1) {
    let met = 0;
    for (let step = 0; step < 90; step += 1) {
      // Yaw sweeps from -0.6 to about 0.59 in 90 steps, and each of the three pitches gets 30 of
      // them.
      const state = fight({ wave, yaw: -0.6 + step / 75, pitch: [-0.05, -0.03, 0.1][step % 3] });
      const { t, to, onCover } = castShot(state);
      // Beyond this lies decoration, and the wall of the next station.
      if (!onCover || Math.abs(to[0]) > 22 || to[2] < -33) continue;
      show(state);
      const drawn: Mesh[] = [];
      // The rifle and the fade screen ignore depth and hang right in front of the camera, so the
      // ray would meet them before the world.
      root.traverseVisible((object) => object instanceof Mesh && object.material.depthTest && drawn.push(object));
      ray.setFromCamera(new Vector2(), camera);
      expect(ray.intersectObjects(drawn, false)[0]?.distance).toBeCloseTo(t, 2);
      met += 1;
    }
    // Skipped steps check nothing, so this keeps a station from passing with hardly a round
    // compared.
    expect(met).toBeGreaterThan(10);
  }
});

test.each([
  ['rifleman', 1, 0],
  ['rifleman', 0, 0],
  ['sniper', 1, 5],
  ['boss', 0.5, 0],
] as const)('a %s risen by %d at height %d is as tall as his hit shapes, as a card or as boxes', (kind, rise, y) => {
  const { show, boxesOf, count } = open();
  const enemy = soldier({ kind, rise, y });
  const { head } = enemyParts(enemy);
  const expectFigure = (name: string) => {
    show(fight({ wave: 3, enemies: [enemy] }));
    // If nothing is drawn, the empty box has infinite bounds and the next check fails.
    const [box = new Box3()] = boxesOf(name);
    expect([box.min.y, box.max.y]).toEqual([expect.closeTo(y, 1), expect.closeTo(y + head.cy + 1.1 * head.r, 1)]);
    expect(box.containsPoint(new Vector3(500, y + head.cy, box.min.z))).toBe(true);
    expect(count('card') + count('figure')).toBe(1);
  };
  expectFigure('card');
  jest.spyOn(sprites, 'soldierTexture').mockReturnValue(null);
  expectFigure('figure');
});

test.each([
  ['a standing player', {}, {}, 1],
  ['a ducked player', { exposed: 0 }, {}, 0],
  ['a player behind a building', {}, { x: -13, z: -40 }, 0],
])('a soldier who aims at %s glints, and shows his laser only if he would hit', (_, player, place, lasers) => {
  const { show, count } = open();
  // With `t` at 0.6 the laser is not yet blinking, so the clock can't decide the count.
  show(fight({ ...player, enemies: [soldier({ phase: 'aim', t: 0.6, ...place })] }));
  expect([count('glint'), count('laser')]).toEqual([1, lasers]);
});

test('the way to the next station is a glide, and to the next arena a fade that hides its soldiers', () => {
  const { show, camera, count } = open();
  function onTheWay(wave: number, share: number) {
    const intermission = INTERMISSION_S * (1 - share);
    const state = fight({ wave, fromStation: stationForWave(wave - 1), intermission, enemies: [soldier()] });
    show(state);
    return [camera.position.x, camera.position.z, transitionFade(state), count('card')].map((n) =>
      expect.closeTo(n, 1),
    );
  }
  // Each row is x, z, fade and visible cards. Between shares 0.34 and 0.36 the camera jumps from
  // the old arena to the new one while the screen is nearly black.
  expect([0, -17, 0, 1]).toEqual(onTheWay(2, 0.5));
  expect([0, -34, 0.97, 0]).toEqual(onTheWay(3, 0.34));
  expect([500, 10, 0.96, 1]).toEqual(onTheWay(3, 0.36));
  expect([500, 0, 0, 1]).toEqual(onTheWay(3, 1));
});

test('a blown-up cover is rubble until the next wave, effects end, and leaving frees everything', () => {
  const { show, cues, count, boxesOf, leftAfterLeaving } = open();
  const blown: OutpostState = fight({ wave: 2, destroyed: [103] });
  const shot = { kind: 'shot', st: 1, to: [1, 1, -18], hit: null, onCover: true } as const;
  cues.push({ kind: 'blast', st: 1, at: [1, 0, -18] }, ...Array.from({ length: 9 }, () => shot));
  show(blown);
  expect(cues).toEqual([]);
  // Nine shots meet eight tracer slots and five spark slots, so the later ones replace the first.
  // A null `hit` on cover gives sparks and no dust.
  expect(['tracer', 'spark', 'dust', 'blast', 'debris'].map(count)).toEqual([8, 5, 0, 1, 28]);
  expect(boxesOf('rubble').map((box) => box.containsPoint(new Vector3(1, 0.1, stationOf(1).wz - 18)))).toEqual([true]);

  // A step of 100 outlasts the longest effect, which lives 1.6 seconds.
  show({ ...blown, destroyed: [] }, 100);
  expect(['rubble', 'tracer', 'spark', 'blast', 'blastSmoke', 'debris'].map(count)).toEqual([0, 0, 0, 0, 0, 0]);
  expect(leftAfterLeaving()).toBe(0);
});
