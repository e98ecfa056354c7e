/*
 * Puts new soldiers into the wave and hands out the places they hold. `spawn` draws a place and an
 * entry, builds the soldier and sends it along a route, except a sniper, who starts hidden at its
 * post. A place is held through the soldier's own `point`, `high` or `rushAt`, so there is no
 * separate list to keep in step.
 */
import { atan2 } from '@/games/seeded/maths';
import { takeId } from '@/games/seeded/takeId';

import { COMMANDER_HP_STEP } from './constants';
import { slotDraw, soldierRng } from './draws';
import { stationGeom } from './geometry';
import { routeBetween } from './routes';
import { KINDS, type OutpostKind, type Soldier } from './soldiers';
import type { Draft, OutpostState } from './state';
import { commanderOf, stationForWave, stationOf } from './stations';

/** Spawns soldier number `n` of the wave. Returns false when no place is free. */
export function spawn(state: Draft, kind: OutpostKind, n: number): boolean {
  const { wave } = state;
  const station = stationForWave(wave);
  const { spawns, rush } = stationOf(station);
  const { points, highs } = stationGeom(station);
  const draw = slotDraw(state, wave, n, 'post');

  if (kind === 'sniper') {
    const high = freePlace(state, 'high', [...highs.keys()], draw);
    const post = highs[high];
    if (!post) return false;
    const soldier = newEnemy(state, kind, post.x, post.y, post.z, n);
    state.enemies.push({
      ...soldier,
      high,
      phase: 'cover',
      rise: 0,
      t: 0.6 + slotDraw(state, wave, n, 'cover') * 0.8,
      facing: towardPlayer(state, soldier),
    });
    return true;
  }

  const isRusher = kind === 'rusher';
  const place = isRusher ? freePlace(state, 'rushAt', [...rush.keys()], draw) : freePoint(state, kind === 'boss', draw);
  // With no free place the index is −1, which leaves the goal undefined, and the check below
  // refuses the spawn before an id is taken.
  const [goalX, goalZ] = isRusher ? (rush[place] ?? []) : [points[place]?.x, points[place]?.z];
  const [x, z] = spawns[Math.floor(slotDraw(state, wave, n, 'entry') * spawns.length)] ?? [];
  if (goalX === undefined || goalZ === undefined || x === undefined || z === undefined) return false;
  const soldier = newEnemy(state, kind, x, 0, z, n);
  // This reserves the goal from the start of the walk, so that nobody else is sent there.
  soldier[isRusher ? 'rushAt' : 'point'] = place;
  follow(soldier, routeBetween(station, x, z, goalX, goalZ));
  // The facing needs the first walk target, so it must come after `follow`.
  soldier.facing = atan2(soldier.tx - x, soldier.tz - z);
  state.enemies.push(soldier);
  return true;
}

/** A cover point that nobody holds, or −1. */
export function freePoint(state: OutpostState, forCommander: boolean, draw: number): number {
  const { points } = stationGeom(stationForWave(state.wave));
  // Filtering keeps the station's own indexes. Commanders get only reserved points, and other
  // soldiers never do.
  return freePlace(
    state,
    'point',
    [...points.keys()].filter((i) => points[i]?.boss === forCommander),
    draw,
  );
}

/**
 * Takes the first x, z pair and keeps the rest: [3, 5, 4, 9] sets the target to (3, 5) and leaves
 * [4, 9]. An empty route targets the soldier's own position, so it arrives on its next step.
 */
export function follow(soldier: Soldier, [tx = soldier.x, tz = soldier.z, ...rest]: readonly number[]): void {
  soldier.tx = tx;
  soldier.tz = tz;
  soldier.wp = rest;
}

export function towardPlayer({ px }: OutpostState, { x, z }: Soldier): number {
  // The player stands at z = 0, and the angle is measured from the +z axis toward +x.
  return atan2(px - x, 0 - z);
}

/** The first place, starting from a drawn one, that no living soldier holds; −1 when all are held. */
function freePlace(
  { enemies }: OutpostState,
  holds: 'point' | 'high' | 'rushAt',
  places: readonly number[],
  draw: number,
): number {
  // With four places, a draw of 0.5 starts at 2 and tries 2, 3, 0, 1.
  const start = Math.floor(draw * places.length);
  const inTurn = [...places.slice(start), ...places.slice(0, start)];
  return inTurn.find((place) => enemies.every((soldier) => soldier.phase === 'down' || soldier[holds] !== place)) ?? -1;
}

/**
 * A soldier starts upright, with −1 for places it doesn't hold. Each commander after the first
 * gains 8 health, so the third has 16 extra.
 */
function newEnemy(state: Draft, kind: OutpostKind, x: number, y: number, z: number, n: number): Soldier {
  return {
    rng: soldierRng(state, state.wave, n),
    id: takeId(state),
    kind,
    hp: KINDS[kind].hp + (kind === 'boss' ? COMMANDER_HP_STEP * Math.max(0, commanderOf(state.wave) - 1) : 0),
    phase: 'enter',
    t: 0,
    aimed: 0,
    shotsLeft: 0,
    x,
    y,
    z,
    facing: 0,
    rise: 1,
    tx: x,
    tz: z,
    point: -1,
    high: -1,
    rushAt: -1,
    stride: 0,
    hitT: 9,
    wp: [],
  };
}
