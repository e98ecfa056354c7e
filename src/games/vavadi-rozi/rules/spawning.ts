import { drawRng } from '@/games/seeded/generator';
import { takeId } from '@/games/seeded/takeId';

import { inFinalMinute } from './pace';
import type { Draft } from './state';

/** Below this distance every obstacle stands on the ground. */
export const AIR_AFTER_DISTANCE = 3;
/**
 * The last level, from 0, at which vines may be short.
 * @public
 */
export const HIGH_VINE_LAST_LEVEL0 = 10;
export const AIR_BOTTOM = 0.16;
export const AIR_W = 0.15;
export const AIR_H = 0.19;
/** @public */
export const AIR_H_HIGH = 0.15;

/** @public */
export const STAR_W = 0.06;
/** @public */
export const STAR_H = 0.14;
/** @public */
export const STAR_BOTTOM = 0.75;
/** @public */
export const GEM_W = 0.05;
/** @public */
export const GEM_H = 0.07;
/** @public */
export const GEM_BOTTOM = 0.02;

/** The least time, in seconds, that the player gets for an obstacle. */
export const JUMP_SECONDS_FLOOR = 1.09;
export const DUCK_SECONDS_FLOOR = 0.6;
export const GAP_MIN = 0.648;

const SPAWN_X = 1.08;
const MAX_JITTER = 0.49500000000000005;
const GEM_ROOM = 0.3;

export function airChanceFor(level: number): number {
  return Math.min(0.55, 0.42 + Math.max(0, level) * 0.02);
}

export function jumpSecondsFor(level: number): number {
  return Math.max(JUMP_SECONDS_FLOOR, 1.15 - Math.max(0, level) * 0.01);
}

export function duckSecondsFor(level: number): number {
  return Math.max(DUCK_SECONDS_FLOOR, 0.7 - Math.max(0, level) * 0.01);
}

/** Scales the random part of the gap between obstacles; it shrinks at later levels. */
export function jitterScaleFor(level: number): number {
  return level < 6 ? 1 : Math.max(0.35, 1 - (level - 6 + 1) * 0.1);
}

/**
 * Spawns an obstacle, perhaps with a star above it. Every draw is made even when its result is unused, so that later
 * draws don't shift.
 */
export function spawnObstacle(state: Draft): void {
  const isAir = drawRng(state) < airChanceFor(state.level) && state.distance >= AIR_AFTER_DISTANCE;
  const isShort = drawRng(state) < 0.5 && state.level <= HIGH_VINE_LAST_LEVEL0;
  const size = isAir
    ? { w: AIR_W, bottom: AIR_BOTTOM, h: isShort ? AIR_H_HIGH : AIR_H }
    : { w: 0.081 + drawRng(state) * (0.135 - 0.081), bottom: 0, h: 0.216 + drawRng(state) * (0.36 - 0.216) };
  state.obstacles.push({ id: takeId(state), kind: isAir ? 'air' : 'ground', x: SPAWN_X, ...size, passed: false });

  if (drawRng(state) < 0.55 && !isAir) {
    addPickup(state, { kind: 'star', x: SPAWN_X + size.w / 2 - STAR_W / 2, w: STAR_W, bottom: STAR_BOTTOM, h: STAR_H });
  }
  state.lastDemand = isAir ? 'duck' : 'jump';
}

/** The distance from the obstacle just spawned to the next, at the given speed. It advances the state's generator. */
export function gapFor(state: Draft, speed: number): number {
  const drawn = drawRng(state) * MAX_JITTER * jitterScaleFor(state.level);
  const jitter = inFinalMinute(state.tickCount) ? 0 : drawn;
  const seconds = state.lastDemand === 'duck' ? duckSecondsFor(state.level) : jumpSecondsFor(state.level);
  return Math.max(GAP_MIN, speed * seconds + jitter);
}

/** May place a gem in the middle of the gap after the latest obstacle; `room` is the distance to the next one. */
export function maybeSpawnGem(state: Draft, room: number): void {
  const drawn = drawRng(state);
  const latest = state.obstacles.at(-1);
  if (!latest) return;
  const free = room - latest.w;
  if (drawn >= 0.6 || free < GEM_ROOM) return;
  addPickup(state, {
    kind: 'gem',
    x: latest.x + latest.w + free / 2 - GEM_W / 2,
    w: GEM_W,
    bottom: GEM_BOTTOM,
    h: GEM_H,
  });
}

type Pickup = Draft['pickups'][number];

function addPickup(state: Draft, pickup: Omit<Pickup, 'id' | 'taken' | 'missed'>): void {
  state.pickups.push({ id: takeId(state), ...pickup, taken: false, missed: false });
}
