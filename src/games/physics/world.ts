import { hypot } from '@/games/seeded/maths';

/** One circle. Every body counts as of equal mass, whatever its radius. */
export type PhysicsBody = {
  readonly id: number;
  x: number;
  y: number;
  /** Velocity in units per second. */
  vx: number;
  vy: number;
  readonly r: number;
  sleeping: boolean;
  /** The number of consecutive steps in which the body was slower than `sleepSpeed`. */
  restTicks: number;
};

export type WorldConfig = {
  /** x grows to the right, y downward. */
  readonly bounds: { readonly w: number; readonly h: number };
  readonly gravity: number;
  /** Restitution: the fraction of speed that is kept in a bounce off a wall, and off another body. */
  readonly cushionRest: number;
  readonly ballRest: number;
  /** The factor applied to the velocity at each step. */
  readonly damping: number;
  readonly sleepSpeed: number;
  readonly sleepTicks: number;
  /** The number of passes per step that push overlapping bodies apart. */
  readonly iterations: number;
  readonly wakeOnImpact: boolean;
  /** Whether there is a wall at y = 0. */
  readonly ceiling?: boolean;
  /** Whether bodies that would pass through each other within a step meet where they touch. */
  readonly contactAtImpact?: boolean;
};

/** Bodies are sorted by ascending id, and every pass visits them in that order. */
export type PhysicsWorld<Body extends PhysicsBody = PhysicsBody> = WorldConfig & { bodies: Body[] };

/** @public */
export const DEFAULT_CONFIG: WorldConfig = {
  bounds: { w: 1, h: 1.4 },
  gravity: 9,
  cushionRest: 0.2,
  ballRest: 0.1,
  damping: 0.995,
  sleepSpeed: 0.02,
  sleepTicks: 18,
  iterations: 4,
  wakeOnImpact: false,
};

export function createWorld<Body extends PhysicsBody>(
  config: Partial<WorldConfig> = {},
  bodies: readonly Body[] = [],
): PhysicsWorld<Body> {
  return {
    ...DEFAULT_CONFIG,
    ...config,
    bounds: { ...(config.bounds ?? DEFAULT_CONFIG.bounds) },
    bodies: [...bodies].sort((a, b) => a.id - b.id),
  };
}

export function addBody<Body extends PhysicsBody>(world: PhysicsWorld<Body>, body: Body): void {
  const next = world.bodies.findIndex(({ id }) => id > body.id);
  world.bodies.splice(next < 0 ? world.bodies.length : next, 0, body);
}

export function removeBodies(world: PhysicsWorld, ids: ReadonlySet<number>): void {
  if (ids.size > 0) world.bodies = world.bodies.filter(({ id }) => !ids.has(id));
}

export function wake(body: PhysicsBody): void {
  body.sleeping = false;
  body.restTicks = 0;
}

export function speed(body: PhysicsBody): number {
  return hypot(body.vx, body.vy);
}

/** @public */
export function distance(a: PhysicsBody, b: PhysicsBody): number {
  return hypot(b.x - a.x, b.y - a.y);
}

/**
 * The gap between two bodies; negative when they overlap.
 * @public
 */
export function gap(a: PhysicsBody, b: PhysicsBody): number {
  return distance(a, b) - (a.r + b.r);
}
