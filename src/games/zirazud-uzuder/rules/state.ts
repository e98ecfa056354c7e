import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { ACCURACY_BONUS_MAX, ACCURACY_MIN_SHOTS, ENGINE_VERSION, MAG_SIZE, PLAYER_HP } from './constants';
import { KINDS, type OutpostEnemy, type Soldier } from './soldiers';

export type OutpostGrenade = {
  /** Where the grenade explodes. */
  readonly x: number;
  readonly z: number;
  /** Seconds until it explodes. */
  readonly t: number;
  /** The cover that it was thrown at. */
  readonly cover: number | null;
  /** The player's `px` at the throw. */
  readonly from: number;
};

/**
 * The game's state. It is saved as it is, on the phone and at the service, so its field names must not change.
 * Positions are metres from the player's place at the current station, with z growing toward the player; angles are
 * radians and times seconds.
 */
export type OutpostState = {
  readonly version: number;
  readonly seed: number;
  /** Never advanced: draws come from the seed or from a soldier's own generator. */
  readonly rng: number;
  readonly tick: number;
  readonly best: number;
  /** The current wave, from 1. */
  readonly wave: number;
  /** Where the player travels from between two waves. */
  readonly fromStation: number;
  /** Seconds until the wave begins; 0 while it is fought. */
  readonly intermission: number;
  /** Soldiers of the wave's roster placed so far; in a commander's wave 1 once the commander is there. */
  readonly spawned: number;
  /** Reinforcements that commanders called, in the whole run. */
  readonly calls: number;
  /** Soldiers killed in this wave. */
  readonly killed: number;
  readonly spawnT: number;
  readonly nextId: number;
  /** In the order of their arrival. A fallen soldier stays until its fall has ended. */
  readonly enemies: readonly OutpostEnemy[];
  readonly hp: number;
  /** From 0, ducked, to 1, standing. */
  readonly exposed: number;
  readonly duck: boolean;
  readonly trigger: boolean;
  /** The rifle fires by itself at a soldier under the crosshair. */
  readonly autoFire: boolean;
  /** Where the player looks: right of straight ahead, and up. */
  readonly yaw: number;
  readonly pitch: number;
  /** The direction that the view is turning toward. */
  readonly aimYaw: number;
  readonly aimPitch: number;
  readonly ammo: number;
  readonly reloadT: number;
  readonly fireT: number;
  readonly grenadeT: number;
  /** Grenades in flight, oldest first. */
  readonly grenades: readonly OutpostGrenade[];
  readonly px: number;
  /** The player's place behind the wall: −1, 0 or 1. */
  readonly slot: number;
  readonly slotCd: number;
  /** Ids of the covers blown up in this wave. */
  readonly destroyed: readonly number[];
  readonly shots: number;
  readonly hits: number;
  readonly headshots: number;
  readonly kills: number;
  readonly streak: number;
  readonly points: number;
  readonly penalty: number;
  readonly damageTaken: number;
  /** Both bonuses are set at the end of the run. */
  readonly accuracyBonus: number;
  readonly timeBonus: number;
  /** The number of the last commander defeated. */
  readonly commanders: number;
  readonly score: number;
  readonly isOver: boolean;
  readonly victory: boolean;
};

/** A mutable copy of the state, used while ticks run. Its other lists are replaced, never changed. */
export type Draft = DraftOf<OutpostState, { enemies: Soldier[]; grenades: DraftOf<OutpostGrenade>[] }>;

/** The view at the beginning of every wave. */
export const FRONT = { yaw: 0, pitch: -0.02, aimYaw: 0, aimPitch: -0.02 } as const;

const RISE_AGAIN_S = 0.25;

export function createInitialState(best = 0, seed?: number | null): OutpostState {
  const start = seedFrom(seed);
  return {
    version: ENGINE_VERSION,
    seed: start,
    rng: start,
    tick: 0,
    best,
    wave: 1,
    fromStation: 0,
    intermission: 1.2,
    spawned: 0,
    calls: 0,
    killed: 0,
    spawnT: 0.4,
    nextId: 1,
    enemies: [],
    hp: PLAYER_HP,
    exposed: 1,
    duck: false,
    trigger: false,
    autoFire: true,
    ...FRONT,
    ammo: MAG_SIZE,
    reloadT: 0,
    fireT: 0,
    grenadeT: 0,
    grenades: [],
    px: 0,
    slot: 0,
    slotCd: 0,
    destroyed: [],
    shots: 0,
    hits: 0,
    headshots: 0,
    kills: 0,
    streak: 0,
    points: 0,
    penalty: 0,
    damageTaken: 0,
    accuracyBonus: 0,
    timeBonus: 0,
    commanders: 0,
    score: 0,
    isOver: false,
    victory: false,
  };
}

export function canResume(snapshot: unknown): snapshot is OutpostState {
  const { version, isOver, hp, enemies, wave, commanders, yaw, aimYaw, aimPitch } = fieldsOf<OutpostState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    isOver === false &&
    typeof hp === 'number' &&
    hp > 0 &&
    Array.isArray(enemies) &&
    typeof wave === 'number' &&
    wave >= 1 &&
    areNumbers(commanders, yaw, aimYaw, aimPitch)
  );
}

/** Prepares a run to continue after a break: the player stands with no input held, and soldiers restart their aim. */
export function repairForResume(state: OutpostState): OutpostState {
  return {
    // `canResume` checks only a few fields, so fill in any that are missing.
    ...createInitialState(state.best, state.seed),
    ...state,
    enemies: state.enemies
      .filter((soldier) => soldier?.kind in KINDS)
      .map((soldier) => (soldier.phase === 'aim' ? { ...soldier, phase: 'rise', t: RISE_AGAIN_S } : soldier)),
    exposed: 1,
    duck: false,
    trigger: false,
  };
}

export function cloneState(state: OutpostState): Draft {
  return {
    ...state,
    enemies: state.enemies.map((soldier) => ({ ...soldier })),
    grenades: state.grenades.map((grenade) => ({ ...grenade })),
  };
}

export function finalizeRun(state: OutpostState): OutpostState {
  if (state.isOver) return state;
  const next = cloneState(state);
  endRun(next);
  return next;
}

export function endRun(state: Draft): void {
  state.isOver = true;
  state.victory = state.commanders > 0;
  state.trigger = false;
  state.accuracyBonus =
    state.shots >= ACCURACY_MIN_SHOTS ? Math.round((ACCURACY_BONUS_MAX * state.hits) / state.shots) : 0;
  state.timeBonus = 0;
  state.score = scoreOf(state);
  state.best = Math.max(state.best, state.score);
}

export function scoreOf({ points, accuracyBonus, timeBonus, penalty }: OutpostState): number {
  return Math.max(0, Math.round(points + accuracyBonus + timeBonus - penalty));
}

/**
 * The fraction of the player's shots that hit.
 * @public
 */
export function accuracyOf({ hits, shots }: OutpostState): number {
  return shots > 0 ? hits / shots : 0;
}
