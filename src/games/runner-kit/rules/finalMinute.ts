/** In the last minute of a round the runners speed up. */

export const TICKS_PER_SECOND = 120;
export const FINAL_MINUTE_FROM_S = 240;
/** The seconds over which the speed rises to its full final-minute multiplier. */
export const FINAL_MINUTE_RAMP_S = 10;
export const FINAL_MINUTE_SPEED_MULT = 1.25;

export function inFinalMinute(tickCount: number): boolean {
  return tickCount / TICKS_PER_SECOND > FINAL_MINUTE_FROM_S;
}

export function finalMinuteMult(tickCount: number): number {
  const seconds = tickCount / TICKS_PER_SECOND - FINAL_MINUTE_FROM_S;
  return seconds <= 0 ? 1 : 1 + (FINAL_MINUTE_SPEED_MULT - 1) * Math.min(1, seconds / FINAL_MINUTE_RAMP_S);
}
