/*
 * Checks that resumeBoard refuses snapshots that pass the quick canResume test but are damaged
 * deeper down. Each case spoils one thing in a real board, so a refusal can be traced to that
 * damage.
 */
import { gameRules as game2048 } from '@/games/2048/gameRules';
import { gameRules as duvoVadod } from '@/games/duvo-vadod/gameRules';

import { resumeBoard } from './resumeBoard';

const board = game2048.createInitialState(0, 7);
const [tile] = board.tiles;

test.each<[string, object]>([
  ['no generator state', { rngState: undefined }],
  ['a counter that is no number', { mergeStreak: null }],
  ['a hole among the tiles', { tiles: [tile, null] }],
  ['two tiles on one cell', { tiles: [tile, { ...tile, id: 't99' }] }],
  ['a tile outside the board', { tiles: [{ ...tile, row: 5 }] }],
  ['a value that is no power of two', { tiles: [{ ...tile, value: 3 }] }],
])('a 2048 board with %s passes canResume but is not resumed', (_, damage) => {
  // The damage is spread last so that it replaces the intact field.
  const stored = { ...board, ...damage };
  expect([game2048.canResume(stored), resumeBoard(game2048, stored)]).toEqual([true, null]);
});

test('a board on which the next tick would throw is refused', () => {
  const table = { ...duvoVadod.createInitialState(0, 7), moving: true };
  const broken = {
    ...duvoVadod,
    advance() {
      throw new TypeError('damaged');
    },
  };
  // The intact table comes back from the real rules, so the null from `broken` can only stem from
  // its throwing trial tick.
  expect([resumeBoard(duvoVadod, table), resumeBoard(broken, table)]).toEqual([table, null]);
});
