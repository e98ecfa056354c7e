import type { Vector3 } from 'three';

import type { TempleCorridor } from '@/games/zevova-duvi/engine';

export const LANE_WIDTH = 2.2;

/** Writes into `point` the place in a corridor at `s` along the whole path and `lanes` to the right of its middle. */
export function pathPoint(point: Vector3, { ox, oz, theta, startS }: TempleCorridor, s: number, lanes: number): void {
  const along = s - startS;
  const across = lanes * LANE_WIDTH;
  const sin = Math.sin(theta);
  const cos = Math.cos(theta);
  point.set(ox + sin * along + cos * across, 0, oz - cos * along + sin * across);
}
