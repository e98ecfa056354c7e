/*
 * Steps small worlds through `stepFixed` and checks exact speeds, positions and sleep states
 * against values worked out by hand. `body` builds a resting circle of radius 0.05, so two of them
 * touch when their centres are 0.1 apart. The tests that pass `flat` go through the swept
 * contacts, while the others use the default config, where only overlaps are resolved.
 */
import { addBody, createWorld, FIXED_DT, type PhysicsBody, removeBodies, stepFixed, type WorldConfig } from './engine';

function body(id: number, changes: Partial<PhysicsBody> = {}): PhysicsBody {
  return { id, x: 0.5, y: 0.5, vx: 0, vy: 0, r: 0.05, sleeping: false, restTicks: 0, ...changes };
}

const flat: Partial<WorldConfig> = {
  gravity: 0,
  damping: 1,
  ballRest: 0.96,
  ceiling: true,
  wakeOnImpact: true,
  contactAtImpact: true,
};

// The gap is 0.61 - 0.5 - 0.1 = 0.01, which speed 3 closes after 0.01 / 3 seconds. The impulse is
// (1 + 0.96) / 2 * 3 = 2.94, so the striker keeps 0.06 and the other ball travels at 2.94 for the
// rest of the step.
test('a ball hands on its speed along the line of centres', () => {
  const hit = body(2, { x: 0.61, sleeping: true });
  const striker = body(1, { vx: 3 });
  stepFixed(createWorld(flat, [hit, striker]), 1);
  expect([striker.vx, hit.vx]).toEqual([expect.closeTo(0.06), expect.closeTo(2.94)]);
  expect(hit).toMatchObject({ sleeping: false, x: expect.closeTo(0.61 + 2.94 * (FIXED_DT - 0.01 / 3)) });
});

// The first bounce gives 0.98 * 60 = 58.8 to the middle ball and leaves 1.2.
test('a fast ball hits a ball that it would have passed through, at most once a step', () => {
  const [fast, first, second] = [body(1, { x: 0.1, vx: 60 }), body(2, { x: 0.3 }), body(3, { x: 0.45 })];
  stepFixed(createWorld(flat, [fast, first, second]), 1);
  // The one in the middle has bounced, so it passes the third within this step.
  expect([fast.vx, first.vx, second.vx]).toEqual([expect.closeTo(1.2), expect.closeTo(58.8), 0]);
  expect(first.x).toBeGreaterThan(second.x);
});

// With no distance between the centres the normal falls back to (0, 1), so each body moves half of
// the depth of 0.1.
test('bodies on one spot part upward and downward; a sleeping one stays where it is', () => {
  const pair = [body(1), body(2)] as const;
  stepFixed(createWorld({ gravity: 0 }, pair), 1);
  expect(pair.map(({ x, y }) => [x, y])).toEqual([
    [0.5, 0.45],
    [0.5, 0.55],
  ]);

  // These overlap by 0.05, and the awake body takes all of that; the overlap still wakes the
  // other.
  const asleep = body(2, { y: 0.55, sleeping: true });
  const awake = body(1);
  stepFixed(createWorld({ gravity: 0 }, [awake, asleep]), 1);
  expect([awake.y, asleep.y, asleep.sleeping]).toEqual([expect.closeTo(0.45), 0.55, false]);
});

test('a body on the floor falls asleep after 18 steps of rest', () => {
  const still = body(1, { y: 1.35 });
  const world = createWorld({}, [still]);
  stepFixed(world, 17);
  expect(still).toMatchObject({ sleeping: false, restTicks: 17 });
  stepFixed(world, 1);
  expect(still).toMatchObject({ sleeping: true, vx: 0, vy: 0, y: expect.closeTo(1.35) });
});

// A body with an id that is already present goes behind its equals, and removing an empty set
// keeps the same array.
test('bodies keep the order of their ids', () => {
  const world = createWorld({}, [body(3), body(1)]);
  addBody(world, body(1, { r: 0.1 }));
  addBody(world, body(4));
  expect(world.bodies.map(({ id, r }) => [id, r])).toEqual([
    [1, 0.05],
    [1, 0.1],
    [3, 0.05],
    [4, 0.05],
  ]);
  const { bodies } = world;
  removeBodies(world, new Set());
  expect(world.bodies).toBe(bodies);
  removeBodies(world, new Set([1, 4]));
  expect(world.bodies.map(({ id }) => id)).toEqual([3]);
});
