/*
 * Checks the stage's fit in wide, narrow and empty windows, then plays a seeded run to compare
 * laid-out obstacles with the engine's own positions frame by frame.
 */
import { advance, createInitialState } from './engine';
import { fixedStage } from './fixedStage';
import { isSameWorld, withLastDropped, worldOf } from './worldItems';

test.each([
  [2000, 900, { width: 1600, height: 900, x: 200, y: 0 }],
  [1000, 900, { width: 1000, height: 562.5, x: 0, y: 168.75 }],
  [0, 0, { width: 1, height: 0.5625, x: 0, y: 0.21875 }],
])('the stage of a window of %d × %d', (width, height, stage) => expect(fixedStage(width, height)).toEqual(stage));

test('an obstacle that is laid out once stays where it collides, and is drawn until it has left a wide window', () => {
  // The run gets no jumps or ducks, so it needs plenty of shield charges to last.
  let state = { ...createInitialState(0, 7), shieldCharges: 999 };
  let world = worldOf(state);
  let drawn = world.obstacles;
  let layouts = 0;
  for (let frame = 0; frame < 2000; frame += 1) {
    state = advance(state, 2).state;
    const before = drawn;
    if (!isSameWorld(world, worldOf(state))) {
      world = worldOf(state);
      drawn = withLastDropped(drawn, world.obstacles);
      layouts += 1;
    }
    // An obstacle missing from the drawn list gives NaN. The negated comparison below keeps NaN as
    // a failure, where `>= 1e-9` would let it through.
    const drift = state.obstacles.map(
      ({ id, x }) => (drawn.find((item) => item.id === id)?.at ?? NaN) - state.distance - x,
    );
    // Lists items that vanished in this frame while their right edge was still less than 0.15
    // stage widths past the left side.
    const goneInView = before.filter(
      ({ id, at, w }) => !drawn.some((item) => item.id === id) && at + w - state.distance > -0.15,
    );
    expect([drift.filter((by) => !(Math.abs(by) < 1e-9)), goneInView]).toEqual([[], []]);
  }
  expect(state.cleared).toBeGreaterThan(10);
  expect(layouts).toBeLessThan(100);
});
