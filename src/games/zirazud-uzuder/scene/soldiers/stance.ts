import type { Object3D } from 'three';

import type { OutpostEnemy } from '@/games/zirazud-uzuder/engine';

const FALL = { seconds: 1.1, radians: 1.45, sinksFrom: 0.7 } as const;
const HIT_FLASH_S = 0.08;

/** The colour factor of a soldier that was just hit: brighter than white. */
export const FLASH_GAIN = 2.2;

export function isFlashing({ hitT, phase }: OutpostEnemy): boolean {
  return hitT < HIT_FLASH_S && phase !== 'down';
}

/** Stands a figure at a place of the world, turned by `yaw`. A fallen one topples backward and sinks. */
export function stand(figure: Object3D, { phase, t, y }: OutpostEnemy, x: number, z: number, yaw: number): void {
  const fallen = phase === 'down' ? Math.min(1, 1 - t / FALL.seconds) : 0;
  figure.position.set(x, y - Math.max(0, fallen - FALL.sinksFrom) * 1.2, z);
  figure.rotation.set(-FALL.radians * fallen, yaw, 0, 'YXZ');
}
