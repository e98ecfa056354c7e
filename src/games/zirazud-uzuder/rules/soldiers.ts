import type { DraftOf } from '@/games/seeded/draftOf';
import { cos, sin } from '@/games/seeded/maths';

import { TELEGRAPH_MIN_S } from './constants';
import type { Box } from './geometry';
import { dot, rayBox, type Vector } from './rays';

type SoldierKind = {
  readonly hp: number;
  readonly aimS: number;
  /** The damage of one shot. */
  readonly damage: number;
  /** Rounds fired per aim. */
  readonly burst: number;
  /** The multiplier on the points for a kill. */
  readonly value: number;
  /** The body's height and width, relative to a rifleman's. */
  readonly scale: number;
  readonly girth: number;
  /** Walking speed in metres per second. */
  readonly speed: number;
  readonly recoverS: number;
};

export const KINDS = {
  rifleman: { hp: 3, aimS: 0.74, damage: 6, burst: 1, value: 1, scale: 1, girth: 1, speed: 3.6, recoverS: 0.5 },
  rusher: { hp: 2, aimS: 0.55, damage: 5, burst: 1, value: 1, scale: 0.97, girth: 0.95, speed: 5.4, recoverS: 0.55 },
  sniper: { hp: 2, aimS: 1.12, damage: 13, burst: 1, value: 1.5, scale: 1, girth: 0.95, speed: 0, recoverS: 0.4 },
  heavy: { hp: 7, aimS: 0.88, damage: 8, burst: 1, value: 2, scale: 1.1, girth: 1.3, speed: 2.6, recoverS: 0.6 },
  /** The commander. */
  boss: { hp: 36, aimS: 0.85, damage: 8, burst: 3, value: 10, scale: 1.22, girth: 1.4, speed: 2.4, recoverS: 0.75 },
} as const satisfies Record<string, SoldierKind>;

export type OutpostKind = keyof typeof KINDS;

export type OutpostEnemy = {
  /** The soldier's own generator, so that its choices don't depend on what the player does to others. */
  readonly rng: number;
  readonly id: number;
  readonly kind: OutpostKind;
  readonly hp: number;
  readonly phase: 'enter' | 'cover' | 'rise' | 'aim' | 'recover' | 'down';
  /** Seconds left in the current phase, if that phase is timed. */
  readonly t: number;
  /** Seconds spent in the current aim. */
  readonly aimed: number;
  /** Shots left in the current burst. */
  readonly shotsLeft: number;
  /** The position of its feet. */
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** It looks along (sin, cos) of this angle in x and z. */
  readonly facing: number;
  /** From 0, crouched, to 1, standing. */
  readonly rise: number;
  /** The point that it is walking to now, and its further waypoints as x, z, x, z, … */
  readonly tx: number;
  readonly tz: number;
  /** The station's cover point, high post or rush point that it holds; −1 for none. */
  readonly point: number;
  readonly high: number;
  readonly rushAt: number;
  /** Metres walked. */
  readonly stride: number;
  /** Seconds since it was last hit. */
  readonly hitT: number;
  readonly wp: readonly number[];
};

/** A mutable soldier, used while ticks run. */
export type Soldier = DraftOf<OutpostEnemy>;

/** Its hit shapes, in its own frame: feet at the origin, z ahead, x to its right. */
export type SoldierParts = {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly facing: number;
  readonly head: { readonly cx: number; readonly cy: number; readonly cz: number; readonly r: number };
  readonly torso: Box;
  readonly legs: Box;
};

export type HitPart = 'head' | 'body';

/** @public */
export const WAVE3_AIM_MUL = 1.05;
/** @public */
export const WAVE3_DAMAGE_MUL = 0.95;
const FALL_S = 1.1;

/** How long a soldier aims before it fires: shorter with every wave up to the sixth. */
export function aimSecondsFor(kind: OutpostKind, wave: number): number {
  return Math.max(
    TELEGRAPH_MIN_S,
    KINDS[kind].aimS * (wave === 3 ? WAVE3_AIM_MUL : 1) * (1 - 0.03 * Math.max(0, Math.min(wave, 6) - 1)),
  );
}

export function shotDamage(kind: OutpostKind, wave: number): number {
  return Math.round(KINDS[kind].damage * (wave === 3 ? WAVE3_DAMAGE_MUL : 1) * 10) / 10;
}

export function enemyParts(soldier: OutpostEnemy): SoldierParts {
  const { x, y, z, facing } = soldier;
  const { scale, girth } = KINDS[soldier.kind];
  const hips = hipHeight(soldier);
  return {
    x,
    y,
    z,
    facing,
    head: { cx: 0, cy: headHeight(soldier), cz: 0.02, r: 0.13 * scale },
    torso: {
      x0: -0.24 * girth,
      x1: 0.24 * girth,
      y0: hips,
      y1: shoulderHeight(soldier),
      z0: -0.15 * girth,
      z1: 0.17 * girth,
    },
    legs: { x0: -0.18 * girth, x1: 0.18 * girth, y0: 0, y1: hips, z0: -0.14, z1: 0.14 },
  };
}

export function torsoCentre(soldier: OutpostEnemy): Vector {
  return [soldier.x, soldier.y + (hipHeight(soldier) + shoulderHeight(soldier)) / 2, soldier.z];
}

export function headCentre(soldier: OutpostEnemy): Vector {
  return [soldier.x, soldier.y + headHeight(soldier), soldier.z];
}

export function muzzleHeight(soldier: OutpostEnemy): number {
  return heightOf(soldier, 0.82, 1.54);
}

/** Where the laser and the muzzle flash begin. */
export function enemyMuzzle(soldier: OutpostEnemy): Vector {
  const { x, y, z, facing, kind } = soldier;
  const side = 0.12 * KINDS[kind].girth;
  const ahead = 0.62;
  const c = cos(facing);
  const s = sin(facing);
  return [x + side * c + ahead * s, y + muzzleHeight(soldier), z - side * s + ahead * c];
}

/** Where a ray with a unit direction hits a soldier. */
export function rayEnemy(
  origin: Vector,
  dir: Vector,
  parts: SoldierParts,
): { readonly t: number; readonly part: HitPart } | null {
  const c = cos(parts.facing);
  const s = sin(parts.facing);
  const dx = origin[0] - parts.x;
  const dz = origin[2] - parts.z;
  const from: Vector = [dx * c - dz * s, origin[1] - parts.y, dx * s + dz * c];
  const along: Vector = [dir[0] * c - dir[2] * s, dir[1], dir[0] * s + dir[2] * c];

  const headT = raySphere(from, along, parts.head);
  const bodyT = Math.min(rayBox(from, along, parts.torso), rayBox(from, along, parts.legs));
  if (headT === Infinity && bodyT === Infinity) return null;
  return headT <= bodyT ? { t: headT, part: 'head' } : { t: bodyT, part: 'body' };
}

/** Takes a soldier down, which frees its place at once. */
export function fall(soldier: Soldier): void {
  soldier.phase = 'down';
  soldier.t = FALL_S;
  soldier.point = -1;
  soldier.high = -1;
  soldier.rushAt = -1;
}

function hipHeight(soldier: OutpostEnemy): number {
  return heightOf(soldier, 0.4, 0.86);
}

function shoulderHeight(soldier: OutpostEnemy): number {
  return heightOf(soldier, 0.82, 1.45);
}

function headHeight(soldier: OutpostEnemy): number {
  return heightOf(soldier, 0.95, 1.62);
}

/** A height between crouching and standing. Crouched heights are the same for all kinds. */
function heightOf({ kind, rise }: OutpostEnemy, crouched: number, standing: number): number {
  return crouched + (standing * KINDS[kind].scale - crouched) * rise;
}

/** The distance at which a ray hits a sphere. A ray that starts inside it misses. */
function raySphere(origin: Vector, dir: Vector, { cx, cy, cz, r }: SoldierParts['head']): number {
  const offset: Vector = [origin[0] - cx, origin[1] - cy, origin[2] - cz];
  const b = dot(offset, dir);
  const disc = b * b - (dot(offset, offset) - r * r);
  if (disc < 0) return Infinity;
  const t = -b - Math.sqrt(disc);
  return t >= 0 ? t : Infinity;
}
