import { finalMinuteMult } from '@/games/runner-kit/rules/finalMinute';
import { canStep, laneBeside, stepLane, takeOff } from '@/games/runner-kit/rules/laneRunner';

import { commitWindowAt, turnWindowAt } from './pace';
import { cloneState, pushLog, type TempleCorridor, type TempleDashState } from './state';

/** The player's actions. One that changes nothing returns the same state object. */

export const JUMP_V = 15;
/** @public */
export const SLIDE_TICKS = 86;

export function currentCorridor(state: TempleDashState): Readonly<TempleCorridor> | undefined {
  return state.corridors[state.corridorIndex];
}

export function distanceToJunction(state: TempleDashState): number {
  return (currentCorridor(state)?.endS ?? Infinity) - state.s;
}

/**
 * To the left (-1) or the right (1). Far from a junction it changes the lane; near it, a swipe toward the
 * corner also sets up the turn; right before it, any swipe does nothing but set the turn.
 */
export function swipe(state: TempleDashState, dir: -1 | 1): TempleDashState {
  if (state.isOver) return state;
  const ahead = distanceToJunction(state);
  const mult = finalMinuteMult(state.tickCount);
  const commits = ahead >= 0 && ahead <= commitWindowAt(state.distance, mult);
  const towardCorner =
    ahead >= 0 && ahead <= turnWindowAt(state.distance, mult) && currentCorridor(state)?.turnDir === dir;
  const turns = commits || towardCorner;
  const moves = !commits && !(towardCorner && laneBeside(state.lane, dir) === state.lane) && canStep(state, dir);
  const arms = turns && state.turnArmed !== dir;
  if (!moves && !arms) return state;

  const next = cloneState(state);
  if (moves) stepLane(next, dir);
  if (arms) next.turnArmed = dir;
  pushLog(next, { t: 'swipe', tick: next.tickCount, dir });
  return next;
}

export function jump(state: TempleDashState): TempleDashState {
  if (state.isOver || !state.onGround) return state;
  const next = cloneState(state);
  takeOff(next, JUMP_V);
  pushLog(next, { t: 'jump', tick: next.tickCount });
  return next;
}

/** Starts a slide. In the air the jump continues, with the sliding body's height. */
export function slide(state: TempleDashState): TempleDashState {
  if (state.isOver) return state;
  const next = cloneState(state);
  next.slide = SLIDE_TICKS;
  pushLog(next, { t: 'slide', tick: next.tickCount });
  return next;
}
