import { clamp } from '@/games/seeded/clamp';
import { atan2, cos, hypot, sin, tan } from '@/games/seeded/maths';

import { EYE_CROUCH, EYE_STAND, FIXED_DT, PITCH_MAX, PITCH_MIN, radians, TURN_RATE_MAX, YAW_LIMIT } from './constants';
import type { Vector } from './rays';
import type { Draft, OutpostState } from './state';

type Angles = { readonly yaw: number; readonly pitch: number };

/** The horizontal field of view. */
export const FOV = { H: radians(78) } as const;

const TURN_STEP = TURN_RATE_MAX * FIXED_DT;

/** The vertical field of view on a screen of this width / height. */
export function verticalFov(aspect: number): number {
  const half = atan2(tan(FOV.H / 2) / Math.max(0.5, aspect), 1);
  return radians(clamp((2 * half * 180) / Math.PI, 36, 72));
}

export function eyeHeight({ exposed }: OutpostState): number {
  return EYE_CROUCH + (EYE_STAND - EYE_CROUCH) * exposed;
}

export function eyePos(state: OutpostState): Vector {
  // A stored run may lack `px`.
  return [state.px ?? 0, eyeHeight(state), 0];
}

export function aimDir(yaw: number, pitch: number): Vector {
  const level = cos(pitch);
  return [sin(yaw) * level, sin(pitch), -cos(yaw) * level];
}

/** The angles from the eye to a point, without the limits on the player's view. */
export function aimAt(state: OutpostState, x: number, y: number, z: number): Angles {
  const dx = x - state.px;
  return { yaw: atan2(dx, -z), pitch: atan2(y - eyeHeight(state), hypot(dx, z)) };
}

export function clampYaw(yaw: number): number {
  return clamp(yaw, -YAW_LIMIT, YAW_LIMIT);
}

export function clampPitch(pitch: number): number {
  return clamp(pitch, PITCH_MIN, PITCH_MAX);
}

export function turnTowardAim(state: Draft): void {
  const yaw = state.aimYaw - state.yaw;
  const pitch = state.aimPitch - state.pitch;
  const way = hypot(yaw, pitch);
  if (way < 1e-9) return;
  if (way <= TURN_STEP) {
    state.yaw = state.aimYaw;
    state.pitch = state.aimPitch;
    return;
  }
  state.yaw = clampYaw(state.yaw + (yaw / way) * TURN_STEP);
  state.pitch = clampPitch(state.pitch + (pitch / way) * TURN_STEP);
}
