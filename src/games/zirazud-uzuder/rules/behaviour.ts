/*
 * Drives one soldier through its phases, a fixed tick at a time. `actSoldier` counts the phase
 * timer `t` down and switches on `phase`, from walking in through cover, rising, aiming and
 * recovering, and back again; a soldier that is down does nothing. Rounds change the player's
 * health, penalty and streak in the shared draft, and leave a record in the events. Random choices
 * draw on the soldier itself, so the order of the draws is part of the outcome.
 */
import { drawRng } from '@/games/seeded/generator';
import { atan2, hypot } from '@/games/seeded/maths';

import { DAMAGE_PENALTY, FIXED_DT } from './constants';
import type { EventsDraft } from './events';
import { stationGeom } from './geometry';
import { follow, freePoint, towardPlayer } from './placing';
import { enemyLineClear } from './returnFire';
import { routeBetween } from './routes';
import { aimSecondsFor, KINDS, shotDamage, type Soldier } from './soldiers';
import type { Draft } from './state';
import { stationForWave } from './stations';

/** How much `rise` changes in one tick, where 1 is the whole way from crouching to standing. */
const RISE_STEP = FIXED_DT / 0.25;
const RISE_S = 0.25;
const BURST_GAP_S = 0.16;
const MOVE_CHANCE = 0.3;

/** One tick of one soldier: it walks in, takes cover, rises, aims, fires and begins again. */
export function actSoldier(state: Draft, soldier: Soldier, events: EventsDraft): void {
  soldier.hitT += FIXED_DT;
  soldier.t -= FIXED_DT;
  switch (soldier.phase) {
    case 'enter':
      stand(soldier);
      if (moveToward(soldier, KINDS[soldier.kind].speed * FIXED_DT)) arrive(state, soldier);
      break;
    case 'cover':
      soldier.rise = Math.max(0, soldier.rise - RISE_STEP);
      if (soldier.t <= 0) enterPhase(soldier, 'rise', RISE_S);
      break;
    case 'rise':
      stand(soldier);
      soldier.facing = towardPlayer(state, soldier);
      // Both conditions count: a soldier from cover must reach full height, while a rusher arrives
      // upright and waits for the timer alone.
      if (soldier.t > 0 || soldier.rise < 1) break;
      enterPhase(soldier, 'aim', aimSecondsFor(soldier.kind, state.wave));
      soldier.aimed = 0;
      soldier.shotsLeft = KINDS[soldier.kind].burst;
      break;
    case 'aim':
      soldier.aimed += FIXED_DT;
      soldier.facing = towardPlayer(state, soldier);
      if (soldier.t > 0) break;
      fireAtPlayer(state, soldier, events);
      soldier.shotsLeft -= 1;
      // The phase stays `aim` between rounds, so `aimed` keeps growing and later rounds of a burst
      // report a longer aim, unless `stepSlot` resets it.
      if (soldier.shotsLeft > 0) soldier.t = BURST_GAP_S;
      else enterPhase(soldier, 'recover', KINDS[soldier.kind].recoverS);
      break;
    case 'recover':
      if (soldier.t <= 0) recover(state, soldier);
      break;
    case 'down':
      break;
  }
}

function enterPhase(soldier: Soldier, phase: Soldier['phase'], t: number): void {
  soldier.phase = phase;
  soldier.t = t;
}

function stand(soldier: Soldier): void {
  soldier.rise = Math.min(1, soldier.rise + RISE_STEP);
}

/** Moves a soldier `step` metres toward its walk target. Returns true when it has arrived. */
function moveToward(soldier: Soldier, step: number): boolean {
  const dx = soldier.tx - soldier.x;
  const dz = soldier.tz - soldier.z;
  const way = hypot(dx, dz);
  // This also catches a distance of 0, which would divide by zero below.
  if (way <= step) {
    soldier.x = soldier.tx;
    soldier.z = soldier.tz;
    soldier.stride += way;
    return true;
  }
  soldier.x += (dx / way) * step;
  soldier.z += (dz / way) * step;
  soldier.stride += step;
  soldier.facing = atan2(dx, dz);
  return false;
}

function arrive(state: Draft, soldier: Soldier): void {
  // `wp` holds the remaining corners as flat x, z pairs. The phase stays `enter` until the last
  // one is reached.
  if (soldier.wp.length > 0) {
    follow(soldier, soldier.wp);
    return;
  }
  soldier.facing = towardPlayer(state, soldier);
  if (soldier.kind === 'rusher') enterPhase(soldier, 'rise', 0.2);
  else enterPhase(soldier, 'cover', 0.4 + drawRng(soldier) * 0.9);
}

function fireAtPlayer(state: Draft, soldier: Soldier, events: EventsDraft): void {
  // A round that can't hit is still spent: the caller lowers `shotsLeft` either way.
  if (state.exposed <= 0.5 || !enemyLineClear(state, soldier)) {
    events.blocked.push({ fromId: soldier.id });
    return;
  }
  const amount = shotDamage(soldier.kind, state.wave);
  state.hp = Math.max(0, state.hp - amount);
  state.damageTaken += amount;
  state.penalty += DAMAGE_PENALTY;
  // A hit halves the streak, rounded down: 7 becomes 3, and 1 becomes 0.
  state.streak = Math.floor(state.streak / 2);
  events.damage.push({ amount, fromId: soldier.id, aimedS: soldier.aimed });
}

/** After its burst: a rusher stays up, the others hide, and some change their cover. */
function recover(state: Draft, soldier: Soldier): void {
  if (soldier.kind === 'rusher') {
    enterPhase(soldier, 'rise', 0.55);
    return;
  }
  const staysPut = soldier.kind === 'sniper' || soldier.kind === 'boss';
  if (!staysPut && drawRng(soldier) < MOVE_CHANCE && changeCover(state, soldier)) return;
  // In wave 1 this gives 0.7 to 2.28 s of cover; from wave 5 on, 0.7 to 1.8 s.
  enterPhase(soldier, 'cover', 0.7 + drawRng(soldier) * (1.7 - 0.12 * Math.min(state.wave, 5)));
}

function changeCover(state: Draft, soldier: Soldier): boolean {
  const station = stationForWave(state.wave);
  // The soldier still holds its old point here, so the draw can't return that one. When all are
  // held, the −1 finds no point and the soldier goes back into cover.
  const place = freePoint(state, false, drawRng(soldier));
  const point = stationGeom(station).points[place];
  if (!point) return false;
  soldier.point = place;
  soldier.phase = 'enter';
  follow(soldier, routeBetween(station, soldier.x, soldier.z, point.x, point.z));
  return true;
}
