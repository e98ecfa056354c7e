import { cos, hypot, sin } from '@/games/seeded/maths';

import { cueBall, objectBalls, type PoolQuestState } from './state';
import { type Ball, BALL_R, TABLE_H, TABLE_W } from './table';

type Point = { readonly x: number; readonly y: number };
type Line = readonly [from: Point, to: Point];

/** The aiming guide. It uses straight lines and ignores power, friction and pockets. */
export type AimPrediction = {
  /** The path of the cue ball's centre: to a ball, or to a rail and on from there. */
  readonly segments: readonly Line[];
  /** The cue ball's centre where it touches an object ball. */
  readonly ghost: Point | null;
  /** Where the touched ball would go. */
  readonly objectLine: Line | null;
};

const NOTHING: AimPrediction = { segments: [], ghost: null, objectLine: null };
const OBJECT_LINE_RADII = 7;
/** The longest path that is shown after a bounce. */
const BOUNCE_LENGTH = 0.7;
const LOW = BALL_R;
const RIGHT = TABLE_W - BALL_R;
const BOTTOM = TABLE_H - BALL_R;

export function predictAim(state: PoolQuestState, angle: number): AimPrediction {
  const cue = cueBall(state);
  if (!cue || state.moving || state.isOver) return NOTHING;
  const balls = objectBalls(state);
  const from = { x: cue.x, y: cue.y };
  const dx = cos(angle);
  const dy = sin(angle);

  const rail = rayToRail(from.x, from.y, dx, dy);
  const hit = rayToBalls(from.x, from.y, dx, dy, balls);
  if (hit && hit.t <= rail.t) {
    const ghost = along(from, dx, dy, hit.t);
    return { segments: [[from, ghost]], ghost, objectLine: objectLine(ghost, hit.ball) };
  }

  const bounce = along(from, dx, dy, rail.t);
  const outX = rail.isEnd ? -dx : dx;
  const outY = rail.isEnd ? dy : -dy;
  const length = Math.min(BOUNCE_LENGTH, rayToRail(bounce.x, bounce.y, outX, outY).t);
  const second = rayToBalls(bounce.x, bounce.y, outX, outY, balls);
  if (second && second.t <= length) {
    const ghost = along(bounce, outX, outY, second.t);
    return {
      segments: [
        [from, bounce],
        [bounce, ghost],
      ],
      ghost,
      objectLine: objectLine(ghost, second.ball),
    };
  }
  return {
    segments: [
      [from, bounce],
      [bounce, along(bounce, outX, outY, length)],
    ],
    ghost: null,
    objectLine: null,
  };
}

/** The first ball that a ball moving along a unit direction touches, and how far its centre travels until then. */
export function rayToBalls(
  ox: number,
  oy: number,
  dx: number,
  dy: number,
  balls: readonly Readonly<Ball>[],
): { readonly t: number; readonly ball: Readonly<Ball> } | null {
  let first: { t: number; ball: Readonly<Ball> } | null = null;
  for (const ball of balls) {
    const px = ox - ball.x;
    const py = oy - ball.y;
    const b = 2 * (px * dx + py * dy);
    const disc = b * b - 4 * (px * px + py * py - 4 * BALL_R * BALL_R);
    if (disc < 0) continue;
    const t = (-b - Math.sqrt(disc)) / 2;
    if (t > 0.0001 && t < (first?.t ?? Infinity)) first = { t, ball };
  }
  return first;
}

/** The distance to the nearest rail along a direction. `isEnd` is true for a short rail, and for an exact corner. */
function rayToRail(x: number, y: number, dx: number, dy: number): { readonly t: number; readonly isEnd: boolean } {
  const tx = wayTo(x, dx, RIGHT);
  const ty = wayTo(y, dy, BOTTOM);
  return { t: Math.min(tx, ty), isEnd: tx <= ty };
}

function wayTo(from: number, direction: number, high: number): number {
  if (direction > 0.000001) return (high - from) / direction;
  return direction < -0.000001 ? (LOW - from) / direction : Infinity;
}

function objectLine(ghost: Point, ball: Point): Line {
  const length = hypot(ball.x - ghost.x, ball.y - ghost.y) || 1;
  const ux = (ball.x - ghost.x) / length;
  const uy = (ball.y - ghost.y) / length;
  return [
    { x: ball.x, y: ball.y },
    { x: ball.x + ux * OBJECT_LINE_RADII * BALL_R, y: ball.y + uy * OBJECT_LINE_RADII * BALL_R },
  ];
}

function along({ x, y }: Point, dx: number, dy: number, t: number): Point {
  return { x: x + dx * t, y: y + dy * t };
}
