import { Resvg } from '@resvg/resvg-js';

import { font } from './faces';

/**
 * 3D shapes as signed distance fields: each gives any point's distance to its surface, negative inside. Rounding,
 * blending and cutting are then simple arithmetic on distances.
 */
export type Point = readonly [x: number, y: number, z: number];
export type Field = (x: number, y: number, z: number) => number;
/** `field` is accurate enough for ray marching. The shape lies within the sphere of radius `reach` around `at`. */
export type Solid = { readonly field: Field; readonly at: Point; readonly reach: number; readonly posed?: Posed };
type Turn = readonly [number, number, number, number, number, number, number, number, number];
/** The original shape and its transform, so that a second `place` combines into a single transform. */
type Posed = { readonly solid: Solid; readonly at: Point; readonly turn: Turn; readonly scale: number };
/** The distance to a flat outline, negative inside. */
export type Outline = (x: number, y: number) => number;

const origin: Point = [0, 0, 0];
const { abs, hypot, max, min, sqrt } = Math;
const length2 = (a: number, b: number) => sqrt(a * a + b * b);
const length3 = (a: number, b: number, c: number) => sqrt(a * a + b * b + c * c);

export const ball = (radius: number): Solid => ({
  at: origin,
  reach: radius,
  field: (x, y, z) => length3(x, y, z) - radius,
});

/** A box of full width, height and depth, its edges rounded. */
export function box(width: number, height: number, depth: number, round: number): Solid {
  const [w, h, d] = [width / 2 - round, height / 2 - round, depth / 2 - round];
  return {
    at: origin,
    reach: hypot(width, height, depth) / 2,
    field: (x, y, z) => {
      const [a, b, c] = [abs(x) - w, abs(y) - h, abs(z) - d];
      return length3(max(a, 0), max(b, 0), max(c, 0)) + min(max(a, b, c), 0) - round;
    },
  };
}

/** A round plate that faces the viewer. */
export function disc(radius: number, depth: number, round: number): Solid {
  return plate((x, y) => length2(x, y) - radius, radius, depth, round);
}

export const ring = (radius: number, thickness: number): Solid => ({
  at: origin,
  reach: radius + thickness,
  field: (x, y, z) => length2(length2(x, y) - radius, z) - thickness,
});

/** A rod with round ends, thicker or thinner towards its second end. */
export function rod(from: Point, to: Point, radius: number, radiusAtEnd = radius): Solid {
  const [ax, ay, az] = from;
  const [bx, by, bz] = [to[0] - ax, to[1] - ay, to[2] - az];
  const square = bx * bx + by * by + bz * bz;
  return {
    at: [ax + bx / 2, ay + by / 2, az + bz / 2],
    reach: sqrt(square) / 2 + max(radius, radiusAtEnd),
    field: (x, y, z) => {
      const [px, py, pz] = [x - ax, y - ay, z - az];
      const t = max(0, min(1, (px * bx + py * by + pz * bz) / square));
      return length3(px - bx * t, py - by * t, pz - bz * t) - radius + (radius - radiusAtEnd) * t;
    },
  };
}

/** A plate with the given outline, its edges rounded. */
export function plate(outline: Outline, reach: number, depth: number, round: number): Solid {
  return {
    at: origin,
    reach: hypot(reach, depth / 2),
    field: (x, y, z) => {
      const a = outline(x, y) + round;
      const b = abs(z) - depth / 2 + round;
      return length2(max(a, 0), max(b, 0)) + min(max(a, b), 0) - round;
    },
  };
}

/** A body turned on a lathe around the upright axis; `outline` reads the distance from the axis and the height. */
export const lathe = (outline: Outline, reach: number): Solid => ({
  at: origin,
  reach,
  field: (x, y, z) => outline(length2(x, z), y),
});

/** The body moved, turned (degrees about x, y, z, in that order) and scaled. */
export function place(solid: Solid, at: Point, turn: Point = origin, scale = 1): Solid {
  const [a, b, c] = turn.map((degrees) => (degrees * Math.PI) / 180) as [number, number, number];
  const [sa, ca, sb, cb, sc, cc] = [Math.sin(a), Math.cos(a), Math.sin(b), Math.cos(b), Math.sin(c), Math.cos(c)];
  const m: Turn = [
    cb * cc,
    sa * sb * cc - ca * sc,
    ca * sb * cc + sa * sc,
    cb * sc,
    sa * sb * sc + ca * cc,
    ca * sb * sc - sa * cc,
    -sb,
    sa * cb,
    ca * cb,
  ];
  const { posed } = solid;
  if (posed === undefined) return pose({ solid, at, turn: m, scale });
  return pose({
    solid: posed.solid,
    at: moved(posed.at, at, m, scale),
    turn: turned(m, posed.turn),
    scale: scale * posed.scale,
  });
}

const moved = ([x, y, z]: Point, at: Point, m: Turn, scale: number): Point => [
  at[0] + scale * (m[0] * x + m[1] * y + m[2] * z),
  at[1] + scale * (m[3] * x + m[4] * y + m[5] * z),
  at[2] + scale * (m[6] * x + m[7] * y + m[8] * z),
];

const turned = (m: Turn, n: Turn): Turn =>
  m.map((_, index) => {
    const [row, column] = [index - (index % 3), index % 3];
    return (
      (m[row] as number) * (n[column] as number) +
      (m[row + 1] as number) * (n[column + 3] as number) +
      (m[row + 2] as number) * (n[column + 6] as number)
    );
  }) as unknown as Turn;

function pose(posed: Posed): Solid {
  const { solid, at, turn, scale } = posed;
  const { field } = solid;
  const [tx, ty, tz] = at;
  const [m0, m1, m2, m3, m4, m5, m6, m7, m8] = turn;
  return {
    posed,
    at: moved(solid.at, at, turn, scale),
    reach: solid.reach * scale,
    field: (x, y, z) => {
      const px = (x - tx) / scale;
      const py = (y - ty) / scale;
      const pz = (z - tz) / scale;
      return scale * field(m0 * px + m3 * py + m6 * pz, m1 * px + m4 * py + m7 * pz, m2 * px + m5 * py + m8 * pz);
    },
  };
}

function around(solids: readonly Solid[]): Pick<Solid, 'at' | 'reach'> {
  const middle = (axis: 0 | 1 | 2) =>
    (min(...solids.map(({ at, reach }) => at[axis] - reach)) +
      max(...solids.map(({ at, reach }) => at[axis] + reach))) /
    2;
  const at: Point = [middle(0), middle(1), middle(2)];
  return {
    at,
    reach: max(
      ...solids.map((solid) => hypot(solid.at[0] - at[0], solid.at[1] - at[1], solid.at[2] - at[2]) + solid.reach),
    ),
  };
}

/** A smooth union: the shapes blend into each other over the distance `softness`. */
export function melt(softness: number, ...solids: readonly Solid[]): Solid {
  const fields = solids.map(({ field }) => field);
  return {
    ...around(solids),
    field: (x, y, z) => {
      let near = Infinity;
      for (const field of fields) {
        const next = field(x, y, z);
        const mixed = softness > 0 ? max(softness - abs(near - next), 0) / softness : 0;
        near = min(near, next) - (mixed * mixed * softness) / 4;
      }
      return near;
    },
  };
}

/** Subtracts `tool` from a shape and rounds the new edge. */
export function cut(solid: Solid, tool: Solid, softness = 0.02): Solid {
  return {
    at: solid.at,
    reach: solid.reach,
    field: (x, y, z) => {
      const a = solid.field(x, y, z);
      const b = -tool.field(x, y, z);
      const mixed = max(softness - abs(a - b), 0) / softness;
      return max(a, b) + (mixed * mixed * softness) / 4;
    },
  };
}

/** A rectangle with round corners. */
export const card =
  (width: number, height: number, corner: number): Outline =>
  (x, y) => {
    const [a, b] = [abs(x) - width / 2 + corner, abs(y) - height / 2 + corner];
    return length2(max(a, 0), max(b, 0)) + min(max(a, b), 0) - corner;
  };

const outlines = new Map<string, Outline>();

/** The outline of a drawing in SVG, scaled so that `size` of its units become 1 and centred on the middle of its view. */
export function outlineOf(drawing: string, width: number, height: number, size: number): Outline {
  const known = outlines.get(drawing) ?? traced(drawing, width, height, size);
  outlines.set(drawing, known);
  return known;
}

function traced(drawing: string, width: number, height: number, size: number): Outline {
  const margin = 0.18 * max(width, height);
  const span = max(width, height) + 2 * margin;
  const [left, top] = [width / 2 - span / 2, height / 2 - span / 2];
  const cells = 400;
  const fine = 3 * cells;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${left} ${top} ${span} ${span}">${drawing}</svg>`;
  const { pixels } = new Resvg(svg, { fitTo: { mode: 'width', value: fine }, font }).render();
  const inside = Uint8Array.from({ length: fine * fine }, (_, index) => ((pixels[index * 4 + 3] ?? 0) > 127 ? 1 : 0));
  const outward = distances(inside, 1, fine);
  const inward = distances(inside, 0, fine);
  const unit = span / fine / size;
  const grid = new Float32Array(cells * cells);
  for (let y = 0; y < fine; y += 1) {
    for (let x = 0; x < fine; x += 1) {
      const cell = ((y / 3) | 0) * cells + ((x / 3) | 0);
      const at = y * fine + x;
      grid[cell] = (grid[cell] ?? 0) + ((outward[at] ?? 0) - (inward[at] ?? 0)) * (unit / 9);
    }
  }
  // Smooths the remaining pixel steps.
  for (const step of [1, cells, 1, cells]) {
    const sharp = grid.slice();
    for (let at = step; at < grid.length - step; at += 1) {
      grid[at] = ((sharp[at - step] as number) + 2 * (sharp[at] as number) + (sharp[at + step] as number)) / 4;
    }
  }
  const perCell = (size / span) * cells;
  return (x, y) => {
    const gx = max(0, min(cells - 1.001, x * perCell + cells / 2 - 0.5));
    const gy = max(0, min(cells - 1.001, -y * perCell + cells / 2 - 0.5));
    const at = (gy | 0) * cells + (gx | 0);
    const [fx, fy] = [gx % 1, gy % 1];
    const upper = (grid[at] as number) * (1 - fx) + (grid[at + 1] as number) * fx;
    const lower = (grid[at + cells] as number) * (1 - fx) + (grid[at + cells + 1] as number) * fx;
    return upper * (1 - fy) + lower * fy;
  };
}

/** For each pixel of a square mask the distance to the nearest one that holds `wanted`: columns first, then rows. */
function distances(mask: Uint8Array, wanted: number, side: number): Float64Array {
  const far = 1e12;
  const field = Float64Array.from(mask, (value) => (value === wanted ? 0 : far));
  const line = new Float64Array(side);
  const hull = new Int32Array(side);
  const border = new Float64Array(side + 1);
  const sweep = (start: number, step: number) => {
    for (let i = 0; i < side; i += 1) line[i] = field[start + i * step] as number;
    const height = (i: number) => (line[i] as number) + i * i;
    let last = 0;
    hull[0] = 0;
    border[0] = -Infinity;
    border[1] = Infinity;
    for (let i = 1; i < side; i += 1) {
      const meet = () => (height(i) - height(hull[last] as number)) / (2 * (i - (hull[last] as number)));
      let at = meet();
      while (at <= (border[last] as number)) {
        last -= 1;
        at = meet();
      }
      last += 1;
      hull[last] = i;
      border[last] = at;
      border[last + 1] = Infinity;
    }
    for (let i = 0, k = 0; i < side; i += 1) {
      while ((border[k + 1] as number) < i) k += 1;
      const from = hull[k] as number;
      field[start + i * step] = (i - from) ** 2 + (line[from] as number);
    }
  };
  for (let x = 0; x < side; x += 1) sweep(x, side);
  for (let y = 0; y < side; y += 1) sweep(y * side, 1);
  return field.map(sqrt);
}
