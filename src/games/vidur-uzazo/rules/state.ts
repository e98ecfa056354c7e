import type { DraftOf } from '@/games/seeded/draftOf';
import { drawRng, seedFrom, shuffleBy } from '@/games/seeded/generator';
import { logAction } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { PIECE_COUNT } from './pieces';
import { type ActivePiece, emptyRow, fits, ROWS, type Well } from './well';

export const ENGINE_VERSION = 4;
export const SPAWN_COL = 5;

const ACTION_LOG_CAP = 600;

export type BlockDriftAction =
  | { readonly t: 'move' | 'rotate'; readonly tick: number; readonly dir: number }
  | { readonly t: 'soft' | 'hard' | 'hold'; readonly tick: number };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type BlockDriftState = {
  readonly seed: number;
  readonly rng: number;
  readonly version: number;
  readonly grid: Well;
  /** The falling piece; null once the run is over. */
  readonly active: ActivePiece | null;
  /** The upcoming piece types; at least 8 after every operation. */
  readonly queue: readonly number[];
  readonly hold: number | null;
  readonly holdUsed: boolean;
  readonly score: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly tickCount: number;
  /** Ticks since the piece last fell a row. */
  readonly fallTick: number;
  /** Ticks in a row that the piece has rested. */
  readonly lockTick: number;
  readonly lines: number;
  readonly level: number;
  readonly maxLevel: number;
  /** Pieces in a row that each cleared a line. */
  readonly combo: number;
  readonly maxCombo: number;
  readonly lastMult: number;
  readonly highestMilestone: number;
  readonly actionLog: readonly BlockDriftAction[];
  readonly actionLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<BlockDriftState, { grid: number[][]; queue: number[] }>;

export function createInitialState(best = 0, seed?: number | null): BlockDriftState {
  const start = seedFrom(seed);
  const state: Draft = {
    seed: start,
    rng: start,
    version: ENGINE_VERSION,
    grid: Array.from({ length: ROWS }, emptyRow),
    active: null,
    queue: [],
    hold: null,
    holdUsed: false,
    score: 0,
    best,
    isOver: false,
    tickCount: 0,
    fallTick: 0,
    lockTick: 0,
    lines: 0,
    level: 1,
    maxLevel: 1,
    combo: 0,
    maxCombo: 0,
    lastMult: 1,
    highestMilestone: 0,
    actionLog: [],
    actionLogTruncated: false,
  };
  spawn(state);
  return state;
}

/** @public */
export function resetState(state: BlockDriftState): BlockDriftState {
  return createInitialState(state.best);
}

export function canResume(snapshot: unknown): snapshot is BlockDriftState {
  const { version, grid, queue, rng, score, tickCount } = fieldsOf<BlockDriftState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    Array.isArray(grid) &&
    grid.length === ROWS &&
    Array.isArray(queue) &&
    areNumbers(rng, score, tickCount)
  );
}

/** A mutable copy, made field by field so that extra keys of a snapshot, such as `__boosters`, are dropped. */
export function cloneState(state: BlockDriftState): Draft {
  return {
    seed: state.seed,
    rng: state.rng,
    version: state.version,
    grid: state.grid.map((row) => row.slice()),
    active: state.active && { ...state.active },
    queue: state.queue.slice(),
    hold: state.hold,
    holdUsed: state.holdUsed,
    score: state.score,
    best: state.best,
    isOver: state.isOver,
    tickCount: state.tickCount,
    fallTick: state.fallTick,
    lockTick: state.lockTick,
    lines: state.lines,
    level: state.level,
    maxLevel: state.maxLevel,
    combo: state.combo,
    maxCombo: state.maxCombo,
    lastMult: state.lastMult,
    highestMilestone: state.highestMilestone,
    actionLog: state.actionLog,
    actionLogTruncated: state.actionLogTruncated,
  };
}

/** Appends shuffled bags of all piece types until the queue holds at least 8. */
export function ensureQueue(state: Draft): void {
  while (state.queue.length <= 7) {
    const bag = Array.from({ length: PIECE_COUNT }, (_, type) => type);
    state.queue.push(...shuffleBy(bag, () => drawRng(state)));
  }
}

/** Takes the next piece from the queue and puts it at the top. */
export function spawn(state: Draft): void {
  ensureQueue(state);
  const type = state.queue.shift() ?? 0;
  ensureQueue(state);
  state.holdUsed = false;
  enter(state, type);
}

/** Puts a piece at the top; the run is over when it has no room there. */
export function enter(state: Draft, type: number): void {
  state.fallTick = 0;
  state.lockTick = 0;
  state.active = fits(state.grid, type, 0, 0, SPAWN_COL) ? { type, rot: 0, row: 0, col: SPAWN_COL } : null;
  if (!state.active) state.isOver = true;
}

export function pushLog(state: Draft, entry: BlockDriftAction): void {
  logAction(state, entry, ACTION_LOG_CAP);
}
