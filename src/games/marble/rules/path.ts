import { clamp } from '@/games/seeded/clamp';
import { atan2, cos, hypot, sin } from '@/games/seeded/maths';

/** The board is the unit square; v grows downward, so a growing angle turns clockwise on the screen. */
export type BoardPoint = { readonly u: number; readonly v: number };

/** The shooter's position, which is the centre of the spiral. */
export const PIVOT: BoardPoint = { u: 0.5, v: 0.5 };

const SPIRAL = { points: 900, turns: 2.75, startAngle: -Math.PI / 2, outerRadius: 0.46, radiusLoss: 0.36 } as const;

type TrackPath = {
  /** The path's points, from the rim to the pit. */
  readonly pts: readonly BoardPoint[];
  /** The distance along the path to each point. */
  readonly cum: readonly number[];
  readonly length: number;
};

export const PATH = buildPath();
export const PATH_LENGTH = PATH.length;

function buildPath(): TrackPath {
  const pts: BoardPoint[] = [];
  const cum: number[] = [];
  let length = 0;
  for (let i = 0; i < SPIRAL.points; i += 1) {
    const t = i / (SPIRAL.points - 1);
    const angle = SPIRAL.startAngle + 2 * Math.PI * SPIRAL.turns * t;
    const radius = SPIRAL.outerRadius - SPIRAL.radiusLoss * t;
    const point = { u: PIVOT.u + radius * cos(angle), v: PIVOT.v + radius * sin(angle) };
    const last = pts.at(-1);
    if (last) length += hypot(point.u - last.u, point.v - last.v);
    pts.push(point);
    cum.push(length);
  }
  return { pts, cum, length };
}

/** The point at distance `s` along the path, and the direction of travel there. `s` is clamped to the path's ends. */
export function pointAt(s: number): BoardPoint & { readonly angle: number } {
  const { pts, cum, length } = PATH;
  const way = clamp(s, 0, length);
  let low = 0;
  let high = cum.length - 1;
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((cum[middle] ?? 0) < way) low = middle + 1;
    else high = middle;
  }
  const i = Math.max(1, low);
  const from = pts[i - 1] ?? PIVOT;
  const to = pts[i] ?? PIVOT;
  const start = cum[i - 1] ?? 0;
  const part = (way - start) / ((cum[i] ?? 0) - start || 1e-9);
  return {
    u: from.u + (to.u - from.u) * part,
    v: from.v + (to.v - from.v) * part,
    angle: atan2(to.v - from.v, to.u - from.u),
  };
}
