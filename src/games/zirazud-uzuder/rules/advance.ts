/*
 * Advances the fight in fixed ticks. `advance` copies the state once, and the ticks then change
 * that copy in place and note what happened in one shared events object. Within a tick the timers
 * and the view come first, then the player's fire, then grenades and soldiers, and last the end of
 * the run or of the wave. During the pause between waves only the first part runs.
 */
import { clamp } from '@/games/seeded/clamp';

import { assist } from './aiming';
import { actSoldier } from './behaviour';
import { EXPOSE_S, FIRE_INTERVAL_S, FIXED_DT, MAG_SIZE, RELOAD_S, SLOT_MOVE_S, SLOT_X } from './constants';
import { type EventsDraft, noEvents, type OutpostEvents } from './events';
import { flyGrenades } from './grenades';
import { castShot, fireShot } from './shots';
import { cloneState, type Draft, endRun, type OutpostState, scoreOf } from './state';
import { turnTowardAim } from './view';
import { beginWave, checkWave, spawnNext } from './waves';

/**
 * The share of a full rise or duck that fits in one tick, so the whole movement takes `EXPOSE_S`
 * seconds.
 */
const EXPOSE_STEP = FIXED_DT / EXPOSE_S;
const SLOT_STEP = (SLOT_X * FIXED_DT) / SLOT_MOVE_S;

/** Runs up to `ticks` ticks on one copy of the state, stopping when the player goes down. */
export function advance(state: OutpostState, ticks: number): OutpostEvents {
  const next = cloneState(state);
  const events = noEvents(next);
  if (next.isOver) return events;
  for (let tick = 0; tick < ticks && !next.isOver; tick += 1) runTick(next, events);
  // Set once after the last tick; during the ticks `score` still holds the old value.
  next.score = scoreOf(next);
  return events;
}

function runTick(state: Draft, events: EventsDraft): void {
  state.tick += 1;
  // Holding the trigger brings the player up even while `duck` is set, and letting go sends him
  // back down.
  const isRising = !state.duck || state.trigger;
  state.exposed = clamp(state.exposed + (isRising ? EXPOSE_STEP : -EXPOSE_STEP), 0, 1);
  reload(state, events);
  state.fireT = Math.max(0, state.fireT - FIXED_DT);
  state.grenadeT = Math.max(0, state.grenadeT - FIXED_DT);
  state.slotCd = Math.max(0, state.slotCd - FIXED_DT);
  turnTowardAim(state);
  glideToSlot(state);
  // The wave begins on the tick that uses up the pause, but its soldiers first act on the next
  // one.
  if (state.intermission > 0) {
    state.intermission -= FIXED_DT;
    if (state.intermission <= 0) beginWave(state, events);
    return;
  }

  if (state.autoFire || state.trigger) {
    assist(state);
    fire(state, events);
  }
  flyGrenades(state, events);
  spawnNext(state);
  for (const soldier of state.enemies) actSoldier(state, soldier, events);
  // Must be read before the filter below, which may remove the fallen commander in this same tick.
  const commanderFell = state.enemies.some(({ kind, phase }) => kind === 'boss' && phase === 'down');
  if (state.enemies.some(isGone)) state.enemies = state.enemies.filter((soldier) => !isGone(soldier));
  // Comes before the wave check, so a player who falls along with the last soldier loses the run
  // and doesn't clear the wave.
  if (state.hp <= 0) {
    endRun(state);
    events.ended = true;
    return;
  }
  checkWave(state, commanderFell, events);
}

function reload(state: Draft, events: EventsDraft): void {
  if (state.reloadT > 0) {
    state.reloadT -= FIXED_DT;
    if (state.reloadT > 0) return;
    state.reloadT = 0;
    state.ammo = MAG_SIZE;
    events.reloaded = true;
  } else if (state.ammo <= 0) {
    // The magazine fills only when this time has run out. Since `reload` runs before `fire` in a
    // tick, the shot that empties it starts the reload one tick later.
    state.reloadT = RELOAD_S;
    events.reloadStarted = true;
  }
}

function glideToSlot(state: Draft): void {
  const goal = state.slot * SLOT_X;
  // Snaps to the goal once it is within one step; otherwise the player would swing around it.
  if (Math.abs(goal - state.px) <= SLOT_STEP) state.px = goal;
  else state.px += goal > state.px ? SLOT_STEP : -SLOT_STEP;
}

/** Fires when the rifle is ready: at anything while the trigger is held, otherwise only at a soldier. */
function fire(state: Draft, events: EventsDraft): void {
  // Nearly full exposure is enough, the same 0.95 from which the aim assist works.
  if (state.exposed < 0.95 || state.ammo <= 0 || state.reloadT > 0 || state.fireT > 0) return;
  const cast = castShot(state);
  // Without the trigger a shot needs a soldier in its path, so automatic fire wastes no ammunition
  // on walls.
  if (!state.trigger && !cast.enemy) return;
  fireShot(state, cast, events);
  state.fireT = FIRE_INTERVAL_S;
}

/**
 * A soldier who is down stays in the list until his timer runs out.
 */
function isGone({ phase, t }: { readonly phase: string; readonly t: number }): boolean {
  return phase === 'down' && t <= 0;
}
