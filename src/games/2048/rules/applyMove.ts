/*
 * Turns one swipe into the next state and a report of what the move did. The slide yields a new
 * grid, which the spawn, the new locks and the rescue tiles then fill in place, so the given state
 * is never changed. These steps also share one random holder, whose final value is stored for the
 * next move. Their order is therefore part of the rules: swapping two of them gives a different
 * board for the same seed, and a replay would no longer match.
 */
import { draw, type DrawHolder } from '@/games/seeded/generator';

import {
  bonusForLevel,
  firstMilestoneCrossed,
  locksForDisplayLevel,
  multiplierForStreak,
  targetForLevel,
} from './levels';
import {
  ensurePlayable,
  type Game2048State,
  highestValue,
  placeTile,
  type PowerupKind,
  spawnTile,
  WIN_VALUE,
} from './state';
import {
  BOARD_SIZE,
  type Direction,
  emptyCells,
  type Grid,
  gridTiles,
  isJammed,
  slideGrid,
  tilesToGrid,
} from './tileGrid';

export type Game2048MoveResult = {
  /** The new state, or the same object when nothing moved. */
  readonly state: Game2048State;
  readonly moved: boolean;
  /** Points of the merges, after combo and doubling. */
  readonly scoreDelta: number;
  /** Sum of the merged values. */
  readonly rawScoreDelta: number;
  readonly comboMultiplier: number;
  readonly doubled: boolean;
  readonly mergedAt: readonly { readonly row: number; readonly col: number; readonly value: number }[];
  readonly powerupsGranted: readonly PowerupKind[];
  readonly milestone: number | null;
  readonly wonOnThisMove: boolean;
  readonly leveledUp: boolean;
  readonly level: number;
  readonly levelBonus: number;
  readonly locksAdded: number;
};

const MERGES_PER_POWERUP = 16;
/**
 * The hammer is not in the rotation, so merges never earn one.
 */
const POWERUP_ROTATION = ['undo', 'shuffle', 'double'] as const;
const MOVE_LOG_CAP = 400;

export function applyMove(state: Game2048State, direction: Direction): Game2048MoveResult {
  // `canResume` checks only the tiles, the score and the board size, so a resumed state may lack
  // these fields.
  const { level: oldLevel = 0, maxLevel = 0 } = state;
  const slide = state.isOver ? null : slideGrid(tilesToGrid(state.tiles), direction);
  // An ended round and a swipe that moves nothing both stop here, before any random draw, so the
  // streak, the doubled moves and the random state stay as they were.
  if (!slide?.moved) return refusal(state);

  const { grid, gained } = slide;
  const merged = slide.merges > 0;
  const holder = { state: state.rngState };
  // The spawn odds depend on the score, taken here with the plain gain, before combo, doubling and
  // level bonus.
  spawnTile(grid, holder, state.score + gained);

  const mergeStreak = merged ? state.mergeStreak + 1 : 0;
  const comboMultiplier = multiplierForStreak(mergeStreak);
  // A move without a merge gains nothing from doubling but still uses up one of the doubled moves.
  const doubled = merged && state.doubleMovesLeft > 0;
  // Merging two 8s gains 16; as the second merging move in a row it scores 16 × 1.5 = 24, or 48
  // when doubled.
  const scoreDelta = Math.round(gained * comboMultiplier * (doubled ? 2 : 1));

  const mergesTotal = state.mergesTotal + slide.merges;
  const { powerups, earnedTotal, powerupsGranted } = earnPowerups(state, mergesTotal);
  const highestTile = Math.max(state.highestTile, highestValue(gridTiles(grid)));
  const { level, levelBonus, locksAdded } = climbLevels(grid, holder, oldLevel, highestTile);

  const score = state.score + scoreDelta + levelBonus;
  // New locks can wall in the last free cells, so this runs after `climbLevels` and before the
  // tiles are read for the new state.
  ensurePlayable(grid, holder, score);
  const tiles = gridTiles(grid);
  const moveLog = [...(state.moveLog ?? []), direction];
  const hasWon = state.hasWon || highestTile >= WIN_VALUE;

  return {
    state: {
      tiles,
      score,
      best: Math.max(state.best, score),
      isOver: isJammed(grid),
      hasWon,
      winAcknowledged: state.winAcknowledged,
      seed: state.seed,
      rngState: holder.state,
      boardSize: state.boardSize ?? BOARD_SIZE,
      moveCount: state.moveCount + 1,
      mergeStreak,
      doubleMovesLeft: Math.max(0, state.doubleMovesLeft - 1),
      powerups,
      highestTile,
      mergesTotal,
      earnedTotal,
      moveLog: moveLog.slice(-MOVE_LOG_CAP),
      moveLogTruncated: state.moveLogTruncated || moveLog.length > MOVE_LOG_CAP,
      level,
      maxLevel: Math.max(maxLevel, level),
    },
    moved: true,
    scoreDelta,
    rawScoreDelta: gained,
    comboMultiplier,
    doubled,
    mergedAt: tiles
      .filter((tile) => tile.mergedFromId !== undefined)
      .map(({ row, col, value }) => ({ row, col, value })),
    powerupsGranted,
    milestone: firstMilestoneCrossed(state.highestTile, highestTile),
    wonOnThisMove: hasWon && !state.hasWon,
    leveledUp: level > oldLevel,
    level,
    levelBonus,
    locksAdded,
  };
}

/** Grants one power-up for every `MERGES_PER_POWERUP` merges of the run, rotating through the kinds. */
function earnPowerups(
  state: Game2048State,
  mergesTotal: number,
): Pick<Game2048State, 'powerups' | 'earnedTotal'> & Pick<Game2048MoveResult, 'powerupsGranted'> {
  // Comparing whole groups before and after the move carries the remainder over: going from 15 to
  // 17 merges gives 1 - 0 = 1 power-up.
  const earned = Math.floor(mergesTotal / MERGES_PER_POWERUP) - Math.floor(state.mergesTotal / MERGES_PER_POWERUP);
  const powerups = { ...state.powerups };
  const powerupsGranted: PowerupKind[] = [];
  let { earnedTotal } = state;
  for (let i = 0; i < earned; i += 1) {
    // `earnedTotal` lives in the state, so the rotation continues across moves: after 4 earned, 4
    // % 3 = 1 gives a shuffle.
    const kind = POWERUP_ROTATION[earnedTotal % POWERUP_ROTATION.length] ?? 'undo';
    powerups[kind] += 1;
    powerupsGranted.push(kind);
    earnedTotal += 1;
  }
  return { powerups, earnedTotal, powerupsGranted };
}

/** Advances through every level whose target the highest tile has reached, adding each level's bonus and locks. */
function climbLevels(
  grid: Grid,
  holder: DrawHolder,
  from: number,
  highestTile: number,
): Pick<Game2048MoveResult, 'level' | 'levelBonus' | 'locksAdded'> {
  let level = from;
  let levelBonus = 0;
  let locksAdded = 0;
  // One move can pass several levels. From level 1 with a 512 tile, the target 512 is met: the
  // level becomes 2, the bonus is 200 + 150 × 2 = 500, and the next target of 1024 ends the loop.
  while (highestTile >= targetForLevel(level)) {
    level += 1;
    levelBonus += bonusForLevel(level);
    const locks = grid.filter((tile) => tile?.kind === 'blocker').length;
    // Locks still on the board count toward the number wanted, so only the difference is placed.
    for (let missing = locksForDisplayLevel(level + 1) - locks; missing > 0; missing -= 1) {
      const cells = emptyCells(grid);
      // On a full board the remaining locks are dropped; they are counted again only when another
      // level is reached.
      if (cells.length === 0) break;
      placeTile(grid, cells[Math.floor(draw(holder) * cells.length)] ?? 0, 0, 'blocker');
      locksAdded += 1;
    }
  }
  return { level, levelBonus, locksAdded };
}

/**
 * The multiplier is that of the running streak, because a refused move doesn't break it.
 */
function refusal(state: Game2048State): Game2048MoveResult {
  return {
    state,
    moved: false,
    scoreDelta: 0,
    rawScoreDelta: 0,
    comboMultiplier: multiplierForStreak(state.mergeStreak),
    doubled: false,
    mergedAt: [],
    powerupsGranted: [],
    milestone: null,
    wonOnThisMove: false,
    leveledUp: false,
    level: state.level ?? 0,
    levelBonus: 0,
    locksAdded: 0,
  };
}
