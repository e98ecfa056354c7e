import { canStep, stepLane, takeOff } from '@/games/runner-kit/rules/laneRunner';

import { cloneState, type NovaRushState, pushLog } from './state';

/** The player's actions. One that changes nothing returns the same state object. */

export const JUMP_V = 23.75;
/** @public */
export const SLIDE_TICKS = 78;
export const SURGE_FULL = 100;
/** @public */
export const SURGE_TICKS = 240;

export const SHIELD_CAP = 2;
export const MAGNET_TICKS = 720;
export const SLOW_TICKS = 480;

/** Moves one lane: `dir` is -1 for left and 1 for right. */
export function moveLane(state: NovaRushState, dir: number): NovaRushState {
  if (state.isOver || !canStep(state, dir)) return state;
  const next = cloneState(state);
  stepLane(next, dir);
  pushLog(next, { t: 'lane', tick: next.tickCount, dir });
  return next;
}

export function jump(state: NovaRushState): NovaRushState {
  if (state.isOver || !state.onGround) return state;
  const next = cloneState(state);
  takeOff(next, JUMP_V);
  pushLog(next, { t: 'jump', tick: next.tickCount });
  return next;
}

/** Starts a slide. In the air the jump continues, with the sliding body's height. */
export function slide(state: NovaRushState): NovaRushState {
  if (state.isOver) return state;
  const next = cloneState(state);
  next.slide = SLIDE_TICKS;
  pushLog(next, { t: 'slide', tick: next.tickCount });
  return next;
}

export function canSurge(state: NovaRushState): boolean {
  return !state.isOver && !state.surging && state.surgeMeter >= SURGE_FULL;
}

export function surge(state: NovaRushState): NovaRushState {
  if (!canSurge(state)) return state;
  const next = cloneState(state);
  next.surging = true;
  next.surgeTicks = SURGE_TICKS;
  next.surgeMeter = 0;
  pushLog(next, { t: 'surge', tick: next.tickCount });
  return next;
}

export function boosterShield(state: NovaRushState): NovaRushState {
  return boosted(state, { shieldCharges: Math.min(SHIELD_CAP, state.shieldCharges + 1) });
}

/** A second magnet or slow-time booster restarts its duration. */
export function boosterMagnet(state: NovaRushState): NovaRushState {
  return boosted(state, { magnetTicks: MAGNET_TICKS });
}

export function boosterSlow(state: NovaRushState): NovaRushState {
  return boosted(state, { slowTicks: SLOW_TICKS });
}

function boosted(state: NovaRushState, changes: Partial<NovaRushState>): NovaRushState {
  return state.isOver ? state : { ...cloneState(state), ...changes };
}
