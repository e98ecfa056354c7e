import { type LaneBody, type LaneRunner, standingRunner } from '@/games/runner-kit/rules/laneRunner';
import { spanForLevel } from '@/games/runner-kit/rules/laneScoring';
import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { CHASER_START } from './chaser';
import { ensurePath, firstCorridor } from './path';

export const ENGINE_VERSION = 6;

const ACTION_LOG_CAP = 800;

/** A turn, or a step to a side: -1 left, 1 right, 0 none. */
type Side = -1 | 0 | 1;

/** One straight piece of the path. Every `s` is a distance along the whole path from its start. */
export type TempleCorridor = {
  readonly id: number;
  readonly startS: number;
  readonly length: number;
  /** The `s` of the junction at its end. */
  readonly endS: number;
  /** The direction of that junction's turn; 0 until the next corridor exists. */
  turnDir: Side;
  /** Its start in the ground plane and its heading in radians. Used only for drawing. */
  readonly ox: number;
  readonly oz: number;
  readonly theta: number;
};

export type ObstacleKind = 'root' | 'beam' | 'wall';
export type PowerKind = 'magnet' | 'boost' | 'shield';

type Thing = { readonly id: number; readonly corridorId: number; readonly lane: number; readonly s: number };

export type TempleObstacle = Thing & {
  readonly kind: ObstacleKind;
  /** The runner has passed it. */
  resolved: boolean;
};

export type TempleCoin = Thing & {
  /** The height of its centre. */
  readonly y: number;
  collected: boolean;
};

/** @public */
export type TemplePowerUp = Thing & { readonly kind: PowerKind; taken: boolean };

export type TempleAction =
  | { readonly t: 'swipe'; readonly tick: number; readonly dir: Side }
  | { readonly t: 'jump' | 'slide'; readonly tick: number };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type TempleDashState = LaneBody & {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  /** `rawScore` as a whole number. */
  readonly score: number;
  readonly rawScore: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly endReason: 'fell' | 'caught' | null;
  readonly distance: number;
  /** The runner's place on the path; always the same as `distance`. */
  readonly s: number;
  /** The zero-based level; the player sees one more. */
  readonly level: number;
  readonly maxLevel: number;
  readonly nextLevelAt: number;
  readonly corridors: readonly Readonly<TempleCorridor>[];
  /** The index of the corridor that the runner is in. */
  readonly corridorIndex: number;
  /** The turn that the player has set up for the next junction. */
  readonly turnArmed: Side;
  /** How far behind the golem is. */
  readonly chaserDist: number;
  /** Always 0, since a hit either ends the run or is absorbed. Kept because stored runs and screens read it. */
  readonly stumble: number;
  /** Ticks of boost left. */
  readonly boost: number;
  readonly magnet: number;
  /** Hits that will be absorbed. */
  readonly shield: number;
  readonly obstacles: readonly Readonly<TempleObstacle>[];
  readonly coins: readonly Readonly<TempleCoin>[];
  readonly powerups: readonly Readonly<TemplePowerUp>[];
  /** The id of the next obstacle, coin or power-up. */
  readonly nextId: number;
  readonly nextCorridorId: number;
  readonly coinsCollected: number;
  readonly turnsCleared: number;
  readonly highestMilestone: number;
  readonly actionLog: readonly TempleAction[];
  readonly actionLogTruncated: boolean;
};

type Lists = {
  corridors: TempleCorridor[];
  obstacles: TempleObstacle[];
  coins: TempleCoin[];
  powerups: TemplePowerUp[];
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<TempleDashState, LaneRunner & Lists>;

export function createInitialState(best = 0, seed?: number | null): TempleDashState {
  const start = seedFrom(seed);
  const state: Draft = {
    seed: start,
    rng: start,
    version: ENGINE_VERSION,
    score: 0,
    rawScore: 0,
    best,
    isOver: false,
    endReason: null,
    tickCount: 0,
    distance: 0,
    s: 0,
    level: 0,
    maxLevel: 0,
    nextLevelAt: spanForLevel(0),
    ...standingRunner(),
    corridors: [firstCorridor()],
    corridorIndex: 0,
    turnArmed: 0,
    chaserDist: CHASER_START,
    stumble: 0,
    boost: 0,
    magnet: 0,
    shield: 0,
    obstacles: [],
    coins: [],
    powerups: [],
    nextId: 1,
    nextCorridorId: 2,
    coinsCollected: 0,
    turnsCleared: 0,
    highestMilestone: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
  ensurePath(state);
  return state;
}

/** @public */
export function resetState(state: TempleDashState): TempleDashState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is TempleDashState {
  const { version, corridors, obstacles, laneQueue, rng, score, tickCount, s, corridorIndex, laneStartedAt } =
    fieldsOf<TempleDashState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    [corridors, obstacles, laneQueue].every(Array.isArray) &&
    areNumbers(rng, score, tickCount, s, corridorIndex, laneStartedAt)
  );
}

export function cloneState(state: TempleDashState): Draft {
  return {
    ...state,
    actionLog: [...(state.actionLog ?? [])],
    laneQueue: [...(state.laneQueue ?? [])],
    corridors: copies(state.corridors),
    obstacles: copies(state.obstacles),
    coins: copies(state.coins),
    powerups: copies(state.powerups),
  };
}

/** Copies a list of records. `canResume` checks only a few fields, so the list may be missing. */
function copies<T extends object>(list: readonly T[] | undefined): T[] {
  return (list ?? []).map((item) => ({ ...item }));
}

export function pushLog(state: Draft, entry: TempleAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
