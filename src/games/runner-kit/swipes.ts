/**
 * What a touch on a runner's play area means. Distances are in points from where the finger went down,
 * x to the right and y downward; speeds are those at release, in points a second.
 */

/** The sideways drag distance for the first lane change, and for each further one. */
const FIRST_LANE_PT = 24;
export const NEXT_LANE_PT = 48;
/** From this speed on a release counts as a flick. */
const FLICK_MIN_SPEED = 400;

/** The outer thirds move a lane, the middle jumps. */
export function tapAction(x: number, width: number): 'left' | 'right' | 'jump' {
  if (!(width > 0)) return 'jump';
  if (x < width / 3) return 'left';
  return x > (2 * width) / 3 ? 'right' : 'jump';
}

/**
 * How many lanes the whole drag should have moved, negative to the left. `applied` is what it has moved
 * already: a finger that comes back takes lanes back.
 */
export function lanesForDrag(dx: number, dy: number, applied: number, lanePx: number, maxLanes: number): number {
  const way = Math.abs(dx);
  if (way < FIRST_LANE_PT || (applied === 0 && !(way > Math.abs(dy)))) return 0;
  const lanes = Math.min(maxLanes, 1 + Math.floor((way - FIRST_LANE_PT) / Math.max(1, lanePx)));
  return dx < 0 ? -lanes : lanes;
}

/** Whether the drag swipes now, and to which side. `lastDx` is where its last swipe came; NaN before the first. */
export function swipeStepForDrag(dx: number, dy: number, lastDx: number, swipeMin: number): -1 | 0 | 1 {
  if (Number.isNaN(lastDx)) {
    if (Math.abs(dx) > Math.abs(dy) && Math.abs(dx) > swipeMin) return dx < 0 ? -1 : 1;
    return 0;
  }
  if (dx - lastDx > 2 * swipeMin) return 1;
  return lastDx - dx > 2 * swipeMin ? -1 : 0;
}

/** -1 for a drag upward (a jump), 1 for one downward (a slide). */
export function verticalForDrag(dx: number, dy: number, swipeMin: number): -1 | 0 | 1 {
  if (Math.abs(dy) > Math.abs(dx) && Math.abs(dy) > 1.5 * swipeMin) return dy < 0 ? -1 : 1;
  return 0;
}

/** A short quick drag still counts, unless it has done something already or its end turned back. */
export function flickForRelease(
  dx: number,
  dy: number,
  vx: number,
  vy: number,
  firedAnything: boolean,
): 'left' | 'right' | 'jump' | 'slide' | null {
  if (firedAnything) return null;
  const sideways = Math.abs(vx) >= Math.abs(vy);
  const way = sideways ? dx : dy;
  const speed = sideways ? vx : vy;
  if (Math.abs(speed) < FLICK_MIN_SPEED || way === 0 || way < 0 !== speed < 0) return null;
  if (sideways) return speed < 0 ? 'left' : 'right';
  return speed < 0 ? 'jump' : 'slide';
}
