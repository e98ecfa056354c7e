import { type BlockDriftOutcome, idleOutcome, lockActive, outcomeOf } from './locking';
import { KICKS } from './pieces';
import { HARD_DROP_POINTS, SOFT_DROP_POINTS } from './scoring';
import { type BlockDriftState, cloneState, enter, pushLog, spawn } from './state';
import { type ActivePiece, emptyRow, fallDistance, fits, rests } from './well';

/** The player's actions. One that changes nothing returns the same state object. */

export const ENABLE_HOLD = true;

export function move(state: BlockDriftState, dir: number): BlockDriftState {
  const { active } = state;
  if (state.isOver || !active || !fits(state.grid, active.type, active.rot, active.row, active.col + dir)) return state;
  return placed(state, { ...active, col: active.col + dir }, 'move', dir);
}

/** A quarter turn, clockwise for 1. */
export function rotate(state: BlockDriftState, dir: number): BlockDriftState {
  const { active } = state;
  if (state.isOver || !active) return state;
  const rot = (active.rot + (dir === 1 ? 1 : 3)) % 4;
  const kick = KICKS.find(([row, col]) => fits(state.grid, active.type, rot, active.row + row, active.col + col));
  if (!kick) return state;
  return placed(state, { type: active.type, rot, row: active.row + kick[0], col: active.col + kick[1] }, 'rotate', dir);
}

function placed(state: BlockDriftState, active: ActivePiece, t: 'move' | 'rotate', dir: number): BlockDriftState {
  const next = cloneState(state);
  next.active = active;
  if (rests(next.grid, active)) next.lockTick = 0;
  pushLog(next, { t, tick: next.tickCount, dir });
  return next;
}

export function softDrop(state: BlockDriftState): BlockDriftState {
  const { active } = state;
  if (state.isOver || !active || rests(state.grid, active)) return state;
  const next = cloneState(state);
  next.active = { ...active, row: active.row + 1 };
  next.score += SOFT_DROP_POINTS;
  next.best = Math.max(next.best, next.score);
  next.fallTick = 0;
  pushLog(next, { t: 'soft', tick: next.tickCount });
  return next;
}

/** Drops the piece as far as it can fall and settles it at once. */
export function hardDrop(state: BlockDriftState): BlockDriftOutcome {
  const { active } = state;
  if (state.isOver || !active) return idleOutcome(state);
  const next = cloneState(state);
  const distance = fallDistance(next.grid, active);
  next.active = { ...active, row: active.row + distance };
  next.score += HARD_DROP_POINTS * distance;
  pushLog(next, { t: 'hard', tick: next.tickCount });
  return outcomeOf(state, next, lockActive(next));
}

/** Holds the falling piece, at most once per piece. A piece that was already held re-enters at the top. */
export function hold(state: BlockDriftState): BlockDriftState {
  const { active } = state;
  if (state.isOver || !active || state.holdUsed) return state;
  const next = cloneState(state);
  next.hold = active.type;
  if (state.hold === null) spawn(next);
  else enter(next, state.hold);
  next.holdUsed = true;
  pushLog(next, { t: 'hold', tick: next.tickCount });
  return next;
}

/** Removes the lowest row that is not empty. */
export function boosterClearBottomRow(state: BlockDriftState): BlockDriftState {
  const lowest = state.grid.findLastIndex((row) => row.some((cell) => cell !== 0));
  if (lowest < 0) return state;
  const next = cloneState(state);
  next.grid.splice(lowest, 1);
  next.grid.unshift(emptyRow());
  const { active } = next;
  if (active) {
    // The rows above came down by one, perhaps into the falling piece: shift the piece until it fits.
    const shift = [0, 1, -1, -2, -3, -4].find((rows) =>
      fits(next.grid, active.type, active.rot, active.row + rows, active.col),
    );
    if (shift) next.active = { ...active, row: active.row + shift };
  }
  return next;
}

/** Where the falling piece would land if it were dropped now. */
export function ghostRow(state: BlockDriftState): number | null {
  return state.active && state.active.row + fallDistance(state.grid, state.active);
}
