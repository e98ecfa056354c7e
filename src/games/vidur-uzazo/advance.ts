/*
 * Moves the game on by a number of ticks, on a copy of the state. In each tick the piece either
 * falls or rests, and one that has rested long enough goes to `lockActive`. The results of all
 * pieces that settle in the batch end up in one outcome.
 */
import { type BlockDriftOutcome, checkMilestone, idleOutcome, lockActive } from './locking';
import { gravityPeriod } from './scoring';
import { type BlockDriftState, cloneState } from './state';
import { rests } from './well';

export const TICKS_PER_SECOND = 120;

/** Ticks in a row that a piece rests before it settles. */
export const LOCK_DELAY = 30;

/** Runs `count` ticks of falling and settling. */
export function advance(state: BlockDriftState, count: number): BlockDriftOutcome {
  // Written as a negation so that NaN is refused too.
  if (!(count > 0) || state.isOver || !state.active) return idleOutcome(state);
  const next = cloneState(state);
  let clearedRows: readonly number[] = [];
  let comboMult = 1;
  let levelBonus = 0;
  let locked = false;
  let leveledUp = false;

  for (let tick = 0; tick < count && !next.isOver; tick += 1) {
    next.tickCount += 1;
    if (!next.active) break;
    if (!rests(next.grid, next.active)) {
      // The rest must be unbroken, so a falling tick clears its count.
      next.lockTick = 0;
      next.fallTick += 1;
      if (next.fallTick >= gravityPeriod(next.level)) {
        next.fallTick = 0;
        next.active = { ...next.active, row: next.active.row + 1 };
      }
      continue;
    }
    next.lockTick += 1;
    if (next.lockTick < LOCK_DELAY) continue;
    const lock = lockActive(next);
    locked = true;
    levelBonus += lock.levelBonus;
    leveledUp ||= lock.leveledUp;
    // Bonuses add up over the batch, but a later piece without lines leaves these two as they are.
    if (lock.clearedRows.length > 0) ({ clearedRows, comboMult } = lock);
  }

  const milestone = checkMilestone(next);
  return {
    state: next,
    clearedRows,
    scoreDelta: next.score - state.score,
    comboMult,
    locked,
    milestone,
    toppedOut: next.isOver,
    leveledUp,
    level: next.level,
    levelBonus,
  };
}
