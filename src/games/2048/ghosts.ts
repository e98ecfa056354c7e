import type { Game2048Tile } from './engine';

/** The shared empty list, returned whenever a move absorbed no tile. */
export const NO_GHOSTS: readonly Game2048Tile[] = [];

/** Copies of the tiles that the last move absorbed, placed on their merge cells so that they are seen sliding there. */
export function ghostsFor(previous: readonly Game2048Tile[], next: readonly Game2048Tile[]): readonly Game2048Tile[] {
  const before = new Map(previous.map((tile) => [tile.id, tile]));
  const ghosts = next.flatMap(({ mergedFromId, row, col }) => {
    const absorbed = mergedFromId === undefined ? undefined : before.get(mergedFromId);
    return absorbed ? [{ ...absorbed, row, col, isNew: false, mergedFromId: undefined }] : [];
  });
  return ghosts.length > 0 ? ghosts : NO_GHOSTS;
}
