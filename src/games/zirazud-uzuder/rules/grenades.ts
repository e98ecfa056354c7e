/*
 * Aims, throws and explodes the player's grenades. A throw fixes the landing place and the
 * targeted cover at that moment, then `flyGrenades` runs the fuse down and bursts the grenade
 * there, wherever the player looks by then. The burst damages soldiers first and then adds covers
 * to the `destroyed` list, which later aiming skips.
 */
import { clamp } from '@/games/seeded/clamp';
import { hypot } from '@/games/seeded/maths';

import {
  COVER_BLAST_R,
  FIXED_DT,
  GRENADE_COOLDOWN_S,
  GRENADE_DAMAGE,
  GRENADE_FUSE_S,
  GRENADE_RADIUS,
  GRENADE_RANGE,
  SLOT_X,
} from './constants';
import type { EventsDraft } from './events';
import { DESTRUCTIBLE, solidsOf } from './geometry';
import { groundT, pointOn, rayBox } from './rays';
import { damageEnemy, firstHit } from './shots';
import type { Draft, OutpostGrenade, OutpostState } from './state';
import { stationForWave } from './stations';
import { aimDir, eyePos } from './view';

type GrenadeAim = Pick<OutpostGrenade, 'x' | 'z' | 'cover'> & { readonly enemyId: number | null };

const AIM_REACH = 48;
const SHORTEST_THROW = 4;
/** Soldiers above this height are on a roof, where a blast can't reach them. */
const BLAST_HEIGHT = 0.5;

/**
 * `px` equals the slot's position exactly only when the player isn't between slots.
 */
export function canThrowGrenade({ isOver, grenadeT, intermission, px, slot }: OutpostState): boolean {
  return !isOver && grenadeT <= 0 && intermission <= 0 && px === slot * SLOT_X;
}

/** Where a grenade would explode if it were thrown now. */
export function grenadeTarget(state: OutpostState): GrenadeAim {
  const eye = eyePos(state);
  const dir = aimDir(state.yaw, state.pitch);
  let t = Math.min(groundT(eye, dir), AIM_REACH);
  let aimed: GrenadeAim | null = null;
  for (const { cover, box } of solidsOf(stationForWave(state.wave))) {
    if (cover.id !== undefined && state.destroyed.includes(cover.id)) continue;
    const boxT = rayBox(eye, dir, box);
    // `t` shrinks with each nearer box, so the last one accepted is the nearest. A miss is
    // infinite and drops out here too.
    if (boxT >= t) continue;
    t = boxT;
    // A destructible cover is targeted at its centre; anything else at the ground below the point that was hit.
    const [x, , z] = pointOn(eye, dir, t);
    aimed = DESTRUCTIBLE(cover)
      ? { x: cover.x, z: cover.z, cover: cover.id ?? null, enemyId: null }
      : { x, z, cover: null, enemyId: null };
  }
  // The search for a soldier gets the distance already cut short by covers, and a soldier found
  // takes precedence over the cover behind.
  const { enemy } = firstHit(state.enemies, eye, dir, t);
  if (enemy) return { x: enemy.x, z: enemy.z, cover: null, enemyId: enemy.id };
  if (aimed) return aimed;
  const level = hypot(dir[0], dir[2]) || 1;
  // The distance along the ray to the ground, times its level part, is the distance over the
  // ground: from 1.6 m up, with `dir[1]` at −0.1 and `level` near 0.995, about 15.9 m. A flat or
  // rising view would give a huge or negative number, so it uses the full range.
  const reach = clamp(dir[1] < -0.02 ? (eye[1] / -dir[1]) * level : GRENADE_RANGE, SHORTEST_THROW, GRENADE_RANGE);
  return { x: eye[0] + (dir[0] / level) * reach, z: eye[2] + (dir[2] / level) * reach, cover: null, enemyId: null };
}

export function throwGrenade(state: OutpostState): OutpostState {
  if (!canThrowGrenade(state)) return state;
  const { x, z, cover } = grenadeTarget(state);
  const grenade = { x, z, t: GRENADE_FUSE_S, cover, from: state.px };
  return { ...state, grenades: [...state.grenades, grenade], grenadeT: GRENADE_COOLDOWN_S };
}

export function flyGrenades(state: Draft, events: EventsDraft): void {
  if (state.grenades.length === 0) return;
  for (const grenade of state.grenades) {
    grenade.t -= FIXED_DT;
    if (grenade.t <= 0) burst(state, grenade, events);
  }
  // Removing burst grenades in the same tick keeps them from exploding twice.
  state.grenades = state.grenades.filter(({ t }) => t > 0);
}

function burst(state: Draft, { x, z, cover: aimedId }: OutpostGrenade, events: EventsDraft): void {
  events.explosions.push([x, 0, z]);
  for (const soldier of state.enemies) {
    // Damage is the same anywhere within the radius, and covers in between don't reduce it.
    if (soldier.phase === 'down' || soldier.y > BLAST_HEIGHT || hypot(soldier.x - x, soldier.z - z) > GRENADE_RADIUS)
      continue;
    damageEnemy(state, soldier, GRENADE_DAMAGE, false, events);
  }
  for (const { cover } of solidsOf(stationForWave(state.wave))) {
    const { id } = cover;
    if (id === undefined || !DESTRUCTIBLE(cover) || state.destroyed.includes(id)) continue;
    // The targeted cover goes whatever its distance; others must have their centre within the
    // blast.
    if (id !== aimedId && hypot(cover.x - x, cover.z - z) > COVER_BLAST_R) continue;
    state.destroyed = [...state.destroyed, id];
    events.destroyed.push(id);
  }
}
