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

/** One straight piece of the path. Every `s` is a way along the whole path from its start. */
export type TempleCorridor = {
  readonly id: number;
  readonly startS: number;
  readonly length: number;
  /** Of the junction at its end. */
  readonly endS: number;
  /** The turn there; 0 until the next corridor is laid. */
  turnDir: Side;
  /** Where it begins in the ground plane, and its heading in radians: for the drawing only. */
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
  /** Of its centre. */
  readonly y: number;
  collected: boolean;
};

/** @public */
export type TemplePowerUp = Thing & { readonly kind: PowerKind; taken: boolean };

export type TempleAction =
  | { readonly t: 'swipe'; readonly tick: number; readonly dir: Side }
  | { readonly t: 'jump' | 'slide'; readonly tick: number };

/** The game's saved record: its field names are what the service and the phone store. */
export type TempleDashState = LaneBody & {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  /** The whole points of `rawScore`. */
  readonly score: number;
  readonly rawScore: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly endReason: 'fell' | 'caught' | null;
  readonly distance: number;
  /** The runner's place on the path; always the same as `distance`. */
  readonly s: number;
  /** From 0; the player sees one more. */
  readonly level: number;
  readonly maxLevel: number;
  readonly nextLevelAt: number;
  readonly corridors: readonly Readonly<TempleCorridor>[];
  /** The one the runner is in. */
  readonly corridorIndex: number;
  /** The turn that the player has set up for the next junction. */
  readonly turnArmed: Side;
  /** How far behind the golem is. */
  readonly chaserDist: number;
  /** Always 0: a hit ends the run or is absorbed. Stored runs and the screens know the field. */
  readonly stumble: number;
  /** Ticks left. */
  readonly boost: number;
  readonly magnet: number;
  /** Hits that will be absorbed. */
  readonly shield: number;
  readonly obstacles: readonly Readonly<TempleObstacle>[];
  readonly coins: readonly Readonly<TempleCoin>[];
  readonly powerups: readonly Readonly<TemplePowerUp>[];
  /** Of the next obstacle, coin or power-up. */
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

/** A copy that one operation still changes. */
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

/** A resumed record was checked for a few fields only; a list may be missing. */
function copies<T extends object>(list: readonly T[] | undefined): T[] {
  return (list ?? []).map((item) => ({ ...item }));
}

export function pushLog(state: Draft, entry: TempleAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
