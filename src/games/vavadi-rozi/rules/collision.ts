/*
 * Decides whether the runner meets an object, in two stages. `touches` compares upright boxes and
 * is enough for pickups; `hits` goes on to compare convex outlines, scaled into the same boxes,
 * for obstacles. Both take the runner's height from `runnerHeight`, so box and outline shrink
 * together in a duck.
 */
import {
  OBSTACLE_OUTLINES,
  type Outline,
  RUNNER_FALLING,
  RUNNER_GROUND,
  RUNNER_RISING,
} from '@/games/runner-kit/rules/outlines';

import { placeOutline, polygonsOverlap } from './polygons';
import type { JungleDashState, JungleObstacle } from './state';

/** The x of the runner's centre, in stage widths. */
export const RUNNER_X = 0.18;
/** @public */
export const RUNNER_W = 0.062;
/** @public */
export const RUNNER_H_STAND = 0.27;
/** @public */
export const RUNNER_H_DUCK = 0.12;

/**
 * The runner never moves sideways, so the edges are constants: 0.149 on the left and 0.211 on the
 * right.
 */
export const RUNNER_LEFT = RUNNER_X - RUNNER_W / 2;
const RUNNER_RIGHT = RUNNER_X + RUNNER_W / 2;

type Runner = Pick<JungleDashState, 'runnerY' | 'runnerVY' | 'onGround' | 'ducking'>;
type Box = { readonly x: number; readonly w: number; readonly bottom: number; readonly h: number };

/** A duck in the air makes the runner fall faster, not smaller. */
function runnerHeight({ ducking, onGround }: Runner): number {
  return ducking && onGround ? RUNNER_H_DUCK : RUNNER_H_STAND;
}

export function runnerBox(state: Runner): {
  readonly x0: number;
  readonly x1: number;
  readonly y0: number;
  readonly y1: number;
} {
  return { x0: RUNNER_LEFT, x1: RUNNER_RIGHT, y0: state.runnerY, y1: state.runnerY + runnerHeight(state) };
}

/**
 * The comparisons are strict, so boxes that only share an edge do not touch.
 */
export function touches(state: Runner, { x, w, bottom, h }: Box): boolean {
  return (
    RUNNER_LEFT < x + w &&
    RUNNER_RIGHT > x &&
    state.runnerY < bottom + h &&
    state.runnerY + runnerHeight(state) > bottom
  );
}

/** How an obstacle looks, and so which outline it has. */
export function obstacleVisual({ kind, id }: Pick<JungleObstacle, 'kind' | 'id'>): 'vine' | 'rock' | 'log' {
  if (kind === 'air') return 'vine';
  // The look follows from the id alone, so it needs no field in the state and no random draw.
  return id % 2 === 1 ? 'rock' : 'log';
}

export function obstacleOutline(obstacle: Readonly<JungleObstacle>): Outline {
  const { x, bottom, w, h } = obstacle;
  return placeOutline(OBSTACLE_OUTLINES[obstacleVisual(obstacle)], x, bottom, w, h);
}

export function runnerOutline(state: Runner): Outline {
  // At the very top, with a speed of exactly 0, the falling outline applies.
  const inAir = state.runnerVY > 0 ? RUNNER_RISING : RUNNER_FALLING;
  return placeOutline(
    state.onGround ? RUNNER_GROUND : inAir,
    RUNNER_LEFT,
    state.runnerY,
    RUNNER_W,
    runnerHeight(state),
  );
}

export function hits(state: Runner, obstacle: Readonly<JungleObstacle>): boolean {
  // The cheap box test runs first, so outlines are built only for an obstacle that is already
  // close.
  return touches(state, obstacle) && polygonsOverlap(runnerOutline(state), obstacleOutline(obstacle));
}
