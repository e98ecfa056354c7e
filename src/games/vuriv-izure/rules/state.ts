import { seedFrom } from '@/games/seeded/generator';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import { COLOURS, COLS, type GemGrid, gemsOf, gridOf, ROWS } from './cells';
import { generateLevel, type GemLevel, type GemObjective } from './generateLevel';
import { hasValidSwap, makePlayable } from './playable';

export const ENGINE_VERSION = 2;
/** @public */
export const START_HAMMERS = 1;

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type GemTumbleState = {
  readonly rows: number;
  readonly cols: number;
  /** The number of colours that new gems are drawn from. */
  readonly colours: number;
  readonly grid: GemGrid;
  readonly score: number;
  readonly best: number;
  /** The zero-based level; the player sees one more. */
  readonly level: number;
  /** Swaps left in the level. */
  readonly movesLeft: number;
  readonly objectives: readonly GemObjective[];
  /** Cascades of the last move. */
  readonly combo: number;
  readonly hammers: number;
  /** Swaps of the whole run. */
  readonly movesTotal: number;
  readonly levelsCleared: number;
  /** The highest score of the run. */
  readonly highestMilestone: number;
  readonly isOver: boolean;
  readonly version: number;
  /** The seed that the run was created with, or 0 when it was given none. */
  readonly seed: number;
  readonly rngState: number;
};

export function createInitialState(best = 0, seed?: number | null): GemTumbleState {
  const holder = { state: seedFrom(seed) };
  const level = generateLevel(0, holder, COLOURS);
  return newRun(level, { best, seed: seed ?? 0, rngState: holder.state >>> 0 });
}

/** A run at level 0 on the given board. */
export function newRun(
  { gems, objectives, movesLeft }: GemLevel,
  {
    best = 0,
    seed = 0,
    hammers = START_HAMMERS,
    rngState,
  }: { best?: number; seed?: number; hammers?: number; rngState: number },
): GemTumbleState {
  return {
    rows: ROWS,
    cols: COLS,
    colours: COLOURS,
    grid: gridOf(gems),
    score: 0,
    best,
    level: 0,
    movesLeft,
    objectives,
    combo: 0,
    hammers,
    movesTotal: 0,
    levelsCleared: 0,
    highestMilestone: 0,
    isOver: false,
    version: ENGINE_VERSION,
    seed,
    rngState,
  };
}

/** A run that ended is never resumed. */
export function canResume(snapshot: unknown): snapshot is GemTumbleState {
  const { version, isOver, grid, objectives, movesLeft, score } = fieldsOf<GemTumbleState>(snapshot);
  const [firstRow] = Array.isArray(grid) ? grid : [];
  return (
    version === ENGINE_VERSION &&
    !isOver &&
    grid?.length === ROWS &&
    Array.isArray(firstRow) &&
    firstRow.length === COLS &&
    Array.isArray(objectives) &&
    objectives.length > 0 &&
    areNumbers(movesLeft, score)
  );
}

/** Prepares a stored state that passed `canResume`: it gets a valid move, or else the run ends. */
export function repairForResume(state: GemTumbleState): GemTumbleState {
  if (state.isOver) return state;
  if (state.movesLeft <= 0) return { ...state, isOver: true };
  const gems = gemsOf(state.grid);
  if (hasValidSwap(gems)) return state;
  const holder = { state: state.rngState };
  const { playable } = makePlayable(gems, holder);
  return { ...state, grid: gridOf(gems), rngState: holder.state >>> 0, isOver: !playable && state.hammers <= 0 };
}
