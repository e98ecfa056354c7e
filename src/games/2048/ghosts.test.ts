/*
 * Checks which tiles a move turns into ghosts.
 */
import { applyMove, createInitialState } from './engine';
import { ghostsFor, NO_GHOSTS } from './ghosts';

// The 2s in columns 0 and 2 merge in column 3, beside the 8; t52 survives and t50 becomes the
// ghost.
test('only absorbed tiles become ghosts, placed on the cell of the merge', () => {
  const before = {
    ...createInitialState(0, 1),
    tiles: [0, 2, 4].map((col) => ({ id: `t${50 + col}`, value: col === 4 ? 8 : 2, row: 1, col })),
  };
  const after = applyMove(before, 'right').state.tiles;
  expect(ghostsFor(before.tiles, after)).toEqual([expect.objectContaining({ id: 't50', value: 2, row: 1, col: 3 })]);
  expect(ghostsFor(after, before.tiles)).toBe(NO_GHOSTS);
});
