import type { DraftOf } from '@/games/seeded/draftOf';
import { seedFrom } from '@/games/seeded/generator';
import { logMove } from '@/games/seeded/logAction';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { generateBoard, hiddenLayers } from './dealing';
import { CAPACITY, type Tube } from './tubes';

export const ENGINE_VERSION = 4;
/** @public */
export const START_UNDOS = 5;

const MOVE_LOG_CAP = 800;

/** An accepted pour, kept for undo. */
type PourRecord = {
  readonly from: number;
  readonly to: number;
  readonly count: number;
  readonly colour: number;
  /** Points for the tube that it completed. */
  readonly scored?: number;
};

export type MoveLogEntry =
  | { readonly t: 'pour'; readonly from: number; readonly to: number; readonly count: number }
  | { readonly t: 'undo' | 'restart' };

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type WaterSortState = {
  readonly boardIndex: number;
  readonly colours: number;
  readonly capacity: number;
  readonly tubes: readonly Tube[];
  /** For each tube, how many layers from the bottom are hidden from the player. The rules see all layers. */
  readonly concealed: readonly number[];
  readonly score: number;
  /** The score when the board was dealt. */
  readonly boardStartScore: number;
  readonly best: number;
  /** Tubes completed since the last undo or restart. */
  readonly combo: number;
  readonly undos: number;
  readonly boardsSolved: number;
  readonly tubesCompletedTotal: number;
  /** The number of pours and undos in the run. */
  readonly movesTotal: number;
  readonly movesThisBoard: number;
  readonly highestMilestone: number;
  readonly isOver: boolean;
  readonly version: number;
  readonly seed: number;
  /** The generator state from which the next board is dealt. */
  readonly rngState: number;
  /** The generator state from which this board was dealt; a restart deals from it again. */
  readonly boardSeed: number;
  readonly undoStack: readonly PourRecord[];
  readonly moveLog: readonly MoveLogEntry[];
  readonly moveLogTruncated: boolean;
};

/** A mutable copy of the state, used inside one operation. */
export type Draft = DraftOf<WaterSortState, { tubes: number[][]; undoStack: PourRecord[]; moveLog: MoveLogEntry[] }>;

export function createInitialState(best = 0, seed?: number | null): WaterSortState {
  const start = seedFrom(seed);
  const deal = generateBoard(0, start);
  return {
    boardIndex: 0,
    colours: deal.colours,
    capacity: CAPACITY,
    tubes: deal.tubes,
    concealed: deal.concealed,
    score: 0,
    boardStartScore: 0,
    best,
    combo: 0,
    undos: START_UNDOS,
    boardsSolved: 0,
    tubesCompletedTotal: 0,
    movesTotal: 0,
    movesThisBoard: 0,
    highestMilestone: 0,
    isOver: false,
    version: ENGINE_VERSION,
    seed: start,
    rngState: deal.endState,
    boardSeed: start,
    undoStack: [],
    moveLog: [],
    moveLogTruncated: false,
  };
}

/** A run that ended is never resumed. */
export function canResume(snapshot: unknown): snapshot is WaterSortState {
  const { version, tubes, concealed, score, seed, colours, isOver } = fieldsOf<WaterSortState>(snapshot);
  return (
    version === ENGINE_VERSION &&
    Array.isArray(tubes) &&
    tubes.length > 0 &&
    tubes.every((tube) => Array.isArray(tube) && tube.length <= CAPACITY) &&
    Array.isArray(concealed) &&
    concealed.length === tubes.length &&
    areNumbers(score, seed, colours) &&
    isOver === false
  );
}

export function cloneState(state: WaterSortState): Draft {
  return {
    ...state,
    tubes: state.tubes.map((tube) => tube.slice()),
    concealed: state.concealed.slice(),
    undoStack: state.undoStack.slice(),
    moveLog: state.moveLog.slice(),
  };
}

/** Deals the board for the state's index and seed. Returns the generator's state after the deal. */
export function dealInto(state: Draft): number {
  const { tubes, colours, concealed, endState } = generateBoard(state.boardIndex, state.boardSeed);
  Object.assign(state, { tubes, colours, concealed });
  return endState;
}

export function pushLog(state: Draft, entry: MoveLogEntry): void {
  logMove(state, entry, MOVE_LOG_CAP);
}

/** Reveals hidden layers that have come to the top of their tube. */
export function revealTops(state: Draft): void {
  state.concealed = state.tubes.map((tube, i) => hiddenLayers(tube, state.concealed[i] ?? 0));
}
