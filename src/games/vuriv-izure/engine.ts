import { BOARD, COLOURS, EMPTY, type GemCell, type GemGrid, gemsOf, gridOf } from './rules/cells';
import { generateLevel, type GemObjective } from './rules/generateLevel';
import { findLines, groupLines, specialFor } from './rules/lines';
import { smashCell } from './rules/moves';
import { hasValidSwap } from './rules/playable';
import { type GemTumbleState, newRun } from './rules/state';

/** The rules of Vez Ididez: everything that a screen or the service's replay may call. */
export type { Cell } from '@/games/seeded/squareBoard';
export { COLOURS, COLS, crate as __crate, crown as __crown, gem as __gem, type GemCell, ROWS } from './rules/cells';
export { type MoveOutcome } from './rules/finalizeMove';
export type { GemObjective } from './rules/generateLevel';
export { smashCell, trySwap } from './rules/moves';
export { canResume, createInitialState, ENGINE_VERSION, type GemTumbleState, repairForResume } from './rules/state';

/**
 * `smashCell` under its other name. Components must call `smashCell`, because the React Compiler takes this for a hook.
 * @public
 */
export const useHammer = smashCell;
/**
 * Exported for callers; the rules don't use it.
 * @public
 */
export const DIFFICULTY_SOFTEN = 0.25;

/** For tests: helpers that build boards and inspect them. */

/** @public */
export function __emptyCell(): GemCell {
  return { ...EMPTY };
}

export function __stateFrom(
  grid: GemGrid,
  objectives: readonly GemObjective[],
  { movesLeft = 20, hammers, seed = 12345 }: { movesLeft?: number; hammers?: number; seed?: number } = {},
): GemTumbleState {
  return newRun({ gems: gemsOf(grid), objectives, movesLeft }, { hammers, rngState: seed >>> 0 });
}

export function __generateLevel(level: number, seed: number) {
  const holder = { state: seed >>> 0 };
  const { gems, ...rest } = generateLevel(level, holder, COLOURS);
  return { grid: gridOf(gems), ...rest, rngState: holder.state >>> 0 };
}

export function __findLines(grid: GemGrid) {
  return findLines(gemsOf(grid)).map((line) => ({ ...line, cells: line.cells.map((cell) => BOARD.cells[cell]) }));
}

export function __hasValidSwap(grid: GemGrid): boolean {
  return hasValidSwap(gemsOf(grid));
}

/** The special that the first group of lines leaves behind. */
export function __firstGroupSpecial(grid: GemGrid) {
  const [group] = groupLines(findLines(gemsOf(grid)));
  return group ? specialFor(group) : 'none';
}

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { isCrate as __isCrate, isCrown as __isCrown, isGem as __isGem } from './rules/cells';
/** @public */
export { HAMMER_CAP, HAMMERS_PER_LEVEL, MILESTONES } from './rules/finalizeMove';
/** @public */
export { type GemLevelPlan, levelPlan as __levelPlan } from './rules/levelPlan';
/** @public */
export { START_HAMMERS } from './rules/state';
