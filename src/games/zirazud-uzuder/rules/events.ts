import type { Vector } from './rays';
import type { HitPart } from './soldiers';
import type { Draft, OutpostState } from './state';

type PlayerShot = {
  readonly to: Vector;
  readonly hit: HitPart | null;
  readonly enemyId: number | null;
  /** The shot stopped at a cover, a building or the ground. */
  readonly onCover: boolean;
};
/** `at` is the centre of the soldier's torso; `head` is true for a kill by a head hit. */
type Kill = { readonly at: Vector; readonly points: number; readonly head: boolean; readonly enemyId: number };
type Damage = { readonly amount: number; readonly fromId: number; readonly aimedS: number };

type Lists = {
  shots: PlayerShot[];
  kills: Kill[];
  explosions: Vector[];
  /** Ids of covers blown up. */
  destroyed: number[];
  /** Soldiers' rounds that hit the player, and those that did not. */
  damage: Damage[];
  blocked: { readonly fromId: number }[];
};

type Single = {
  waveCleared: number | null;
  /** The number of the commander that fell. */
  commanderDown: number | null;
  waveStarted: number | null;
  reloaded: boolean;
  /** An automatic reload began because the magazine ran empty. */
  reloadStarted: boolean;
  /** The player went down. */
  ended: boolean;
};

/** What happened in a batch of ticks, in order, and the state after it. */
export type OutpostEvents = { readonly state: OutpostState } & {
  readonly [Key in keyof Lists]: readonly Lists[Key][number][];
} & Readonly<Single>;

/** The mutable form of `OutpostEvents`, filled while the ticks run. */
export type EventsDraft = { readonly state: Draft } & Lists & Single;

export function noEvents(state: Draft): EventsDraft {
  return {
    state,
    shots: [],
    kills: [],
    explosions: [],
    destroyed: [],
    damage: [],
    blocked: [],
    waveCleared: null,
    commanderDown: null,
    waveStarted: null,
    reloaded: false,
    reloadStarted: false,
    ended: false,
  };
}
