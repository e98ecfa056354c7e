import { passMilestone } from '@/games/seeded/passMilestone';

import { currentSpeed, feed } from './chain';
import { applyLevelUps } from './levels';
import { PATH_LENGTH } from './path';
import { renewEmptyChain, resolveJunctions } from './pops';
import { cloneState, type MarbleState } from './state';

const MILESTONES: readonly number[] = [5000, 15000, 40000, 80000, 150000, 300000];

export type MarbleAdvanceResult = {
  /** The new state, or the same object when nothing was advanced. */
  readonly state: MarbleState;
  readonly scoreDelta: number;
  /** Marbles popped where gaps closed, and the highest combo among those pops. */
  readonly chainCleared: number;
  readonly chainCombo: number;
  readonly fullClear: boolean;
  /** The highest milestone newly reached. */
  readonly milestone: number | null;
  /** The head reached the pit, which ends the game. */
  readonly reachedPit: boolean;
  readonly leveledUp: boolean;
  readonly levelBonus: number;
  readonly level: number;
};

/** Runs up to `ticks` ticks, stopping when the head reaches the pit. */
export function advance(state: MarbleState, ticks: number): MarbleAdvanceResult {
  if (!(ticks > 0) || state.isOver) {
    const nothing = {
      scoreDelta: 0,
      chainCleared: 0,
      chainCombo: 0,
      fullClear: false,
      milestone: null,
      reachedPit: false,
      leveledUp: false,
      levelBonus: 0,
    };
    return { state, ...nothing, level: state.level };
  }
  const next = cloneState(state);
  let chainCleared = 0;
  let chainCombo = 0;
  let levelBonus = 0;
  let fullClear = false;

  for (let tick = 0; tick < ticks && !next.isOver; tick += 1) {
    next.tickCount += 1;
    if (next.slowTicks > 0) next.slowTicks -= 1;
    const [head] = next.chain;
    if (head) head.s += currentSpeed(next);
    const popped = resolveJunctions(next);
    if (popped > 0) {
      chainCleared += popped;
      chainCombo = Math.max(chainCombo, next.combo);
    }
    if (renewEmptyChain(next)) fullClear = true;
    levelBonus += applyLevelUps(next).bonus;
    feed(next);
    next.isOver = (next.chain[0]?.s ?? 0) >= PATH_LENGTH;
  }

  const milestone = passMilestone(next, MILESTONES);
  return {
    state: next,
    scoreDelta: next.score - state.score,
    chainCleared,
    chainCombo,
    fullClear,
    milestone,
    reachedPit: next.isOver,
    leveledUp: levelBonus > 0,
    levelBonus,
    level: next.level,
  };
}
