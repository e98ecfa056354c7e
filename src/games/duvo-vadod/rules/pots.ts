import { FIXED_DT, removeBodies, wake } from '@/games/physics/engine';
import { hypot } from '@/games/seeded/maths';

import type { Draft } from './state';
import { type Ball, POCKETS } from './table';

/** How far beyond its circle a pocket pulls a ball, and the pull's acceleration in units per second squared. */
export const FUNNEL_GRAB = 0.0096;
export const FUNNEL_PULL = 11;

/** One potted ball, at the point where it entered the pocket's circle. */
export type PotEvent = { readonly x: number; readonly y: number; readonly color: number; readonly isCue: boolean };

type Point = { readonly x: number; readonly y: number };

/** Pulls in balls at the edge of a pocket, unless they roll away from it. */
export function applyFunnel(state: Draft): void {
  for (const ball of state.world.bodies) {
    for (const pocket of POCKETS) {
      const dx = pocket.x - ball.x;
      const dy = pocket.y - ball.y;
      const reach = pocket.r + FUNNEL_GRAB;
      if (Math.abs(dx) >= reach || Math.abs(dy) >= reach) continue;
      const dist = hypot(dx, dy);
      if (dist <= 0.000001 || dist >= reach) continue;
      if (!ball.sleeping && ball.vx * dx + ball.vy * dy <= 0) continue;
      wake(ball);
      ball.vx += (dx / dist) * FUNNEL_PULL * FIXED_DT;
      ball.vy += (dy / dist) * FUNNEL_PULL * FIXED_DT;
    }
  }
}

/** Removes the balls that dropped in this tick. `starts` holds the centres before the tick as x, y, x, y … */
export function capturePotted(state: Draft, starts: readonly number[]): PotEvent[] {
  const potted: PotEvent[] = [];
  const ids = new Set<number>();
  state.world.bodies.forEach((ball, i) => {
    if (ball.sleeping) return;
    const point =
      sweptPotPoint(starts[2 * i] ?? ball.x, starts[2 * i + 1] ?? ball.y, ball) ?? (isInPocket(ball) ? ball : null);
    if (!point) return;
    ids.add(ball.id);
    potted.push({ x: point.x, y: point.y, color: ball.color, isCue: ball.isCue });
  });
  removeBodies(state.world, ids);
  return potted;
}

function isInPocket(ball: Ball): boolean {
  return POCKETS.some((pocket) => hypot(ball.x - pocket.x, ball.y - pocket.y) < pocket.r);
}

/** Where a ball's path in one tick first enters a pocket. A fast ball may cross a whole pocket within a tick. */
export function sweptPotPoint(startX: number, startY: number, end: Point): Point | null {
  const dx = end.x - startX;
  const dy = end.y - startY;
  const way = dx * dx + dy * dy;
  let first = Infinity;
  for (const pocket of POCKETS) {
    const ox = startX - pocket.x;
    const oy = startY - pocket.y;
    const outside = ox * ox + oy * oy - pocket.r * pocket.r;
    if (outside < 0) return { x: startX, y: startY };
    if (way < 1e-18) continue;
    const b = 2 * (ox * dx + oy * dy);
    const disc = b * b - 4 * way * outside;
    if (disc < 0) continue;
    const t = (-b - Math.sqrt(disc)) / (2 * way);
    if (t >= 0 && t <= 1 && t < first) first = t;
  }
  return first <= 1 ? { x: startX + dx * first, y: startY + dy * first } : null;
}
