import { addBody } from '@/games/physics/engine';
import { clamp } from '@/games/seeded/clamp';
import { drawRng, shuffleBy } from '@/games/seeded/generator';
import { hypot } from '@/games/seeded/maths';
import { takeId } from '@/games/seeded/takeId';

import type { Draft } from './state';
import { type Ball, BALL_R, CUE_SPOT, POCKETS, TABLE_H, TABLE_W } from './table';

type Point = { readonly x: number; readonly y: number };

/** Object balls lie to the right of the head spot, their centres at least this far from the rails. */
const MARGIN = 3 * BALL_R;
const FIRST = { x: 0.46 * TABLE_W, y: MARGIN } as const;
const LAST = { x: TABLE_W - MARGIN, y: TABLE_H - MARGIN } as const;
const GRID_STEP = 2.7 * BALL_R;
/** The largest random offset. Two neighbours offset toward each other still keep a tenth of a radius apart. */
const JITTER = (GRID_STEP - 2.1 * BALL_R) / 2;
const POCKET_CLEARANCE = 1.6 * BALL_R;
const CUE_CLEARANCE = 6 * BALL_R;

const COLORS = 6;
/** Where the search for a free spot for the cue ball continues after it has reached the left rail. */
const FAR_SPOT_X = 0.3 * TABLE_W;
const SPOT_MOVES = 40;

export function ballsForLevel(level: number): number {
  return level + 1;
}

/** Clears the table and sets up a level. */
export function rackLevel(state: Draft, level: number): void {
  state.world.bodies = [];
  state.level = level;
  state.ballsThisLevel = ballsForLevel(level);
  state.ballsPottedThisLevel = 0;
  buildRack(state, state.ballsThisLevel);
  spotCue(state);
}

/** Places the object balls on shuffled grid points, each with a small random offset. */
export function buildRack(state: Draft, count: number): void {
  const random = () => drawRng(state);
  let placed = 0;
  for (const point of shuffleBy(gridPoints(), random)) {
    if (placed >= count) break;
    const x = clamp(point.x + (random() * 2 - 1) * JITTER, MARGIN, LAST.x);
    const y = clamp(point.y + (random() * 2 - 1) * JITTER, MARGIN, LAST.y);
    if (!farFromPockets(x, y) || hypot(x - CUE_SPOT.x, y - CUE_SPOT.y) < CUE_CLEARANCE) continue;
    addObjectBall(state, x, y, placed);
    placed += 1;
  }
  for (let { y } = FIRST; placed < count; placed += 1, y += GRID_STEP)
    addObjectBall(state, LAST.x, Math.min(LAST.y, y), placed);
}

function addObjectBall(state: Draft, x: number, y: number, order: number): void {
  addBody(state.world, ballAt(x, y, { id: takeId(state), color: (order % COLORS) + 1, isCue: false }));
}

function ballAt(x: number, y: number, kind: Pick<Ball, 'id' | 'color' | 'isCue'>): Ball {
  return { ...kind, x, y, vx: 0, vy: 0, r: BALL_R, sleeping: false, restTicks: 0 };
}

/**
 * The grid points, column by column. Keep the repeated addition: multiplying would round differently and change every
 * rack.
 */
function gridPoints(): Point[] {
  const points: Point[] = [];
  for (let { x } = FIRST; x <= LAST.x; x += GRID_STEP) {
    for (let { y } = FIRST; y <= LAST.y; y += GRID_STEP) points.push({ x, y });
  }
  return points;
}

export function farFromPockets(x: number, y: number): boolean {
  return POCKETS.every((pocket) => hypot(x - pocket.x, y - pocket.y) > pocket.r + POCKET_CLEARANCE);
}

/** Places the cue ball on the head spot, or on the next free place to its left. */
export function spotCue(state: Draft): void {
  const { y } = CUE_SPOT;
  let x: number = CUE_SPOT.x;
  const isBlocked = () => state.world.bodies.some((ball) => !ball.isCue && hypot(ball.x - x, ball.y - y) < MARGIN);
  for (let moves = 0; moves < SPOT_MOVES && isBlocked(); moves += 1) {
    x -= BALL_R;
    if (x < MARGIN) x = FAR_SPOT_X;
  }
  addBody(state.world, ballAt(x, y, { id: 0, color: 0, isCue: true }));
}
