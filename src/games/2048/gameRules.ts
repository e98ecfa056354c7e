/*
 * Adapts the 2048 engine to the interface that seeded games share. Actions arrive as a name with
 * numeric arguments, and each returns the next state, or the same one if the arguments or a
 * finished round rule it out. Stored boards can be checked with isSound and prepared for further
 * play with repair.
 */
import type { GameRules } from '@/games/seeded/gameRules';

import {
  applyMove,
  boosterLineClear,
  boosterShuffle,
  canResume,
  createInitialState,
  DIRECTIONS,
  type Game2048State,
  type Game2048Tile,
  reconcileTileIds,
  repairForResume,
} from './engine';
import { gridTiles, tilesToGrid } from './rules/tileGrid';

export const gameRules: GameRules<Game2048State> = {
  slug: '2048',
  engine: 1,
  practiceKey: '2048',
  createInitialState,
  canResume,
  actions: {
    // A missing index becomes -1, which matches no direction, so the state comes back unchanged.
    move(state, [index = -1]) {
      const direction = DIRECTIONS[index];
      return direction ? applyMove(state, direction).state : state;
    },
    // A round that has ended is not revived by a booster.
    shuffle: (state) => (state.isOver ? state : boosterShuffle(state)),
    // The first argument is 0 for a row and 1 for a column; any other value is ignored.
    line: (state, [orient, index = -1]) =>
      state.isOver || (orient !== 0 && orient !== 1)
        ? state
        : boosterLineClear(state, orient === 0 ? 'row' : 'col', index),
  },
  boosters: {
    kinds: ['hammer', 'shuffle'],
    initial: { hammer: 1 },
    level: ({ level }) => level,
    kindOf: { line: 'hammer', shuffle: 'shuffle' },
  },
  // Coordinates are checked first, so the grid is only built from whole numbers. Two tiles on one
  // cell come back as one, and the counts differ.
  isSound: ({ tiles }) => tiles.every(isTile) && gridTiles(tilesToGrid(tiles)).length === tiles.length,
  // Moves the id counter past the stored ids, so tiles added later can't share one.
  repair(state) {
    reconcileTileIds(state.tiles);
    return repairForResume(state);
  },
  overReason: ({ isOver }) => (isOver ? 'no-moves' : null),
  wireReason: 'no_moves',
  // Levels count from 0 inside the engine, hence the 1 added here.
  level: ({ maxLevel }) => maxLevel + 1,
};

/**
 * A tile has whole coordinates and a power of two, or 0 for a lock. `isSound` finds off-board and stacked tiles by
 * count.
 */
function isTile({ id, value, row, col, kind }: Game2048Tile): boolean {
  // A power of two has a single bit set: 8 & 7 is 0, whereas 6 & 5 is 4.
  const hasValue =
    kind === 'blocker' ? value === 0 : Number.isInteger(value) && value >= 2 && (value & (value - 1)) === 0;
  return typeof id === 'string' && Number.isInteger(row) && Number.isInteger(col) && hasValue;
}
