import type { Cell } from '@/games/seeded/squareBoard';

import { BOARD, candyAt, gridOf } from './board';
import { finishClear, type LinkOutcome, refusal } from './clearing';
import { type CandyLinkState, isClosed, rerollUntilPlayable } from './state';

/**
 * How many cells from its target the blast reaches.
 * @public
 */
export const BLAST_RADIUS = 1;

/** The boosters. They cost no move, and the game room keeps their inventory. */

export function boosterHammer(state: CandyLinkState, cell: Cell): LinkOutcome {
  return clearAround(state, cell, 0);
}

export function boosterBlast(state: CandyLinkState, cell: Cell): LinkOutcome {
  return clearAround(state, cell, BLAST_RADIUS);
}

export function boosterShuffle(state: CandyLinkState): LinkOutcome {
  if (isClosed(state)) return refusal(state);
  return { ...refusal(state), frames: [rerollUntilPlayable(state)], valid: true };
}

function clearAround(state: CandyLinkState, cell: Cell, radius: number): LinkOutcome {
  const grid = gridOf(state.tiles);
  if (isClosed(state) || !candyAt(grid, cell)) return refusal(state);
  const cleared = BOARD.around(cell, radius).filter((near) => grid[near]);
  return finishClear(state, grid, cleared, state.moves, false);
}
