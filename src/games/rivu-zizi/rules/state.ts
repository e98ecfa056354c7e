import { type LaneBody, type LaneRunner, standingRunner } from '@/games/runner-kit/rules/laneRunner';
import { spanForLevel } from '@/games/runner-kit/rules/laneScoring';
import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

export const ENGINE_VERSION = 8;

const ACTION_LOG_CAP = 800;
const FIRST_SPAWN = 6;

export type ObstacleKind = 'shard' | 'beam' | 'wall';
export type Demand = 'jump' | 'slide' | 'lane';

/** z is how far ahead of the runner a thing is. */
export type NovaObstacle = {
  readonly id: number;
  readonly kind: ObstacleKind;
  readonly lane: number;
  z: number;
  readonly depth: number;
  /** The runner has passed it. */
  passed: boolean;
  /** A surge or a shield destroyed it. */
  smashed: boolean;
};

export type StardustMote = {
  readonly id: number;
  readonly lane: number;
  z: number;
  /** The height of its centre. */
  readonly y: number;
  collected: boolean;
};

export type NovaAction =
  | { readonly t: 'lane'; readonly tick: number; readonly dir: number }
  | { readonly t: 'jump' | 'slide' | 'surge'; readonly tick: number };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type NovaRushState = LaneBody & {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  /** `rawScore` as a whole number. */
  readonly score: number;
  readonly rawScore: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly distance: number;
  /** The zero-based level; the player sees one more. */
  readonly level: number;
  readonly maxLevel: number;
  readonly nextLevelAt: number;
  readonly shieldCharges: number;
  readonly magnetTicks: number;
  readonly slowTicks: number;
  readonly surgeMeter: number;
  readonly surging: boolean;
  readonly surgeTicks: number;
  /** Obstacles and motes are both listed in the order in which they spawned. */
  readonly obstacles: readonly Readonly<NovaObstacle>[];
  readonly motes: readonly Readonly<StardustMote>[];
  /** The id of the next obstacle or mote. */
  readonly nextId: number;
  /** The distance left until the next row or cluster. */
  readonly spawnCountdown: number;
  /** The move that the latest row needs. */
  readonly lastDemand: Demand;
  /** Obstacles passed. */
  readonly cleared: number;
  readonly collected: number;
  readonly highestMilestone: number;
  readonly actionLog: readonly NovaAction[];
  readonly actionLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<NovaRushState, LaneRunner & { obstacles: NovaObstacle[]; motes: StardustMote[] }>;

export function createInitialState(best = 0, seed?: number | null): NovaRushState {
  const start = seedFrom(seed);
  return {
    seed: start,
    rng: start,
    version: ENGINE_VERSION,
    score: 0,
    rawScore: 0,
    best,
    isOver: false,
    tickCount: 0,
    distance: 0,
    level: 0,
    maxLevel: 0,
    nextLevelAt: spanForLevel(0),
    shieldCharges: 0,
    magnetTicks: 0,
    slowTicks: 0,
    ...standingRunner(),
    surgeMeter: 0,
    surging: false,
    surgeTicks: 0,
    obstacles: [],
    motes: [],
    nextId: 1,
    spawnCountdown: FIRST_SPAWN,
    lastDemand: 'jump',
    cleared: 0,
    collected: 0,
    highestMilestone: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
}

/** @public */
export function resetState(state: NovaRushState): NovaRushState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is NovaRushState {
  const { version, obstacles, motes, laneQueue, rng, score, tickCount, lane, laneStartedAt } =
    fieldsOf<NovaRushState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    [obstacles, motes, laneQueue].every(Array.isArray) &&
    areNumbers(rng, score, tickCount, lane, laneStartedAt)
  );
}

export function cloneState(state: NovaRushState): Draft {
  return {
    ...state,
    actionLog: [...(state.actionLog ?? [])],
    laneQueue: [...(state.laneQueue ?? [])],
    obstacles: state.obstacles.map((obstacle) => ({ ...obstacle })),
    motes: state.motes.map((mote) => ({ ...mote })),
  };
}

export function pushLog(state: Draft, entry: NovaAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
