/*
 * Plays rounds without a screen and checks the drawn scene against the engine's state. The first
 * test compares the boxes of the drawn obstacles with the heights at which they collide; the
 * others cast rays into a corner and count the golems' roars.
 */
import { type Object3D, Raycaster, Vector3 } from 'three';

import { watchStage } from '@/games/runner-kit/scene/testStage';
import {
  advance,
  createInitialState,
  currentCorridor,
  laneX,
  obstacleBand,
  type TempleDashState,
} from '@/games/zevova-duvi/engine';

import { createTempleStage } from './templeStage';

const SPRITES = { hideRunner: true, hideGuardian: true };

/** Runs on, taking every corner and every hit. */
const runOn = (state: TempleDashState, ticks: number) =>
  advance({ ...state, shield: 2, turnArmed: currentCorridor(state)?.turnDir ?? 0 }, ticks).state;

test('through a whole round the next obstacle is drawn where it collides, and leaving frees everything', () => {
  const stage = watchStage(createTempleStage(SPRITES));
  let state = createInitialState(0, 3);
  const kinds = new Set<string>();
  while (state.tickCount < 300 * 120) {
    state = runOn(state, 90);
    // Long enough for a corner's swing to end.
    stage.show(state, 90);
    const next = state.obstacles.find(({ s }) => s > state.s);
    // Round a corner the straight line used below doesn't hold, and things too far off may not be
    // drawn yet.
    if (!next || next.corridorId !== currentCorridor(state)?.id || next.s > state.s + 50) continue;
    // The runner stands at the origin and looks along -z, so an obstacle 20 ahead is at z = -20.
    const place = new Vector3(2.2 * laneX(next.lane), 0.5, state.s - next.s);
    const drawn = stage.boxesOf('obstacle').filter((box) => box.containsPoint(place));
    expect(drawn.map(({ max }) => max.y)).toEqual([expect.closeTo(obstacleBand(next.kind)[1])]);
    kinds.add(next.kind);
  }
  // The first two values prove that the loop met each kind and many corners, and didn't skip its
  // checks.
  expect([kinds.size, state.turnsCleared > 30, stage.leftAfterLeaving()]).toEqual([3, true, 0]);
}, 30_000);

test('no wall stands across the way into a corner', () => {
  const stage = createTempleStage(SPRITES);
  const { show, camera } = watchStage(stage);
  const start = createInitialState(0, 3);
  // Without things on the path, only the building itself can be hit.
  show({ ...start, s: 50, distance: 50, coins: [], obstacles: [], powerups: [] });
  const hits = [-2.2, 0, 2.2].flatMap((x) => {
    // A raycaster also hits invisible objects, hence the filter, and it needs a camera to test
    // sprites.
    const ray = Object.assign(new Raycaster(new Vector3(x, 0.9, 0), new Vector3(0, 0, -1), 0, 10), { camera });
    return ray.intersectObject(stage.root).filter(({ object }) => isShown(object) && object.type === 'Mesh');
  });
  expect(hits).toHaveLength(0);
});

test('the block golems roar at the start, and then every 11 to 17 seconds until the run has ended', () => {
  const onRoar = jest.fn();
  const stage = watchStage(createTempleStage({ onRoar }));
  const start = createInitialState(0, 3);
  stage.show(start, 60);
  expect([onRoar.mock.calls.length, stage.boxesOf('golem').length]).toEqual([1, 3]);
  // At 60 frames a second this ends 20 seconds in: after the second roar, due by about 18, and
  // before a third, which can't come until 22.
  stage.show(start, 60 * 19);
  expect([onRoar.mock.calls.length, stage.boxesOf('golem').length]).toEqual([2, 0]);
  stage.show({ ...start, endReason: 'fell' }, 60 * 40);
  expect(onRoar).toHaveBeenCalledTimes(2);
});

function isShown({ visible, parent }: Object3D): boolean {
  return visible && (parent === null || isShown(parent));
}
