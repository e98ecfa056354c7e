import { hypot } from '@/games/seeded/maths';
import { FIXED_DT } from '@/play/loop/fixedDt';

import { type PhysicsBody, type PhysicsWorld, wake } from './world';

/** Called with the unit normal that points from a to b. */
export type CollisionHook = (a: PhysicsBody, b: PhysicsBody, nx: number, ny: number) => void;

/** Keeps a body inside the box, bouncing it off the walls. */
export function clampToWalls(world: PhysicsWorld, body: PhysicsBody): void {
  const { bounds, cushionRest } = world;
  const { r } = body;
  if (body.x < r) {
    body.x = r;
    body.vx = -body.vx * cushionRest;
  } else if (body.x > bounds.w - r) {
    body.x = bounds.w - r;
    body.vx = -body.vx * cushionRest;
  }
  if (world.ceiling && body.y < r) {
    body.y = r;
    body.vy = -body.vy * cushionRest;
  }
  if (body.y > bounds.h - r) {
    body.y = bounds.h - r;
    body.vy = -body.vy * cushionRest;
  }
}

/** The centres of all bodies in list order, as x, y, x, y … */
export function centres(world: PhysicsWorld): number[] {
  const list: number[] = [];
  for (const { x, y } of world.bodies) list.push(x, y);
  return list;
}

/**
 * After the bodies have moved from `starts`, finds pairs that met on the way, bounces them where they touched, and
 * moves them on for the rest of the step. Each body bounces at most once a step; the first pair in the list wins.
 */
export function resolveSweptContacts(
  world: PhysicsWorld,
  starts: readonly number[],
  onCollision?: CollisionHook,
): void {
  const { bodies } = world;
  const met: boolean[] = [];
  for (let i = 0; i < bodies.length; i += 1) {
    for (let j = i + 1; j < bodies.length && !met[i]; j += 1) {
      if (!met[j] && meet(world, starts, i, j, onCollision)) {
        met[i] = true;
        met[j] = true;
      }
    }
  }
}

function meet(
  world: PhysicsWorld,
  starts: readonly number[],
  i: number,
  j: number,
  onCollision?: CollisionHook,
): boolean {
  const a = world.bodies[i];
  const b = world.bodies[j];
  if (!a || !b || (a.sleeping && b.sleeping)) return false;
  const ax = starts[2 * i] ?? a.x;
  const ay = starts[2 * i + 1] ?? a.y;
  const bx = starts[2 * j] ?? b.x;
  const by = starts[2 * j + 1] ?? b.y;

  const dx = bx - ax;
  const dy = by - ay;
  const reach = a.r + b.r;
  const outside = dx * dx + dy * dy - reach * reach;
  if (outside < 0) return false;
  const ux = b.x - bx - (a.x - ax);
  const uy = b.y - by - (a.y - ay);
  const way = ux * ux + uy * uy;
  if (way < 1e-18) return false;
  const closing = 2 * (dx * ux + dy * uy);
  if (closing >= 0) return false;
  const disc = closing * closing - 4 * way * outside;
  if (disc < 0) return false;
  const t = (-closing - Math.sqrt(disc)) / (2 * way);
  if (!(t >= 0 && t <= 1)) return false;

  const touchAx = ax + (a.x - ax) * t;
  const touchAy = ay + (a.y - ay) * t;
  const touchBx = bx + (b.x - bx) * t;
  const touchBy = by + (b.y - by) * t;
  const apart = hypot(touchBx - touchAx, touchBy - touchAy);
  if (apart < 1e-9) return false;
  const nx = (touchBx - touchAx) / apart;
  const ny = (touchBy - touchAy) / apart;
  const vn = (a.vx - b.vx) * nx + (a.vy - b.vy) * ny;
  if (vn <= 0) return false;

  onCollision?.(a, b, nx, ny);
  const aMoves = world.wakeOnImpact || !a.sleeping;
  const bMoves = world.wakeOnImpact || !b.sleeping;
  bounce(world, a, b, nx, ny, vn, aMoves, bMoves);
  const rest = (1 - t) * FIXED_DT;
  a.x = aMoves ? touchAx + a.vx * rest : touchAx;
  a.y = aMoves ? touchAy + a.vy * rest : touchAy;
  b.x = bMoves ? touchBx + b.vx * rest : touchBx;
  b.y = bMoves ? touchBy + b.vy * rest : touchBy;
  clampToWalls(world, a);
  clampToWalls(world, b);
  return true;
}

/** Pushes overlapping bodies apart and bounces approaching ones. Walls are handled in the next step. */
export function resolveCollisions(world: PhysicsWorld, onCollision?: CollisionHook): void {
  const { bodies } = world;
  // A pass that found no contact moved nothing, so the next would find none either.
  let touched = true;
  for (let pass = 0; pass < world.iterations && touched; pass += 1) {
    touched = false;
    for (let i = 0; i < bodies.length; i += 1) {
      for (let j = i + 1; j < bodies.length; j += 1) {
        const a = bodies[i];
        const b = bodies[j];
        if (a && b && separate(world, a, b, onCollision)) touched = true;
      }
    }
  }
}

/** Resolves the contact of two bodies. Returns false when they don't touch. */
function separate(world: PhysicsWorld, a: PhysicsBody, b: PhysicsBody, onCollision?: CollisionHook): boolean {
  const dx = b.x - a.x;
  const dy = b.y - a.y;
  const reach = a.r + b.r;
  // A cheap early exit, since most pairs are far apart.
  if (Math.abs(dx) >= reach || Math.abs(dy) >= reach) return false;
  const apart = hypot(dx, dy);
  if (apart >= reach) return false;
  const nx = apart > 1e-9 ? dx / apart : 0;
  const ny = apart > 1e-9 ? dy / apart : 1;
  const depth = reach - apart;
  onCollision?.(a, b, nx, ny);

  const aSlept = a.sleeping;
  const bSlept = b.sleeping;
  if (!aSlept) {
    const share = bSlept ? depth : depth / 2;
    a.x -= nx * share;
    a.y -= ny * share;
  }
  if (!bSlept) {
    const share = aSlept ? depth : depth / 2;
    b.x += nx * share;
    b.y += ny * share;
  }
  if (depth > 0.0001 && aSlept !== bSlept) wake(aSlept ? a : b);

  const vn = (a.vx - b.vx) * nx + (a.vy - b.vy) * ny;
  if (vn > 0) bounce(world, a, b, nx, ny, vn, world.wakeOnImpact || !aSlept, world.wakeOnImpact || !bSlept);
  return true;
}

/** Exchanges speed along the normal between two bodies that close at `vn`. */
function bounce(
  world: PhysicsWorld,
  a: PhysicsBody,
  b: PhysicsBody,
  nx: number,
  ny: number,
  vn: number,
  aMoves: boolean,
  bMoves: boolean,
): void {
  if (world.wakeOnImpact) {
    if (a.sleeping) wake(a);
    if (b.sleeping) wake(b);
  }
  const impulse = ((1 + world.ballRest) / 2) * vn;
  if (aMoves) {
    a.vx -= impulse * nx;
    a.vy -= impulse * ny;
  }
  if (bMoves) {
    b.vx += impulse * nx;
    b.vy += impulse * ny;
  }
}
