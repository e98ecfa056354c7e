import { shuffle } from '@/games/seeded/generator';

import { type Game2048State, type PowerupKind, settle } from './state';
import { BOARD_SIZE, CELLS, type Game2048Tile, settled, unmarked } from './tileGrid';

/** The number of moves that score double after `armDouble`. */
const DOUBLED_MOVES = 3;

/** Clears a row or a column. Of the locks on it, only the first is removed. */
export function boosterLineClear(state: Game2048State, orient: 'row' | 'col', index: number): Game2048State {
  let lockGone = false;
  const kept = state.tiles.filter((tile) => {
    if ((orient === 'row' ? tile.row : tile.col) !== index) return true;
    if (tile.kind !== 'blocker' || !lockGone) {
      lockGone ||= tile.kind === 'blocker';
      return false;
    }
    return true;
  });
  return settle(state, kept.map(unmarked));
}

/** Moves the movable tiles to random cells among those without a lock. */
export function boosterShuffle(state: Game2048State): Game2048State {
  const locks = state.tiles.filter((tile) => tile.kind === 'blocker');
  const locked = new Set(locks.map(({ row, col }) => row * BOARD_SIZE + col));
  const holder = { state: state.rngState };
  const cells = CELLS.filter((cell) => !locked.has(cell));
  shuffle(cells, holder);
  const moved: Game2048Tile[] = state.tiles
    .filter((tile) => tile.kind !== 'blocker')
    .map((tile, i) => {
      const cell = cells[i] ?? 0;
      return { ...tile, row: Math.floor(cell / BOARD_SIZE), col: cell % BOARD_SIZE };
    });
  return settle(state, [...locks, ...moved].map(settled), holder.state);
}

/**
 * Removes one tile, which may be a lock. An unknown id returns the same state.
 * @public
 */
export function boosterHammer(state: Game2048State, tileId: string): Game2048State {
  const kept = state.tiles.filter((tile) => tile.id !== tileId);
  return kept.length === state.tiles.length ? state : settle(state, kept);
}

/** @public */
export function applyHammer(state: Game2048State, tileId: string): Game2048State {
  const next = state.powerups.hammer > 0 ? boosterHammer(state, tileId) : state;
  return next === state ? state : spendPowerup(next, 'hammer');
}

/** @public */
export function applyShuffle(state: Game2048State): Game2048State {
  return state.powerups.shuffle > 0 ? spendPowerup(boosterShuffle(state), 'shuffle') : state;
}

/** @public */
export function armDouble(state: Game2048State): Game2048State {
  return state.powerups.double > 0 ? { ...spendPowerup(state, 'double'), doubleMovesLeft: DOUBLED_MOVES } : state;
}

/** @public */
export function spendPowerup(state: Game2048State, kind: PowerupKind): Game2048State {
  return { ...state, powerups: { ...state.powerups, [kind]: Math.max(0, state.powerups[kind] - 1) } };
}
