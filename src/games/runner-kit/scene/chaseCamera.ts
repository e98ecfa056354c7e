import type { PerspectiveCamera } from 'three';

import { CAMERA_KICK_BACK, CAMERA_KICK_FOV, CAMERA_SPEED_FOV, decayKick } from '@/games/runner-kit/motion';

import type { Triple } from './shapes';

/** How a game's camera follows its runner. A rush is a surge or a boost. */
export type CameraRig = {
  readonly position: Triple;
  readonly target: Triple;
  readonly fov: number;
  readonly rushZ: number;
  readonly rushFov: number;
  /** Radians a second of the slow bob. */
  readonly bobRate: number;
};

/** Degrees: closer than this to its target, the field of view is left alone, and so is the projection. */
const FOV_SLACK = 0.05;

/** Moves `value` toward `target` at `rate` a second, whatever the frame rate. */
export function damp(value: number, target: number, rate: number, dt: number): number {
  return value + (target - value) * (1 - Math.exp(-rate * dt));
}

/** Returns the camera's step for one frame. A level-up kicks it back; the level of the first frame does not. */
export function createChaseCamera({ position, target, fov, rushZ, rushFov, bobRate }: CameraRig) {
  let lastLevel = Infinity;
  let kick = 0;

  return (camera: PerspectiveCamera, level: number, speed: number, isRushing: boolean, dt: number, t: number) => {
    kick = decayKick(level > lastLevel ? 1 : kick, dt);
    lastLevel = level;
    const z = (isRushing ? rushZ : position[2]) + kick * CAMERA_KICK_BACK;
    camera.position.set(
      damp(camera.position.x, 0, 6, dt),
      position[1] + 0.05 * Math.sin(bobRate * t),
      damp(camera.position.z, z, 4, dt),
    );
    const wantedFov = fov + (isRushing ? rushFov : 0) + speed * CAMERA_SPEED_FOV + kick * CAMERA_KICK_FOV;
    if (Math.abs(wantedFov - camera.fov) > FOV_SLACK) {
      camera.fov = damp(camera.fov, wantedFov, 6, dt);
      camera.updateProjectionMatrix();
    }
    camera.lookAt(target[0], target[1], target[2]);
  };
}
