import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { spanForLevel } from './scoring';

export const ENGINE_VERSION = 11;

const ACTION_LOG_CAP = 600;
const FIRST_SPAWN = 0.7;

/** x is a left edge, in stage widths from the stage's left; `bottom` a height above the ground. */
type Box = { readonly id: number; x: number; readonly w: number; readonly bottom: number; readonly h: number };

export type JungleObstacle = Box & {
  readonly kind: 'ground' | 'air';
  /** The runner has passed it. */
  passed: boolean;
  /** It has hit the runner; it never hits again. */
  struck?: boolean;
};

export type JunglePickup = Box & { readonly kind: 'star' | 'gem'; taken: boolean; missed: boolean };

export type JungleAction =
  | { readonly t: 'jump'; readonly tick: number }
  | { readonly t: 'duck'; readonly tick: number; readonly on: boolean };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type JungleDashState = {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  readonly score: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly tickCount: number;
  readonly distance: number;
  /** The zero-based level; the player sees one more. */
  readonly level: number;
  readonly maxLevel: number;
  readonly nextLevelAt: number;
  /** Points from levels and pickups. */
  readonly bonusScore: number;
  readonly shieldCharges: number;
  readonly slowTicks: number;
  /** The height of the runner's feet above the ground. */
  readonly runnerY: number;
  readonly runnerVY: number;
  readonly onGround: boolean;
  readonly ducking: boolean;
  /** Ticks left of the duck's minimum duration. */
  readonly duckHold: number;
  /** The player holds the duck input. */
  readonly duckHeld: boolean;
  /** Obstacles and pickups are both listed in the order in which they spawned. */
  readonly obstacles: readonly Readonly<JungleObstacle>[];
  /** The id of the next obstacle or pickup. */
  readonly nextId: number;
  /** The distance left until the next obstacle. */
  readonly spawnCountdown: number;
  /** The move that the latest obstacle needs. */
  readonly lastDemand: 'jump' | 'duck';
  readonly pickups: readonly Readonly<JunglePickup>[];
  /** Pickups in a row without a miss. */
  readonly combo: number;
  readonly bestCombo: number;
  readonly pickupsTaken: number;
  /** Obstacles passed. */
  readonly cleared: number;
  readonly highestMilestone: number;
  readonly actionLog: readonly JungleAction[];
  readonly actionLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<JungleDashState, { obstacles: JungleObstacle[]; pickups: JunglePickup[] }>;

export function createInitialState(best = 0, seed?: number | null): JungleDashState {
  const start = seedFrom(seed);
  return {
    seed: start,
    rng: start,
    version: ENGINE_VERSION,
    score: 0,
    best,
    isOver: false,
    tickCount: 0,
    distance: 0,
    level: 0,
    maxLevel: 0,
    nextLevelAt: spanForLevel(0),
    bonusScore: 0,
    shieldCharges: 0,
    slowTicks: 0,
    runnerY: 0,
    runnerVY: 0,
    onGround: true,
    ducking: false,
    duckHold: 0,
    duckHeld: false,
    obstacles: [],
    nextId: 1,
    spawnCountdown: FIRST_SPAWN,
    lastDemand: 'jump',
    pickups: [],
    combo: 0,
    bestCombo: 0,
    pickupsTaken: 0,
    cleared: 0,
    highestMilestone: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
}

/** @public */
export function resetState(state: JungleDashState): JungleDashState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is JungleDashState {
  const { version, obstacles, pickups, rng, score, tickCount } = fieldsOf<JungleDashState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    Array.isArray(obstacles) &&
    Array.isArray(pickups) &&
    areNumbers(rng, score, tickCount)
  );
}

export function cloneState(state: JungleDashState): Draft {
  return {
    ...state,
    actionLog: [...(state.actionLog ?? [])],
    obstacles: state.obstacles.map((obstacle) => ({ ...obstacle })),
    pickups: state.pickups.map((pickup) => ({ ...pickup })),
  };
}

export function pushLog(state: Draft, entry: JungleAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
