import { createWorld } from '@/games/physics/engine';
import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { rackLevel } from './rack';
import { type Ball, type Table, TABLE_H, TABLE_W, WORLD_CONFIG } from './table';

export const ENGINE_VERSION = 2;
export const LIVES_START = 5;

const ACTION_LOG_CAP = 400;

export type StrikeEntry = {
  readonly t: 'strike';
  readonly tick: number;
  readonly angle: number;
  readonly power: number;
};

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type PoolQuestState = {
  readonly world: Readonly<Omit<Table, 'bodies'>> & { readonly bodies: readonly Readonly<Ball>[] };
  readonly score: number;
  readonly best: number;
  /** The number of completed shots. */
  readonly shots: number;
  /** The level, from 1. */
  readonly level: number;
  readonly livesLeft: number;
  readonly ballsThisLevel: number;
  readonly ballsPottedThisLevel: number;
  /** The id of the next object ball; it keeps counting across levels. */
  readonly nextId: number;
  /** The number of consecutive potting shots, and the last shot's multiplier. */
  readonly streak: number;
  readonly comboMult: number;
  /** True while a shot's balls are rolling. */
  readonly moving: boolean;
  readonly pottedThisShot: number;
  readonly scratchedThisShot: boolean;
  readonly rng: number;
  readonly seed: number;
  readonly version: number;
  readonly isOver: boolean;
  readonly outcome: 'playing' | 'completed' | 'foul-out';
  readonly highestMilestone: number;
  readonly tickCount: number;
  readonly actionLog: readonly StrikeEntry[];
  readonly actionLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<PoolQuestState, { readonly world: Table }>;

export function createInitialState(best = 0, seed?: number | null): PoolQuestState {
  const start = seedFrom(seed);
  const state: Draft = {
    world: createWorld<Ball>(WORLD_CONFIG),
    score: 0,
    best,
    shots: 0,
    level: 1,
    livesLeft: LIVES_START,
    ballsThisLevel: 2,
    ballsPottedThisLevel: 0,
    nextId: 1,
    streak: 0,
    comboMult: 1,
    moving: false,
    pottedThisShot: 0,
    scratchedThisShot: false,
    rng: start,
    seed: start,
    version: ENGINE_VERSION,
    isOver: false,
    outcome: 'playing',
    highestMilestone: 0,
    tickCount: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
  rackLevel(state, 1);
  return state;
}

export function resetState(state: PoolQuestState): PoolQuestState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is PoolQuestState {
  const { version, world, score, tickCount, level, livesLeft } = fieldsOf<PoolQuestState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    world?.bounds?.w === TABLE_W &&
    world.bounds.h === TABLE_H &&
    Array.isArray(world.bodies) &&
    areNumbers(score, tickCount, level, livesLeft)
  );
}

/** A mutable copy. It adds `contactAtImpact`, which older stored runs lack. */
export function cloneState(state: PoolQuestState): Draft {
  const { world } = state;
  const bodies = world.bodies.map((ball) => ({ ...ball }));
  return {
    ...state,
    world: { ...world, bounds: { ...world.bounds }, bodies, contactAtImpact: WORLD_CONFIG.contactAtImpact },
  };
}

export function pushLog(state: Draft, entry: StrikeEntry): void {
  logAction(state, entry, ACTION_LOG_CAP);
}

export function cueBall(state: PoolQuestState): Readonly<Ball> | undefined {
  return state.world.bodies.find(({ isCue }) => isCue);
}

export function objectBalls(state: PoolQuestState): Readonly<Ball>[] {
  return state.world.bodies.filter(({ isCue }) => !isCue);
}

export function objectCount(state: PoolQuestState): number {
  return objectBalls(state).length;
}
