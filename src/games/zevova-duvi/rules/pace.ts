import { finalMinuteMult, TICKS_PER_SECOND } from '@/games/runner-kit/rules/finalMinute';

import type { TempleDashState } from './state';

/** Speeds are in track units per second. */
export const BASE_SPEED = 7.5;
export const MAX_SPEED = 18;
const SPEED_PER_UNIT = 0.013;

/** @public */
export const BOOST_MULT = 1.5;
/** @public */
export const STUMBLE_SLOW = 0.6;

/**
 * The path is generated for the speed that the runner will have this many seconds later.
 * @public
 */
export const FINAL_PLAN_AHEAD_S = 20;

/** @public */
export const TURN_WINDOW = 21;
export const TURN_SECONDS = 2.6;

type Pace = Pick<TempleDashState, 'stumble' | 'boost'>;

export function speedAt(distance: number): number {
  return Math.min(MAX_SPEED, BASE_SPEED + distance * SPEED_PER_UNIT);
}

/** The current speed, with all multipliers applied. */
export function currentSpeed(state: TempleDashState): number {
  return times(speedAt(state.distance), state, state.tickCount);
}

export function speedMultiplierOf(record: Pace & { readonly tickCount?: number }): number {
  return times(1, record, record.tickCount ?? 0);
}

/** Applies the speed multipliers. Keep their order: another order would round differently and break replays. */
function times(speed: number, { stumble, boost }: Pace, tickCount: number): number {
  return speed * (stumble > 0 ? STUMBLE_SLOW : 1) * (boost > 0 ? BOOST_MULT : 1) * finalMinuteMult(tickCount);
}

/** The future tick for whose speed the path is generated now. */
export function planTick(tickCount: number): number {
  return tickCount + FINAL_PLAN_AHEAD_S * TICKS_PER_SECOND;
}

export function planMult(tickCount: number): number {
  return finalMinuteMult(planTick(tickCount));
}

/** The last stretch before a junction, free of obstacles, in which a swipe can set up the turn. `mult` is a factor on the speed. */
export function turnWindowAt(distance: number, mult = 1): number {
  return Math.max(TURN_WINDOW, speedAt(distance) * mult * TURN_SECONDS);
}

/** The last part of the turn window, in which a swipe only sets the turn. */
export function commitWindowAt(distance: number, mult = 1): number {
  return Math.min(turnWindowAt(distance, mult), Math.max(8, speedAt(distance) * mult * 1.1));
}

/** The last part of the commit window, in which the runner leans into the turn. */
export function leanWindowAt(distance: number, mult = 1): number {
  return Math.max(3, speedAt(distance) * mult * 0.5);
}

/** The free stretch at the start of a corridor. */
export function entryPadAt(distance: number, mult: number): number {
  return Math.max(9, speedAt(distance) * mult * 0.8);
}
