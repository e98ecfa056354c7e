import type { Outline } from '@/games/runner-kit/rules/outlines';

/** Puts a unit outline over a box with its left bottom corner at (x, y). */
export function placeOutline(points: Outline, x: number, y: number, w: number, h: number): Outline {
  return points.map(([u, v]) => [x + u * w, y + v * h]);
}

/** Separating axis test for two convex shapes. Shapes that only touch don't overlap. */
export function polygonsOverlap(a: Outline, b: Outline): boolean {
  return !hasPartingEdge(a, a, b) && !hasPartingEdge(b, a, b);
}

function hasPartingEdge(edges: Outline, a: Outline, b: Outline): boolean {
  let from = edges.at(-1);
  for (const to of edges) {
    if (from && isApart(to[1] - from[1], from[0] - to[0], a, b)) return true;
    from = to;
  }
  return false;
}

/** Whether the projections of the two shapes onto this axis are apart. */
function isApart(axisX: number, axisY: number, a: Outline, b: Outline): boolean {
  let minA = Infinity;
  let maxA = -Infinity;
  for (const [x, y] of a) {
    const at = x * axisX + y * axisY;
    if (at < minA) minA = at;
    if (at > maxA) maxA = at;
  }
  let minB = Infinity;
  let maxB = -Infinity;
  for (const [x, y] of b) {
    const at = x * axisX + y * axisY;
    if (at < minB) minB = at;
    if (at > maxB) maxB = at;
  }
  return !(maxA > minB && maxB > minA);
}

/** Whether an outline is convex and counter-clockwise, as `polygonsOverlap` requires. */
export function isConvexCCW(points: Outline): boolean {
  const { length } = points;
  if (length < 3) return false;
  return points.every(([ax, ay], i) => {
    const [bx, by] = points[(i + 1) % length] ?? [NaN, NaN];
    const [cx, cy] = points[(i + 2) % length] ?? [NaN, NaN];
    return (bx - ax) * (cy - by) - (by - ay) * (cx - bx) > 0;
  });
}
