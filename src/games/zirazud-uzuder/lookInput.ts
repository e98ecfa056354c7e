import { clamp } from '@/games/seeded/clamp';
import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';

import { FIXED_DT, FOV, type OutpostState, pickEnemyAt, setAim, setTrigger } from './engine';
import { sensitivityMultiplier } from './lookSensitivity';

export type Angles = { readonly yaw: number; readonly pitch: number };
export type ScreenSize = { readonly width: number; readonly height: number };
export type LookInput = ReturnType<typeof createLookInput>;
type Hands = Pick<Room<OutpostState>, 'live' | 'hold' | 'release' | 'canAim'>;

/** Fields of view that a drag across the screen turns: at or below `LOOK_SLOW` widths a second, and from `LOOK_FAST`. */
const LOOK_GAIN_MIN = 1.25;
const LOOK_GAIN_MAX = 3;
const LOOK_SLOW = 0.35;
const LOOK_FAST = 2.6;
/** A finger that rested longer starts again at speed 0. */
const REST_MS = 120;
const TAP = { slopPx: 10, longestMs: 250, gapMs: 350 } as const;
const GLIDE = { timeConstantS: 0.035, arrivedRad: 0.002 } as const;

/** A slow drag aims precisely, a quick one swings the view. */
function lookGain(speed: number, multiplier = 1): number {
  const t = clamp((speed - LOOK_SLOW) / (LOOK_FAST - LOOK_SLOW), 0, 1);
  return (LOOK_GAIN_MIN + (LOOK_GAIN_MAX - LOOK_GAIN_MIN) * t * t * (3 - 2 * t)) * multiplier;
}

/** Turns touches into aim and trigger. All of it is held input: nothing here renders. */
export function createLookInput({ live, hold, release, canAim }: Hands, screenSize: () => ScreenSize) {
  let glideTarget: Angles | null = null;
  let tap: { readonly at: number; moved: number } | null = null;
  let pickedAt = -Infinity;

  function turn(yaw: number, pitch: number): void {
    hold(setAim(live(), live().aimYaw + yaw, live().aimPitch + pitch));
  }

  /** Each thumb has its own tracker. With a shared one, one thumb's moves would distort the other's measured speed. */
  function createDrag() {
    let movedAt = 0;
    let speed = 0;
    return (dx: number, dy: number): void => {
      // A resting finger is reported again when the other one moves.
      if (dx === 0 && dy === 0) return;
      const { width } = screenSize();
      const ms = performance.now() - movedAt;
      movedAt += ms;
      speed = ms > REST_MS || ms <= 0 ? 0 : (speed + Math.hypot(dx, dy) / width / (ms / 1000)) / 2;
      const radiansAPixel = (FOV.H / width) * lookGain(speed, sensitivityMultiplier());
      glideTarget = null;
      turn(dx * radiansAPixel, -dy * radiansAPixel);
    };
  }
  const dragSurface = createDrag();

  function tapToAim(x: number, y: number): void {
    if (!canAim() || performance.now() - pickedAt < TAP.gapMs) return;
    const { width, height } = screenSize();
    const picked = pickEnemyAt(live(), (x / width) * 2 - 1, 1 - (y / height) * 2, width / height);
    if (!picked) return;
    pickedAt = performance.now();
    glideTarget = picked;
    haptic('light');
  }

  return {
    turn,
    tapBegin(): void {
      tap = { at: performance.now(), moved: 0 };
    },
    pointerMove(dx: number, dy: number): void {
      if (tap) tap.moved += Math.hypot(dx, dy);
      dragSurface(dx, dy);
    },
    tapEnd(x: number, y: number): void {
      if (tap && tap.moved < TAP.slopPx && performance.now() - tap.at < TAP.longestMs) tapToAim(x, y);
      tap = null;
    },
    /** The thumb on the FIRE pad looks around too. */
    dragLook: createDrag(),
    /** A drag that begins on one of the dock's chips. */
    startDrag() {
      const turnBy = createDrag();
      const done = { x: 0, y: 0 };
      return {
        move(dx: number, dy: number): void {
          turnBy(dx - done.x, dy - done.y);
          Object.assign(done, { x: dx, y: dy });
        },
      };
    },
    setTriggerOn(on: boolean): void {
      (on ? hold : release)(setTrigger(live(), on));
    },
    glideTo(target: Angles | null): void {
      if (target && canAim()) glideTarget = target;
    },
    /** Call before each batch of ticks. */
    glide(ticks: number): void {
      const { aimYaw, aimPitch, intermission } = live();
      // A target beyond the aim's limits is never reached: it must not swing the view of the next wave or run.
      if (intermission > 0) glideTarget = null;
      if (!glideTarget) return;
      const left = Math.exp((-ticks * FIXED_DT) / GLIDE.timeConstantS);
      const yawLeft = (glideTarget.yaw - aimYaw) * left;
      const pitchLeft = (glideTarget.pitch - aimPitch) * left;
      hold(setAim(live(), glideTarget.yaw - yawLeft, glideTarget.pitch - pitchLeft));
      if (Math.max(Math.abs(yawLeft), Math.abs(pitchLeft)) < GLIDE.arrivedRad) glideTarget = null;
    },
  };
}
