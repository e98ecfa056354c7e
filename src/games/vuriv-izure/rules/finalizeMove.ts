/*
 * Turns a finished move into the next state and a report for the caller. It first credits the
 * tallies to the goals, then either deals the next level or keeps the board, makes sure that the
 * board can be played, and only then decides whether the run is over. Dealing and reshuffling
 * share the move's generator, so their order decides which draws each gets, and the state stores
 * the generator after both.
 */
import type { Cell } from '@/games/seeded/squareBoard';

import { gridOf } from './cells';
import type { Move } from './clearing';
import { generateLevel, type GemObjective } from './generateLevel';
import { makePlayable } from './playable';
import type { GemTumbleState } from './state';

/** @public */
export const HAMMER_CAP = 3;
/** @public */
export const HAMMERS_PER_LEVEL = 1;
/**
 * Score milestones. A move that crosses several reports the lowest.
 * @public
 */
export const MILESTONES = [5000, 12000, 25000, 45000, 70000, 100000, 150000, 220000] as const;

const LEVEL_BONUS = 500;
const BONUS_PER_MOVE = 25;
const BONUS_PER_TARGET = 20;

export type MoveOutcome = {
  readonly accepted: boolean;
  /** The new state, or the same object when the move was refused. */
  readonly state: GemTumbleState;
  /** The points of the move, including the level bonus. */
  readonly scoreDelta: number;
  readonly cascades: number;
  /**
   * Gems only; crates and crowns have their own counts.
   */
  readonly cleared: number;
  readonly specialsCreated: number;
  /**
   * Counts all gold cleared, even beyond the goal's target.
   */
  readonly goldCollected: number;
  readonly cratesSmashed: number;
  readonly crownsCollected: number;
  readonly levelCleared: boolean;
  /**
   * Already part of `scoreDelta`, so don't add it again.
   */
  readonly levelBonus: number;
  /** Hammers earned, counting those that the cap cut off. */
  readonly hammersGranted: number;
  readonly ended: boolean;
  readonly reshuffled: boolean;
  readonly milestone: number | null;
  /** The cells for effects; at most the first few of each kind. */
  readonly clearCells: readonly Cell[];
  readonly crownCells: readonly Cell[];
  readonly crateCells: readonly Cell[];
};

/**
 * With all tallies at 0, a refused swap ranks lowest for the random player.
 */
export function refusal(state: GemTumbleState): MoveOutcome {
  return {
    accepted: false,
    state,
    scoreDelta: 0,
    cascades: 0,
    cleared: 0,
    specialsCreated: 0,
    goldCollected: 0,
    cratesSmashed: 0,
    crownsCollected: 0,
    levelCleared: false,
    levelBonus: 0,
    hammersGranted: 0,
    ended: false,
    reshuffled: false,
    milestone: null,
    clearCells: [],
    crownCells: [],
    crateCells: [],
  };
}

/** Scores a move after its cascades. Its swap or hammer has already been deducted from `state`. */
export function finalizeMove(state: GemTumbleState, move: Move): MoveOutcome {
  const counts = { gold: move.gold, crates: move.crates, crowns: move.crowns };
  // Progress stops at the target: 8 of 10 plus 4 gold gives 10, not 12.
  const objectives = state.objectives.map((objective): GemObjective => {
    const { type, target, collected } = { ...objective };
    return { type, target, collected: Math.min(target, collected + counts[type]) };
  });
  const levelCleared = objectives.every(({ collected, target }) => collected >= target);
  const levelBonus = levelCleared ? bonusFor(state.movesLeft, objectives) : 0;
  // `gems` is split off because the state stores the board as `grid`. A new level replaces the
  // moves left, so unused moves count only through the bonus.
  const { gems, ...next } = levelCleared
    ? { ...generateLevel(state.level + 1, move.holder, state.colours), level: state.level + 1 }
    : { gems: move.gems, objectives, movesLeft: state.movesLeft, level: state.level };
  const { playable, reshuffled } = makePlayable(gems, move.holder);
  // Clearing the level on the last move doesn't end the run. A board without a valid swap ends it
  // only when no hammer is left.
  const isOver = !levelCleared && (next.movesLeft <= 0 || (!playable && state.hammers <= 0));
  const scoreDelta = move.score + levelBonus;
  // Includes the bonus, which can therefore cross a milestone: 4900 plus 150 makes 5050 and
  // reports 5000.
  const score = state.score + scoreDelta;
  return {
    accepted: true,
    state: {
      ...state,
      ...next,
      grid: gridOf(gems),
      score,
      best: Math.max(state.best, score),
      combo: move.cascade,
      hammers: levelCleared ? Math.min(HAMMER_CAP, state.hammers + HAMMERS_PER_LEVEL) : state.hammers,
      levelsCleared: state.levelsCleared + (levelCleared ? 1 : 0),
      highestMilestone: Math.max(state.highestMilestone, score),
      isOver,
      rngState: move.holder.state >>> 0,
    },
    scoreDelta,
    cascades: move.cascade,
    cleared: move.cleared,
    specialsCreated: move.specials,
    goldCollected: move.gold,
    cratesSmashed: move.crates,
    crownsCollected: move.crowns,
    levelCleared,
    levelBonus,
    hammersGranted: levelCleared ? HAMMERS_PER_LEVEL : 0,
    ended: isOver,
    reshuffled,
    milestone: MILESTONES.find((value) => value > state.score && value <= score) ?? null,
    clearCells: move.clearCells,
    crownCells: move.crownCells,
    crateCells: move.crateCells,
  };
}

/**
 * With 5 moves left and targets of 12 in total: 500 + 125 + 240 = 865.
 */
function bonusFor(movesLeft: number, objectives: readonly GemObjective[]): number {
  const targets = objectives.reduce((sum, { target }) => sum + target, 0);
  return LEVEL_BONUS + BONUS_PER_MOVE * Math.max(0, movesLeft) + BONUS_PER_TARGET * targets;
}
