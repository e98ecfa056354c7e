import { MAG_SIZE, RELOAD_S, SLOT_COOLDOWN_S, SLOT_X, TELEGRAPH_MIN_S } from './constants';
import type { OutpostState } from './state';
import { clampPitch, clampYaw } from './view';

/** The player's inputs. One that is refused or changes nothing returns the same state object. */

/** Sets the aim; the view turns toward it during the following ticks. */
export function setAim(state: OutpostState, yaw: number, pitch: number): OutpostState {
  const aimYaw = clampYaw(yaw);
  const aimPitch = clampPitch(pitch);
  // Refuse NaN, which would stay in the view for the rest of the run.
  if (Number.isNaN(aimYaw + aimPitch) || (aimYaw === state.aimYaw && aimPitch === state.aimPitch)) return state;
  return { ...state, aimYaw, aimPitch };
}

/** Pulls or releases the trigger. Pulling it ends a duck. */
export function setTrigger(state: OutpostState, on: boolean): OutpostState {
  if (on && state.isOver) return state;
  if (state.trigger === on && !(on && state.duck)) return state;
  return { ...state, trigger: on, duck: on ? false : state.duck };
}

export function setCover(state: OutpostState, duck: boolean): OutpostState {
  if (state.isOver || state.duck === duck) return state;
  return { ...state, duck, trigger: duck ? false : state.trigger };
}

export function setAutoFire(state: OutpostState, on: boolean): OutpostState {
  return state.autoFire === on ? state : { ...state, autoFire: on };
}

export function startReload(state: OutpostState): OutpostState {
  if (state.isOver || state.reloadT > 0 || state.ammo >= MAG_SIZE || state.px !== state.slot * SLOT_X) return state;
  return { ...state, reloadT: RELOAD_S };
}

/** Moves the player to the next slot behind the wall. Soldiers who were aiming must start their aim again. */
export function stepSlot(state: OutpostState, dir: number): OutpostState {
  const slot = state.slot + dir;
  if (state.isOver || state.intermission > 0 || state.slotCd > 0 || !(slot >= -1 && slot <= 1)) return state;
  return {
    ...state,
    slot,
    slotCd: SLOT_COOLDOWN_S,
    enemies: state.enemies.map((soldier) =>
      soldier.phase === 'aim' ? { ...soldier, aimed: 0, t: Math.max(soldier.t, TELEGRAPH_MIN_S) } : soldier,
    ),
  };
}
