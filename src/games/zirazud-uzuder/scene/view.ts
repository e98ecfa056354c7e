import { Vector3 } from 'three';

import {
  type OutpostState,
  type OutpostStation,
  stationForWave,
  stationOf,
  STATIONS,
  travelProgress,
} from '@/games/zirazud-uzuder/engine';

import type { ArenaName } from './arena/arenaLooks';

/** What all parts of the scene know of the current frame. One record, rewritten on every frame. */
export type View = {
  /** The duration of this frame and of all frames so far, in seconds. */
  dt: number;
  clock: number;
  /** The wave's station: soldiers and grenades are placed from its origin. */
  station: OutpostStation;
  /** On the way to another arena this is still the old one. */
  arena: ArenaName;
  /** Where the player stands in the world, and how far a step lifts the eye. */
  x: number;
  z: number;
  bob: number;
  /** The camera's place, its shake included. */
  readonly eye: Vector3;
};

/** Shares of the way to another arena: the view is black at `darkest`, and clear again `clearing` later. */
const FADE = { darkest: 0.35, clearing: 0.25 } as const;
const WALK_IN_M = 10;
const STEP_HEIGHT_M = 0.05;

export function createView(): View {
  return { dt: 0, clock: 0, station: stationOf(0), arena: 'city', x: 0, z: 0, bob: 0, eye: new Vector3() };
}

/** Puts the player at the wave's station, or on the way there. */
export function travel(view: View, state: OutpostState): void {
  const to = stationOf(stationForWave(state.wave));
  const from = origin(state);
  const p = travelProgress(state);
  view.station = to;
  view.arena = to.arena;
  view.x = to.wx + state.px;
  view.z = to.wz;
  view.bob = 0;
  if (p >= 1) return;
  if (from.arena === to.arena) {
    const left = 1 - ease(p);
    view.x += (from.wx - to.wx) * left;
    view.z += (from.wz - to.wz) * left;
    view.bob = Math.sin(9 * Math.PI * p) * STEP_HEIGHT_M * Math.sin(Math.PI * p);
  } else if (p < FADE.darkest) {
    view.arena = from.arena;
    view.x = from.wx + state.px;
    view.z = from.wz;
  } else {
    const walked = ease((p - FADE.darkest) / (1 - FADE.darkest));
    view.z += WALK_IN_M * (1 - walked);
    view.bob = Math.sin(7 * Math.PI * walked) * STEP_HEIGHT_M * (1 - walked);
  }
}

/** How black the view is on the way to another arena, from 0 to 1. */
export function transitionFade(state: OutpostState): number {
  const p = travelProgress(state);
  if (p >= 1 || origin(state).arena === stationOf(stationForWave(state.wave)).arena) return 0;
  return p < FADE.darkest ? p / FADE.darkest : Math.max(0, 1 - (p - FADE.darkest) / FADE.clearing);
}

/** Soldiers and grenades belong to the wave's arena. */
export function isFightShown({ arena, station }: View): boolean {
  return arena === station.arena;
}

function origin({ fromStation, wave }: OutpostState): OutpostStation {
  return STATIONS[fromStation] ?? stationOf(stationForWave(wave));
}

function ease(x: number): number {
  return x < 0.5 ? 2 * x * x : 1 - (2 - 2 * x) ** 2 / 2;
}
