import { passMilestone } from '@/games/seeded/passMilestone';

import { pieceCells, pieceColor } from './pieces';
import { LINE_SCORES, levelBonusFor, levelForLines, MILESTONES, multForCombo } from './scoring';
import { type BlockDriftState, type Draft, spawn } from './state';
import { clearLines } from './well';

/** The result of `advance` and `hardDrop`. */
export type BlockDriftOutcome = {
  /** The new state, or the same object when nothing happened. */
  readonly state: BlockDriftState;
  /** The rows that the last clearing piece completed, numbered as they were before their removal. */
  readonly clearedRows: readonly number[];
  readonly scoreDelta: number;
  readonly comboMult: number;
  readonly locked: boolean;
  readonly milestone: number | null;
  readonly toppedOut: boolean;
  readonly leveledUp: boolean;
  readonly level: number;
  readonly levelBonus: number;
};

export function idleOutcome(state: BlockDriftState): BlockDriftOutcome {
  return {
    state,
    clearedRows: [],
    scoreDelta: 0,
    comboMult: 1,
    locked: false,
    milestone: null,
    toppedOut: false,
    leveledUp: false,
    level: state.level,
    levelBonus: 0,
  };
}

/** The results of settling one piece. */
export type Lock = Pick<BlockDriftOutcome, 'clearedRows' | 'comboMult' | 'leveledUp' | 'levelBonus'>;

/** Builds the outcome of a call that turned `state` into `next`. */
export function outcomeOf(state: BlockDriftState, next: Draft, lock: Lock | null): BlockDriftOutcome {
  return {
    state: next,
    clearedRows: lock?.clearedRows ?? [],
    scoreDelta: next.score - state.score,
    comboMult: lock?.comboMult ?? 1,
    locked: lock !== null,
    milestone: passMilestone(next, MILESTONES),
    toppedOut: next.isOver,
    leveledUp: lock?.leveledUp ?? false,
    level: next.level,
    levelBonus: lock?.levelBonus ?? 0,
  };
}

/** Combines two pieces that settled in one call. The cleared rows are those of the last clearing piece. */
export function joinLocks(first: Lock, second: Lock): Lock {
  const { clearedRows, comboMult } = second.clearedRows.length > 0 ? second : first;
  return {
    clearedRows,
    comboMult,
    leveledUp: first.leveledUp || second.leveledUp,
    levelBonus: first.levelBonus + second.levelBonus,
  };
}

/** Settles the falling piece, scores its lines and spawns the next one. */
export function lockActive(state: Draft): Lock {
  if (state.active) {
    const { type, rot, row, col } = state.active;
    for (const [r, c] of pieceCells(type, rot, row, col)) {
      const line = state.grid[r];
      if (line) line[c] = pieceColor(type);
    }
  }
  const clearedRows = clearLines(state.grid);
  const oldLevel = state.level;
  let comboMult = 1;
  let levelBonus = 0;
  if (clearedRows.length > 0) {
    state.combo += 1;
    comboMult = multForCombo(state.combo - 1);
    state.maxCombo = Math.max(state.maxCombo, state.combo);
    state.lines += clearedRows.length;
    state.level = levelForLines(state.lines);
    for (let level = oldLevel + 1; level <= state.level; level += 1) levelBonus += levelBonusFor(level);
    if (state.level > oldLevel) state.maxLevel = Math.max(state.maxLevel, state.level);
  } else {
    state.combo = 0;
  }
  state.lastMult = multForCombo(state.combo - 1);
  state.score += Math.round((LINE_SCORES[clearedRows.length] ?? 0) * comboMult) + levelBonus;
  state.best = Math.max(state.best, state.score);
  spawn(state);
  return { clearedRows, comboMult, leveledUp: state.level > oldLevel, levelBonus };
}
