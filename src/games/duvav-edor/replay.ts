import { type ReplayRules, replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

import {
  boosterBlast,
  boosterHammer,
  boosterShuffle,
  type CandyLinkState,
  type Cell,
  createInitialState,
  linkResult,
  type LinkOutcome,
  settleBoard,
} from './engine';

export const replayRules: ReplayRules<CandyLinkState> = {
  create: (seed) => createInitialState(0, seed),
  act(state, op, args) {
    const last = outcomeOf(state, op, args)?.frames.at(-1);
    return last ? settleBoard(last).state : state;
  },
};

function outcomeOf(state: CandyLinkState, op: string, args: readonly number[]): LinkOutcome | null {
  if (op === 'link') return linkResult(state, cellsOf(args.slice(1)), args[0] === 1);
  if (op === 'shuffle') return boosterShuffle(state);
  const [cell] = cellsOf(args);
  if (!cell) return null;
  if (op === 'hammer') return boosterHammer(state, cell);
  return op === 'blast' ? boosterBlast(state, cell) : null;
}

/** Rows and columns in turn. */
function cellsOf(numbers: readonly number[]): Cell[] {
  return numbers.flatMap((row, i) => (i % 2 === 0 ? [{ row, col: numbers[i + 1] ?? -1 }] : []));
}

export function replayScore(log: ReplayLog): number {
  return replayRun(log, replayRules).score;
}
