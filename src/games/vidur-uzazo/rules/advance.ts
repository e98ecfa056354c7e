import { type BlockDriftOutcome, idleOutcome, joinLocks, type Lock, lockActive, outcomeOf } from './locking';
import { gravityPeriod } from './scoring';
import { type BlockDriftState, cloneState, type Draft } from './state';
import { rests } from './well';

/** @public */
export const TICKS_PER_SECOND = 120;

/** Ticks in a row that a piece rests before it settles. */
export const LOCK_DELAY = 30;

/** Runs `count` ticks of falling and settling. */
export function advance(state: BlockDriftState, count: number): BlockDriftOutcome {
  if (!(count > 0) || state.isOver || !state.active) return idleOutcome(state);
  const next = cloneState(state);
  let lock: Lock | null = null;
  for (let tick = 0; tick < count && !next.isOver; tick += 1) {
    next.tickCount += 1;
    const settled = step(next);
    if (settled) lock = lock ? joinLocks(lock, settled) : settled;
  }
  return outcomeOf(state, next, lock);
}

/** One tick of the falling piece. */
function step(state: Draft): Lock | null {
  const { active } = state;
  if (!active) return null;
  if (rests(state.grid, active)) {
    state.lockTick += 1;
    return state.lockTick < LOCK_DELAY ? null : lockActive(state);
  }
  state.lockTick = 0;
  state.fallTick += 1;
  if (state.fallTick >= gravityPeriod(state.level)) {
    state.fallTick = 0;
    state.active = { ...active, row: active.row + 1 };
  }
  return null;
}
