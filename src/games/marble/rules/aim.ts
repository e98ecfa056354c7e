import { hypot } from '@/games/seeded/maths';

import { type BoardPoint, PIVOT, pointAt } from './path';
import type { MarbleRecord } from './state';

/** A shot can hit marbles within `halfWidth` of its line, between these distances from the shooter. */
const CORRIDOR = { from: 0.032, to: 0.62, halfWidth: 0.06 } as const;
/** When the corridor is empty, a marble this close to the aim point is hit. */
const NEAR_AIM = 0.056;
const BLAST_REACH = 0.072;

/** The unit vector from the shooter to (u, v); the zero vector when that is the shooter itself. */
export function directionTo(u: number, v: number): BoardPoint {
  const length = hypot(u - PIVOT.u, v - PIVOT.v) || 1e-9;
  return { u: (u - PIVOT.u) / length, v: (v - PIVOT.v) / length };
}

/** How far along a direction from the shooter a point lies. */
export function wayAlong(point: BoardPoint, direction: BoardPoint): number {
  return (point.u - PIVOT.u) * direction.u + (point.v - PIVOT.v) * direction.v;
}

/** The index of the marble that a shot toward (u, v) hits, or -1: the one in its corridor nearest the aim point. */
export function rayHit(chain: readonly MarbleRecord[], u: number, v: number): number {
  const direction = directionTo(u, v);
  const onLine = nearest(chain, u, v, (point) => {
    const way = wayAlong(point, direction);
    const side = Math.abs((point.u - PIVOT.u) * direction.v - (point.v - PIVOT.v) * direction.u);
    return way >= CORRIDOR.from && way <= CORRIDOR.to && side <= CORRIDOR.halfWidth;
  });
  if (onLine.index >= 0) return onLine.index;
  const any = nearest(chain, u, v);
  return any.distance <= NEAR_AIM ? any.index : -1;
}

/** The index of the marble that a blast at (u, v) hits, or -1. */
export function nearestMarble(chain: readonly MarbleRecord[], u: number, v: number): number {
  const { index, distance } = nearest(chain, u, v);
  return distance < BLAST_REACH ? index : -1;
}

function nearest(
  chain: readonly MarbleRecord[],
  u: number,
  v: number,
  counts: (point: BoardPoint) => boolean = () => true,
) {
  let index = -1;
  let distance = Infinity;
  chain.forEach(({ s }, i) => {
    const point = pointAt(s);
    const away = hypot(point.u - u, point.v - v);
    if (away < distance && counts(point)) {
      index = i;
      distance = away;
    }
  });
  return { index, distance };
}
