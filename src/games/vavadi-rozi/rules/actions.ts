import { cloneState, type JungleDashState, pushLog } from './state';

/** The player's actions. One that changes nothing answers the given record itself. */

/** Upward, in heights a second. */
export const JUMP_V = 3.57;
/** @public */
export const DUCK_MIN_TICKS = 60;
export const SHIELD_CAP = 2;
export const SLOW_TICKS = 480;

/** Only from the ground. It ends a duck. */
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

/** Letting go does not end the duck by itself: it lasts its shortest time. */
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

/** A second use starts the time again. */
export function boosterSlow(state: JungleDashState): JungleDashState {
  return state.isOver ? state : { ...cloneState(state), slowTicks: SLOW_TICKS };
}
