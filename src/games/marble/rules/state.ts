import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { seedOpening } from './chain';
import { drawColor } from './colors';

export const ENGINE_VERSION = 7;

/**
 * Always false: no rule creates special marbles.
 * @public
 */
export const ENABLE_POWERUPS = false;

/** Pops within this many ticks of each other build a combo. */
export const CHAIN_WINDOW = 96;

const ACTION_LOG_CAP = 400;

export type MarbleRecord = {
  /** Unique within a game, from 1. */
  readonly id: number;
  readonly color: number;
  /** The distance of its centre along the path; negative while it waits before the start. */
  readonly s: number;
  readonly kind: 'normal';
};

type MarbleAction =
  | { readonly t: 'fire'; readonly tick: number; readonly u: number; readonly v: number; readonly hit: boolean }
  | { readonly t: 'swap'; readonly tick: number };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type MarbleState = {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  readonly score: number;
  readonly best: number;
  /** The head has reached the pit. */
  readonly isOver: boolean;
  readonly tickCount: number;
  /** The marbles, starting with the head, which is nearest the pit. */
  readonly chain: readonly MarbleRecord[];
  readonly nextId: number;
  /** Marbles made so far. */
  readonly fedCount: number;
  /** The colours of the loaded marble and of the next one. */
  readonly current: number;
  readonly next: number;
  readonly combo: number;
  readonly maxCombo: number;
  readonly lastClearTick: number;
  readonly shotsFired: number;
  readonly marblesCleared: number;
  /** Times the chain was emptied. */
  readonly fullClears: number;
  /** The zero-based level; the player sees one more. */
  readonly level: number;
  /** `marblesCleared` when the level began. */
  readonly levelClearedBase: number;
  /** The angle of the first shot of a streak in one direction, and the number of shots in that streak. */
  readonly campAnchorAngle: number;
  readonly campStreak: number;
  readonly campLocked: boolean;
  /** Ticks of half speed left. */
  readonly slowTicks: number;
  readonly highestMilestone: number;
  readonly actionLog: readonly MarbleAction[];
  readonly actionLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<MarbleState, { readonly chain: ChainMarble[] }>;
export type ChainMarble = Omit<MarbleRecord, 's'> & { s: number };

export function createInitialState(best = 0, seed?: number | null): MarbleState {
  const start = seedFrom(seed);
  const state: Draft = {
    seed: start,
    rng: start,
    version: ENGINE_VERSION,
    score: 0,
    best,
    isOver: false,
    tickCount: 0,
    chain: [],
    nextId: 1,
    fedCount: 0,
    current: 0,
    next: 0,
    combo: 0,
    maxCombo: 0,
    // Long enough ago that the first pop continues no combo.
    lastClearTick: -4 * CHAIN_WINDOW,
    shotsFired: 0,
    marblesCleared: 0,
    fullClears: 0,
    level: 0,
    levelClearedBase: 0,
    campAnchorAngle: 0,
    campStreak: 0,
    campLocked: false,
    slowTicks: 0,
    highestMilestone: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
  seedOpening(state);
  state.current = drawColor(state);
  state.next = drawColor(state);
  return state;
}

/** @public */
export function resetState(state: MarbleState): MarbleState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is MarbleState {
  const { version, chain, score, tickCount, rng, current } = fieldsOf<MarbleState>(snapshot);
  return version === ENGINE_VERSION && Array.isArray(chain) && areNumbers(score, tickCount, rng, current);
}

export function cloneState(state: MarbleState): Draft {
  return { ...state, chain: state.chain.map((marble) => ({ ...marble })) };
}

export function addScore(state: Draft, points: number): void {
  state.score += points;
  state.best = Math.max(state.best, state.score);
}

export function pushLog(state: Draft, entry: MarbleAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
