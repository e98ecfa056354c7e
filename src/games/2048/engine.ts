import { type Game2048Tile, slideLine } from './rules/tileGrid';

/** The rules of 2048: everything that a screen or the service's replay may call. */
export { applyMove, type Game2048MoveResult } from './rules/applyMove';
export { boosterLineClear, boosterShuffle } from './rules/boosters';
export { targetForLevel } from './rules/levels';
export {
  __resetIds,
  canResume,
  createEmptyState,
  createInitialState,
  type Game2048State,
  reconcileTileIds,
  repairForResume,
  WIN_VALUE,
} from './rules/state';
export { BOARD_SIZE, type Direction, DIRECTIONS, type Game2048Tile } from './rules/tileGrid';

/** For tests: one line of cells slid toward index 0. */
export function __slideLine(cells: readonly (Pick<Game2048Tile, 'value' | 'kind'> | null | undefined)[], n: number) {
  const line = Array.from({ length: n }, (_, i) => {
    const cell = cells[i];
    return cell ? { ...cell, id: `x${i}`, row: 0, col: i } : null;
  });
  const { line: slid, gained, moved } = slideLine(line);
  return {
    values: slid.map((tile) => tile?.value ?? 0),
    kinds: slid.map((tile) => tile?.kind ?? 'empty'),
    gained,
    moved,
  };
}

// The rest of the rules' interface, which no other module calls at present.

/** @public */
export { hash32 } from '@/games/seeded/hash32';
/** @public */
export { applyHammer, applyShuffle, armDouble, boosterHammer, spendPowerup } from './rules/boosters';
/** @public */
export { locksForDisplayLevel } from './rules/levels';
/** @public */
export { acknowledgeWin, ENABLE_SPECIAL_TILES, isGameOver, resetState } from './rules/state';
