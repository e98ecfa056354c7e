import { cloneState, dealInto, pushLog, revealTops, type WaterSortState } from './state';

/** A restart resets the score to its value at the deal, minus this. */
const RESTART_PENALTY = 80;

type Answer = { readonly state: WaterSortState; readonly applied: boolean };

/** Takes back the last pour and its points. It costs an undo and counts as a move. */
export function undo(state: WaterSortState): Answer {
  const last = state.undoStack.at(-1);
  if (state.isOver || state.undos <= 0 || !last) return { state, applied: false };
  const next = cloneState(state);
  next.undoStack.pop();
  const layers = next.tubes[last.to]?.splice(-last.count) ?? [];
  next.tubes[last.from]?.push(...layers);
  next.undos -= 1;
  next.combo = 0;
  if (last.scored !== undefined) {
    next.score = Math.max(0, next.score - last.scored);
    next.tubesCompletedTotal = Math.max(0, next.tubesCompletedTotal - 1);
  }
  next.movesTotal += 1;
  next.movesThisBoard += 1;
  revealTops(next);
  pushLog(next, { t: 'undo' });
  return { state: next, applied: true };
}

/** Deals the same board again. The penalty is taken from the score at the first deal, so restarts don't add up. */
export function restartBoard(state: WaterSortState): Answer {
  if (state.isOver) return { state, applied: false };
  const next = cloneState(state);
  dealInto(next);
  next.movesThisBoard = 0;
  next.undoStack = [];
  next.combo = 0;
  next.score = Math.max(0, (state.boardStartScore ?? state.score) - RESTART_PENALTY);
  pushLog(next, { t: 'restart' });
  return { state: next, applied: true };
}
