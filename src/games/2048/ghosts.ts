import type { Game2048Tile } from './engine';

/** The one empty list: the board tells by it that nothing needs to vanish. */
export const NO_GHOSTS: readonly Game2048Tile[] = [];

/** Tiles that the last move absorbed, on their way to the tile that took them in. */
export function ghostsFor(previous: readonly Game2048Tile[], next: readonly Game2048Tile[]): readonly Game2048Tile[] {
  const before = new Map(previous.map((tile) => [tile.id, tile]));
  const ghosts = next.flatMap(({ mergedFromId, row, col }) => {
    const absorbed = mergedFromId === undefined ? undefined : before.get(mergedFromId);
    return absorbed ? [{ ...absorbed, row, col, isNew: false, mergedFromId: undefined }] : [];
  });
  return ghosts.length > 0 ? ghosts : NO_GHOSTS;
}
