import { draw, type DrawHolder, seedFrom } from '@/games/seeded/generator';
import { pieceIds } from '@/games/seeded/pieceIds';
import { areNumbers, fieldsOf } from '@/games/seeded/storedState';

import {
  BOARD_SIZE,
  type Direction,
  emptyCells,
  type Game2048Tile,
  type Grid,
  gridTiles,
  isJammed,
  type TileKind,
  tilesToGrid,
  unmarked,
} from './tileGrid';

export const WIN_VALUE = 2048;
/** @public */
export const ENABLE_SPECIAL_TILES = true;

export type PowerupKind = 'undo' | 'hammer' | 'shuffle' | 'double';

/** The game's state. It is saved as it is, on the phone and at the service, so its field names must not change. */
export type Game2048State = {
  readonly tiles: readonly Game2048Tile[];
  readonly score: number;
  readonly best: number;
  readonly isOver: boolean;
  readonly hasWon: boolean;
  readonly winAcknowledged: boolean;
  readonly seed: number;
  readonly rngState: number;
  readonly boardSize: number;
  /** The number of moves that moved a tile. */
  readonly moveCount: number;
  /** The number of consecutive moves with a merge. */
  readonly mergeStreak: number;
  readonly doubleMovesLeft: number;
  readonly powerups: Readonly<Record<PowerupKind, number>>;
  /** The highest value seen in this run, also when that tile is gone. */
  readonly highestTile: number;
  readonly mergesTotal: number;
  readonly earnedTotal: number;
  readonly moveLog: readonly Direction[];
  readonly moveLogTruncated: boolean;
  readonly level: number;
  readonly maxLevel: number;
};

export function createEmptyState(best = 0, seed?: number | null): Game2048State {
  const start = seedFrom(seed);
  return {
    tiles: [],
    score: 0,
    best,
    isOver: false,
    hasWon: false,
    winAcknowledged: false,
    seed: start,
    rngState: start,
    boardSize: BOARD_SIZE,
    moveCount: 0,
    mergeStreak: 0,
    doubleMovesLeft: 0,
    powerups: { undo: 0, hammer: 1, shuffle: 0, double: 0 },
    highestTile: 0,
    mergesTotal: 0,
    earnedTotal: 0,
    moveLog: [],
    moveLogTruncated: false,
    level: 0,
    maxLevel: 0,
  };
}

export function createInitialState(best = 0, seed?: number | null): Game2048State {
  const empty = createEmptyState(best, seed);
  const holder = { state: empty.rngState };
  const grid = tilesToGrid([]);
  spawnTile(grid, holder, 0);
  spawnTile(grid, holder, 0);
  const tiles = gridTiles(grid);
  return { ...empty, tiles, rngState: holder.state, highestTile: highestValue(tiles) };
}

/** @public */
export function resetState(state: Game2048State): Game2048State {
  return createInitialState(state.best);
}

/** @public */
export function acknowledgeWin(state: Game2048State): Game2048State {
  return { ...state, winAcknowledged: true };
}

/** @public */
export function isGameOver(state: Game2048State): boolean {
  return isJammed(tilesToGrid(state.tiles));
}

export function canResume(snapshot: unknown): snapshot is Game2048State {
  const { tiles, score, boardSize = BOARD_SIZE } = fieldsOf<Game2048State>(snapshot);
  return Array.isArray(tiles) && areNumbers(score) && boardSize === BOARD_SIZE;
}

export function repairForResume(state: Game2048State): Game2048State {
  return settle(state, state.tiles.map(unmarked));
}

/**
 * The state after a booster or a resume changed the tiles. If the board is jammed but has free cells, tiles are
 * spawned.
 */
export function settle(state: Game2048State, tiles: readonly Game2048Tile[], rngState = state.rngState): Game2048State {
  const grid = tilesToGrid(tiles);
  const holder = { state: Number.isFinite(rngState) ? rngState : seedFrom(state.seed ?? 0) };
  const spawned = ensurePlayable(grid, holder, state.score);
  return { ...state, tiles: spawned > 0 ? gridTiles(grid) : tiles, rngState: holder.state, isOver: isJammed(grid) };
}

/** Spawns tiles while the board is jammed and has free cells. Returns how many were spawned. */
export function ensurePlayable(grid: Grid, holder: DrawHolder, score: number): number {
  let spawned = 0;
  while (isJammed(grid) && grid.includes(null)) {
    spawnTile(grid, holder, score);
    spawned += 1;
  }
  return spawned;
}

/** Spawns one tile. It always takes three draws, even on a full board, so that later draws don't shift. */
export function spawnTile(grid: Grid, holder: DrawHolder, score: number): void {
  const cells = emptyCells(grid);
  const place = draw(holder);
  const size = draw(holder);
  const special = draw(holder);
  const cell = cells[Math.floor(place * cells.length)];
  if (cell === undefined) return;
  const value = size < 1 - Math.min(0.38, 0.18 + (score / 60000) * 0.2) ? 2 : 4;
  placeTile(grid, cell, value, ENABLE_SPECIAL_TILES && score >= 600 && special < 0.05 ? 'wild' : 'normal');
}

export function placeTile(grid: Grid, cell: number, value: number, kind: TileKind): void {
  grid[cell] = {
    id: tileIds.take(),
    value,
    row: Math.floor(cell / BOARD_SIZE),
    col: cell % BOARD_SIZE,
    kind,
    isNew: true,
  };
}

export function highestValue(tiles: readonly Game2048Tile[]): number {
  return tiles.reduce((highest, { value }) => Math.max(highest, value), 0);
}

const tileIds = pieceIds('t');

/** Raises the id counter past the ids of a resumed board. */
export const reconcileTileIds = tileIds.passOver;
export const __resetIds = tileIds.reset;
