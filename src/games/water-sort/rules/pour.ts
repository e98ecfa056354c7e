/*
 * Carries out a pour and everything that follows from it. An accepted pour works on a clone: it
 * moves the layers, logs and reveals, scores a completed tube, and then, if the board is solved,
 * pays the bonus and deals the next board into the same clone. The old state stays untouched as
 * the base for the score difference and the milestone. A refused pour returns the old state
 * itself.
 */
import { clamp } from '@/games/seeded/clamp';
import { passMilestone } from '@/games/seeded/passMilestone';
import { MILESTONES, multiplierForCombo } from '@/games/seeded/puzzleScoring';

import { solveBoard } from './solveBoard';
import { cloneState, dealInto, type Draft, pushLog, revealTops, type WaterSortState } from './state';
import { applyPour, canPour, hasAnyMove, isSolved, isTubeComplete } from './tubes';

const BASE_TUBE = 120;
const SOLVE_BASE = 400;
const SOLVE_PER_COLOUR = 60;
const SOLVE_PER_SAVED_MOVE = 20;
/**
 * With three colours par is nine moves; each move below it earns SOLVE_PER_SAVED_MOVE.
 */
const PAR_MOVES_PER_COLOUR = 3;
const UNDOS_PER_SOLVE = 3;
/**
 * A solved board grants undos only up to this many.
 * @public
 */
export const UNDO_CAP = 12;
const UNDO_STACK_CAP = 400;

export type PourOutcome = {
  /** The new state, or the same object when the pour was refused. */
  readonly state: WaterSortState;
  readonly accepted: boolean;
  /** Layers moved, and their colour. */
  readonly count: number;
  readonly colour: number;
  readonly tubeCompleted: boolean;
  /**
   * Includes the solve bonus.
   */
  readonly scoreDelta: number;
  readonly comboMultiplier: number;
  readonly solved: boolean;
  readonly solveBonus: number;
  readonly undosGranted: number;
  readonly milestone: number | null;
  /** No pour is possible any more. */
  readonly stuck: boolean;
  /** Stuck, and no undo left: the run is over. */
  readonly ended: boolean;
};

export function pour(state: WaterSortState, from: number, to: number): PourOutcome {
  if (state.isOver || !canPour(state.tubes, from, to)) return refusal(state);
  const next = cloneState(state);
  const { count, colour } = applyPour(next.tubes, from, to);
  next.movesTotal += 1;
  next.movesThisBoard += 1;
  pushLog(next, { t: 'pour', from, to, count });
  revealTops(next);

  const tubeCompleted = isTubeComplete(next.tubes[to] ?? []);
  let comboMultiplier = 1;
  let scored = 0;
  if (tubeCompleted) {
    next.combo += 1;
    next.tubesCompletedTotal += 1;
    comboMultiplier = multiplierForCombo(next.combo);
    scored = Math.round(BASE_TUBE * comboMultiplier);
    next.score += scored;
  }
  // The entry has a scored field only when the pour completed a tube.
  next.undoStack.push({ from, to, count, colour, ...(tubeCompleted && { scored }) });
  // The oldest pour drops out first, so the latest 400 on a board stay on the stack.
  if (next.undoStack.length > UNDO_STACK_CAP) next.undoStack.shift();

  const solved = isSolved(next.tubes);
  const { solveBonus, undosGranted } = solved ? finishBoard(next) : { solveBonus: 0, undosGranted: 0 };
  // Comes after finishBoard so that the solve bonus counts towards the milestone.
  const milestone = passMilestone(next, MILESTONES, state.score);

  // After a solve next.tubes is already the new board, so the solved flag from before the deal has
  // to rule this out.
  const stuck = !solved && !hasAnyMove(next.tubes);
  // With an undo left the player can still go back, so the run goes on.
  next.isOver = stuck && next.undos <= 0;
  return {
    state: next,
    accepted: true,
    count,
    colour,
    tubeCompleted,
    scoreDelta: next.score - state.score,
    comboMultiplier,
    solved,
    solveBonus,
    undosGranted,
    milestone,
    stuck,
    ended: next.isOver,
  };
}

function refusal(state: WaterSortState): PourOutcome {
  return {
    state,
    accepted: false,
    count: 0,
    colour: 0,
    tubeCompleted: false,
    scoreDelta: 0,
    comboMultiplier: 1,
    solved: false,
    solveBonus: 0,
    undosGranted: 0,
    milestone: null,
    stuck: false,
    ended: false,
  };
}

/** Scores a solved board and deals the next one from where the last deal left the generator. */
function finishBoard(state: Draft): { solveBonus: number; undosGranted: number } {
  // Must be read before the deal and the reset below replace the colours and the move count.
  const savedMoves = Math.max(0, PAR_MOVES_PER_COLOUR * state.colours - state.movesThisBoard);
  const solveBonus = SOLVE_BASE + state.colours * SOLVE_PER_COLOUR + savedMoves * SOLVE_PER_SAVED_MOVE;
  const undosGranted = clamp(UNDO_CAP - state.undos, 0, UNDOS_PER_SOLVE);
  state.score += solveBonus;
  state.boardsSolved += 1;
  state.undos += undosGranted;

  state.boardIndex += 1;
  // Keeps the generator state that this deal starts from, before dealInto's result replaces it.
  state.boardSeed = state.rngState;
  // Taken after the bonus, so a restart of the new board keeps what the solved one earned.
  state.boardStartScore = state.score;
  state.rngState = dealInto(state);
  state.movesThisBoard = 0;
  // The old pours refer to tubes that are gone, so they cannot be undone on the new board.
  state.undoStack = [];
  return { solveBonus, undosGranted };
}

/** For tests: plays the solver's moves until the board is solved. */
export function __autoSolveBoard(state: WaterSortState): { state: WaterSortState; moves: number } {
  let next = state;
  let moves = 0;
  for (const { from, to } of solveBoard(state.tubes) ?? []) {
    const outcome = pour(next, from, to);
    if (!outcome.accepted) break;
    next = outcome.state;
    moves += 1;
    // The moves were found for the starting board and mean nothing on the next one.
    if (next.isOver || next.boardIndex !== state.boardIndex) break;
  }
  return { state: next, moves };
}
