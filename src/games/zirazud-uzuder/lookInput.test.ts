/*
 * Tests how touches become aim and trigger, and which soldiers the edge arrows report. `hands`
 * stands in for a room: it keeps a state, and its `hold` and `release` write the next one, so a
 * test drives the look input and then reads the state. Time moves only through the fake timers,
 * which makes drag speeds and tap lengths exact.
 */
import { edgeTarget, edgeThreats } from './edgeThreats';
import { castShot, FOV, type OutpostState, radians, YAW_LIMIT } from './engine';
import { createLookInput } from './lookInput';
import { fight, soldier } from './testFight';

jest.mock('@/platform/haptics', () => ({ haptic: jest.fn() }));
// With multiplier 1 the expected gains are those of the curve alone.
jest.mock('./lookSensitivity', () => ({ sensitivityMultiplier: () => 1 }));
jest.useFakeTimers();

const SCREEN = { width: 800, height: 400 };
/** On the soldier of `withTarget`. */
const ON_TARGET = [400 + (400 * (2 / 8)) / Math.tan(FOV.H / 2), 215] as const;
const withTarget = () => fight({ enemies: [soldier({ x: 2 })] });

function hands(start = fight()) {
  const game = { state: start, isPlaying: true };
  // `release` applies at any time, `hold` only during play. The trigger test depends on this
  // difference.
  const release = (next: OutpostState) => void (game.state = next);
  const hold = (next: OutpostState) => (game.isPlaying ? release(next) : undefined);
  const look = createLookInput({ live: () => game.state, hold, release, canAim: () => game.isPlaying }, () => SCREEN);
  // Half the distance goes out and half comes back, so the tap counts the whole path though the
  // finger ends where it began: a `moved` of 10 is 5 + 5.
  function tap(x: number, y: number, { ms = 80, moved = 0 } = {}): void {
    look.tapBegin();
    look.pointerMove(moved / 2, 0);
    look.pointerMove(-moved / 2, 0);
    jest.advanceTimersByTime(ms);
    look.tapEnd(x, y);
  }
  // No engine ticks run here, so nothing turns the view after the aim. The returned copy puts the
  // view on the aim by hand.
  function glide(): OutpostState {
    for (let batch = 0; batch < 20; batch += 1) look.glide(2);
    return { ...game.state, yaw: game.state.aimYaw, pitch: game.state.aimPitch };
  }
  return { game, look, tap, glide };
}

/** How many fields of view a full-width drag turns, at this many pixels per frame. */
function gainAt(
  pixels: number,
  otherThumb: (look: ReturnType<typeof hands>['look']) => void = () => undefined,
): number {
  const { game, look } = hands();
  // The measured speed is averaged with the previous one, so its error halves each frame; 12
  // frames are enough for it to settle.
  for (let frame = 0; frame < 12; frame += 1) {
    jest.advanceTimersByTime(15);
    otherThumb(look);
    jest.advanceTimersByTime(1);
    // Leaves only the last frame's turn to measure, and keeps the aim away from its limit.
    game.state = { ...game.state, aimYaw: 0 };
    look.pointerMove(pixels, 0);
  }
  return game.state.aimYaw / FOV.H / (pixels / SCREEN.width);
}

// For the middle row, 18.88 px of 800 in 16 ms is 1.475 widths a second, halfway between 0.35 and
// 2.6. The smooth curve gives 0.5 there, so the gain is 1.25 + 1.75 × 0.5 = 2.125. The other rows
// lie below and above that range.
test.each([
  [2, 1.25],
  [18.88, 2.125],
  [60, 3],
])('a drag of %d px a frame has the gain %d, whatever the thumb on FIRE does', (pixels, gain) => {
  expect(gainAt(pixels)).toBeCloseTo(gain);
  expect(gainAt(pixels, (look) => look.dragLook(0, 0.5))).toBeCloseTo(gain);
});

// Both limits are exclusive: exactly 250 ms or exactly 10 px is no longer a tap.
test.each([
  ['a short, still touch', {}, true],
  ['a long touch', { ms: 250 }, false],
  ['a touch that moved', { moved: 10 }, false],
])('%s on a soldier', (_, touch, isPicked) => {
  const { tap, glide } = hands(withTarget());
  tap(...ON_TARGET, touch);
  expect(castShot(glide()).enemy !== null).toBe(isPicked);
});

test('a drag ends a glide, and a second pick has to wait', () => {
  const { look, tap, glide } = hands(withTarget());
  tap(50, 50);
  tap(...ON_TARGET);
  // Moves only the pitch, so any yaw found afterwards would have to come from a glide. The next
  // tap comes 80 ms after the pick, within the 350 ms gap, and is ignored.
  look.pointerMove(0, 1);
  tap(...ON_TARGET);
  expect(glide().yaw).toBe(0);
  jest.advanceTimersByTime(300);
  tap(...ON_TARGET);
  expect(glide().yaw).toBeGreaterThan(0.2);
});

test("a glide toward a target beyond the aim's limits doesn't continue in the next run", () => {
  const { game, look, glide } = hands();
  look.glideTo({ yaw: radians(80), pitch: 0 });
  expect(glide().yaw).toBe(YAW_LIMIT);
  // The pause between waves drops the target that was never reached; otherwise the new state would
  // turn to the limit too.
  game.state = fight({ intermission: 1.2 });
  expect(glide().yaw).toBe(0);
});

test('outside play the trigger can be let go, but not pulled', () => {
  const { game, look } = hands(fight({ trigger: true }));
  game.isPlaying = false;
  look.setTriggerOn(false);
  look.setTriggerOn(true);
  expect(game.state.trigger).toBe(false);
});

test('edge arrows tell of soldiers out of view, and lead to one who aims before a nearer one', () => {
  // Places a soldier at an exact angle from straight ahead, taking 8 as the distance.
  const at = (degrees: number, phase: 'aim' | 'cover' | 'down') =>
    soldier({ x: 8 * Math.tan(radians(degrees)), phase });
  // The pair at −35 and −37 encloses the edge of the view: only the second counts as out of sight.
  // The one who is down counts on neither side.
  const state = fight({ enemies: [at(-35, 'aim'), at(-37, 'cover'), at(-50, 'down'), at(40, 'cover'), at(60, 'aim')] });
  expect(edgeThreats(state)).toEqual({ left: 1, right: 2 });
  expect(edgeTarget(state, 'right')?.yaw).toBeCloseTo(radians(60));
  expect(edgeThreats({ ...state, yaw: radians(30) })).toEqual({ left: 2, right: 0 });
  expect(edgeThreats({ ...state, intermission: 1 })).toEqual({ left: 0, right: 0 });
});
