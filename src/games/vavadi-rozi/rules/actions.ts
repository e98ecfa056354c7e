import { cloneState, type JungleDashState, pushLog } from './state';

/** The player's actions. One that changes nothing returns the same state object. */

/** The upward speed at take-off, in height units per second. */
export const JUMP_V = 3.57;
/** @public */
export const DUCK_MIN_TICKS = 60;
export const SHIELD_CAP = 2;
export const SLOW_TICKS = 480;

/** Jumps, which is possible only from the ground and ends a duck. */
export function jump(state: JungleDashState): JungleDashState {
  if (state.isOver || !state.onGround) return state;
  const next = cloneState(state);
  next.runnerVY = JUMP_V;
  next.onGround = false;
  next.ducking = false;
  next.duckHeld = false;
  next.duckHold = 0;
  pushLog(next, { t: 'jump', tick: next.tickCount });
  return next;
}

/** Presses or releases the duck input. After a release the duck still lasts its minimum time. */
export function setDuck(state: JungleDashState, on: boolean): JungleDashState {
  if (state.isOver || state.duckHeld === on) return state;
  const next = cloneState(state);
  next.duckHeld = on;
  if (on) {
    next.ducking = true;
    next.duckHold = DUCK_MIN_TICKS;
  }
  pushLog(next, { t: 'duck', tick: next.tickCount, on });
  return next;
}

export function boosterShield(state: JungleDashState): JungleDashState {
  if (state.isOver) return state;
  return { ...cloneState(state), shieldCharges: Math.min(SHIELD_CAP, state.shieldCharges + 1) };
}

/** Starts slow motion. A second use restarts its duration. */
export function boosterSlow(state: JungleDashState): JungleDashState {
  return state.isOver ? state : { ...cloneState(state), slowTicks: SLOW_TICKS };
}
