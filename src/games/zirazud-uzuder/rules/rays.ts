import { type Box, solidsOf } from './geometry';

export type Vector = readonly [x: number, y: number, z: number];

/**
 * The part of a ray that lies within all slabs tested so far. Shared by all tests, so that a tick allocates nothing.
 */
const stretch = { near: 0, far: 0 };

/** The distance for a ray that hits nothing. */
const NEVER = Infinity;

/** The distance at which a ray enters the box: 0 from inside, infinite when it misses. */
export function rayBox(origin: Vector, dir: Vector, box: Box): number {
  stretch.near = 0;
  stretch.far = NEVER;
  const meets =
    narrow(origin[0], dir[0], box.x0, box.x1) &&
    narrow(origin[1], dir[1], box.y0, box.y1) &&
    narrow(origin[2], dir[2], box.z0, box.z1);
  return meets ? stretch.near : NEVER;
}

/** Whether the segment between two ground points crosses the box's footprint, grown by `margin`. */
export function wayMeets(x0: number, z0: number, x1: number, z1: number, box: Box, margin: number): boolean {
  stretch.near = 0;
  stretch.far = 1;
  return narrow(x0, x1 - x0, box.x0 - margin, box.x1 + margin) && narrow(z0, z1 - z0, box.z0 - margin, box.z1 + margin);
}

/** How far the ray goes until it meets the ground. */
export function groundT(origin: Vector, dir: Vector): number {
  return dir[1] < -0.000001 ? -origin[1] / dir[1] : NEVER;
}

/** How far the ray goes until it meets the ground or what stands at the station. */
export function occlusionT(station: number, origin: Vector, dir: Vector, destroyed: readonly number[] = []): number {
  let t = groundT(origin, dir);
  for (const { cover, box } of solidsOf(station)) {
    if (cover.id !== undefined && destroyed.includes(cover.id)) continue;
    const boxT = rayBox(origin, dir, box);
    if (boxT < t) t = boxT;
  }
  return t;
}

export function visibleFrom(
  station: number,
  eye: Vector,
  x: number,
  y: number,
  z: number,
  destroyed?: readonly number[],
): boolean {
  const { dist, dir } = lineTo(eye, [x, y, z]);
  return occlusionT(station, eye, dir, destroyed) > dist - 0.05;
}

/** The distance between two points and the unit direction from the first to the second. */
export function lineTo(from: Vector, to: Vector): { readonly dist: number; readonly dir: Vector } {
  const dx = to[0] - from[0];
  const dy = to[1] - from[1];
  const dz = to[2] - from[2];
  const dist = Math.sqrt(dx * dx + dy * dy + dz * dz);
  const size = dist || 1;
  return { dist, dir: [dx / size, dy / size, dz / size] };
}

export function pointOn(origin: Vector, dir: Vector, t: number): Vector {
  return [origin[0] + dir[0] * t, origin[1] + dir[1] * t, origin[2] + dir[2] * t];
}

export function dot(a: Vector, b: Vector): number {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

/**
 * Narrows `stretch` to the part between `low` and `high` on one axis. Returns false when nothing is left. It runs
 * hundreds of times a tick, so it uses comparisons instead of function calls.
 */
function narrow(origin: number, dir: number, low: number, high: number): boolean {
  if (dir > -1e-9 && dir < 1e-9) return origin >= low && origin <= high;
  const a = (low - origin) / dir;
  const b = (high - origin) / dir;
  const near = a < b ? a : b;
  const far = a < b ? b : a;
  if (near > stretch.near) stretch.near = near;
  if (far < stretch.far) stretch.far = far;
  return stretch.near <= stretch.far;
}
