/*
 * Feeds game states to a real stage and checks the boxes and the camera that result. One test
 * compares the drawn heights with the collision bands, one plays a long run to see that the mesh
 * pools suffice, and one follows the camera through level changes and a surge.
 */
import { advance, createInitialState, type NovaObstacle, obstacleBand } from '@/games/rivu-zizi/engine';
import { watchStage } from '@/games/runner-kit/scene/testStage';

import { createNovaStage } from './novaStage';

const start = createInitialState(0, 5);
const obstacle = (kind: NovaObstacle['kind'], lane: number, smashed = false): NovaObstacle => ({
  id: 1,
  kind,
  lane,
  z: 10,
  depth: 0.5,
  passed: false,
  smashed,
});

test.each(['shard', 'beam', 'wall'] as const)('a %s is drawn in its lane, at the heights where it collides', (kind) => {
  const stage = watchStage(createNovaStage('opaque', true));
  // The smashed wall comes first, to show that it is skipped and leaves just one box.
  stage.show({ ...start, lane: 0, obstacles: [obstacle('wall', 0, true), obstacle(kind, 2)] }, 60);
  const drawn = stage
    .boxesOf('obstacle')
    .map(({ min, max }) => [(min.x + max.x) / 2, (min.z + max.z) / 2, min.y, max.y]);
  // Two lanes of 2.7 units give x 5.4, and 10 units ahead is z -10.
  expect(drawn).toEqual([[5.4, -10, ...obstacleBand(kind)].map((value) => expect.closeTo(value, 1))]);
});

test.each(['painted', 'opaque', 'translucent'] as const)(
  'with %s decals a long run never lacks a slot for an obstacle, and leaving frees everything',
  (decals) => {
    const stage = watchStage(createNovaStage(decals, true));
    // Each crash uses up a charge instead of ending the run, so the run can go on for all 300
    // rounds.
    let state = { ...start, shieldCharges: 9999 };
    for (let second = 0; second < 300; second += 1) {
      state = advance(state, 120).state;
      stage.show(state);
      expect(stage.boxesOf('obstacle')).toHaveLength(state.obstacles.filter(({ smashed }) => !smashed).length);
    }
    // Guards the test itself: a run that stayed at the low levels would prove little about the
    // slots.
    expect(state.level).toBeGreaterThan(5);
    expect(stage.leftAfterLeaving()).toBe(0);
  },
);

test('a level-up kicks the camera, the level of the first frame does not, and a surge widens the view', () => {
  const { show, camera } = watchStage(createNovaStage('painted', true));
  Object.assign(camera, { fov: 78 });
  show({ ...start, level: 4 }, 20);
  expect(camera.fov).toBe(78);
  show({ ...start, level: 5 }, 20);
  expect(camera.fov).toBeGreaterThan(80);
  show({ ...start, level: 5, surging: true }, 300);
  expect([camera.fov, camera.position.z]).toEqual([expect.closeTo(92, 0), expect.closeTo(9)]);
});
