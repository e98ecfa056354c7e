/*
 * Checks how the aim for the next shot reacts to the fine slider, to touches and to the automatic
 * aim. Each test makes its own aim, because createCueAim keeps its angle and the last shot's key
 * between calls.
 */
import { createCueAim } from './cueAim';
import { createInitialState, cueBall, type PoolQuestState } from './engine';

/** The cue ball at (0.5, 0.5) and object balls at the given places. */
function tableWith(...places: (readonly [number, number])[]): PoolQuestState {
  const state = createInitialState(0, 1);
  const cue = cueBall(state);
  if (!cue) throw new Error('no cue ball');
  const balls = places.map(([x, y], index) => ({ ...cue, x, y, id: index + 1, isCue: false }));
  return { ...state, world: { ...state.world, bodies: [...balls, { ...cue, x: 0.5, y: 0.5 }] } };
}

// The turn is the slider's square times 0.22, with the slider's sign: 0.5 * 0.5 * 0.22 = 0.055.
// The value -7 is first clamped to -1.
test.each([
  [1, 0.22],
  [0.5, 0.055],
  [-0.5, -0.055],
  [-7, -0.22],
])('the fine slider at %d turns the shot by %d', (value, turn) => {
  const aim = createCueAim();
  aim.setFineAim(value);
  expect(aim.shotAngle()).toBeCloseTo(turn, 10);
});

test('a touch aims toward itself, unless it is on the cue ball or the balls roll', () => {
  const aim = createCueAim();
  const table = tableWith([1, 0.5]);
  aim.aimAt(table, 0.5, 0.9);
  aim.aimAt(table, 0.52, 0.5);
  aim.aimAt({ ...table, moving: true }, 1, 0.5);
  expect(aim.shotAngle()).toBeCloseTo(Math.PI / 2);
});

test('each new shot begins at the nearest ball, the first of equals, and then keeps what the player does', () => {
  const aim = createCueAim();
  // The distances are 1, 0.25 and 0.25, so the second ball wins the tie.
  const table = tableWith([1.5, 0.5], [0.5, 0.25], [0.5, 0.75]);
  aim.setFineAim(1);
  aim.autoAim(table, 0);
  expect([aim.shotAngle(), aim.fineAim()]).toEqual([-Math.PI / 2, 0]);
  aim.aimAt(table, 1, 0.5);
  aim.autoAim(table, 0);
  expect(aim.shotAngle()).toBe(0);
  aim.autoAim(table, 1);
  expect(aim.shotAngle()).toBe(-Math.PI / 2);
});
