import { finalMinuteMult } from '@/games/runner-kit/rules/finalMinute';

import type { NovaRushState } from './state';

/** Speeds are in track units per second. */
export const BASE_SPEED = 8.04678;
export const MAX_SPEED = 17.2431;
const SPEED_PER_UNIT = 0.01685992;

/** @public */
export const LEVEL_SPEED_CAP = 1.65;
/** @public */
export const SLOW_MULT = 0.55;
export const SURGE_SPEED_MULT = 1.5;
/** From this zero-based level on, a surge adds less speed, because the run is fast already. */
export const SURGE_LATE_FROM_LEVEL_INDEX = 6;
export const SURGE_LATE_MULT = 1.25;

type Pace = Pick<NovaRushState, 'level' | 'surging' | 'slowTicks'>;

export function speedAt(distance: number): number {
  return Math.min(MAX_SPEED, BASE_SPEED + distance * SPEED_PER_UNIT);
}

export function levelSpeedMult(level: number): number {
  return Math.max(0, level) === 0 ? 1 : Math.min(LEVEL_SPEED_CAP, 1.1 + 0.05 * (level - 1));
}

/** @public */
export function surgeMultFor(level: number): number {
  return level >= SURGE_LATE_FROM_LEVEL_INDEX ? SURGE_LATE_MULT : SURGE_SPEED_MULT;
}

/** The current speed, with all multipliers applied. */
export function currentSpeed(state: NovaRushState): number {
  return times(speedAt(state.distance) * levelSpeedMult(state.level), state, state.tickCount);
}

export function speedMultiplierOf(state: Pace & { readonly tickCount?: number }): number {
  return times(levelSpeedMult(state.level), state, state.tickCount ?? 0);
}

/** Applies the speed multipliers. Keep their order: another order would round differently and break replays. */
function times(speed: number, { level, surging, slowTicks }: Pace, tickCount: number): number {
  return speed * (surging ? surgeMultFor(level) : 1) * (slowTicks > 0 ? SLOW_MULT : 1) * finalMinuteMult(tickCount);
}
