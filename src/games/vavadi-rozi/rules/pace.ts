/*
 * Works out how fast the stage scrolls: a speed that grows with distance up to a limit, times one
 * factor for slow motion and one for the final minute. The factors apply after the limit, so the
 * final minute can exceed `MAX_SPEED`.
 */
import {
  FINAL_MINUTE_FROM_S,
  FINAL_MINUTE_RAMP_S,
  FINAL_MINUTE_SPEED_MULT,
  TICKS_PER_SECOND,
} from '@/games/runner-kit/rules/finalMinute';

import type { JungleDashState } from './state';

/** Speeds are in stage widths per second. */
export const BASE_SPEED = 0.342;
export const MAX_SPEED = 1.035;
/**
 * The limit is reached at a distance of about 142.6, from (1.035 - 0.342) / 0.00486.
 */
const SPEED_PER_DISTANCE = 0.004860000000000001;
/** @public */
export const SLOW_MULT = 0.55;

const FINAL_FROM_TICK = FINAL_MINUTE_FROM_S * TICKS_PER_SECOND;
const FINAL_RAMP_TICKS = FINAL_MINUTE_RAMP_S * TICKS_PER_SECOND;

export function speedAt(distance: number): number {
  return Math.min(MAX_SPEED, BASE_SPEED + distance * SPEED_PER_DISTANCE);
}

/** This game counts its last minute in ticks; the other runners do in seconds, and round differently. */
export function inFinalMinute(tickCount: number): boolean {
  return tickCount >= FINAL_FROM_TICK;
}

export function finalMinuteMult(tickCount: number): number {
  if (!inFinalMinute(tickCount)) return 1;
  return 1 + (FINAL_MINUTE_SPEED_MULT - 1) * Math.min(1, (tickCount - FINAL_FROM_TICK) / FINAL_RAMP_TICKS);
}

export function slowMult({ slowTicks }: Pick<JungleDashState, 'slowTicks'>): number {
  return slowTicks > 0 ? SLOW_MULT : 1;
}

/**
 * Without a `tickCount` the final minute is ignored.
 */
export function speedMultiplierOf(state: Pick<JungleDashState, 'slowTicks'> & { readonly tickCount?: number }): number {
  return slowMult(state) * finalMinuteMult(state.tickCount ?? 0);
}
