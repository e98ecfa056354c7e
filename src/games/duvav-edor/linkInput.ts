import { isSameCell } from '@/games/cellGrid';

import { canExtend, type CandyLinkState, type Cell } from './engine';

/** The path that one finger has drawn. A loop ends by repeating the cell that it returned to, and then stays fixed. */
export type Link = { readonly path: readonly Cell[]; readonly loop: boolean };

export const NO_LINK: Link = { path: [], loop: false };

/** A touch that begins beside the candies draws nothing, wherever it goes afterwards. */
export function beginLink(state: CandyLinkState, cell: Cell | null): Link {
  return cell && canExtend(state, [], cell).ok ? { path: [cell], loop: false } : NO_LINK;
}

/** The link after the finger moves over `cell`. Returns the same object when nothing changes. */
export function dragLink(state: CandyLinkState, link: Link, cell: Cell | null): Link {
  const { path } = link;
  if (!cell || link.loop || path.length === 0 || isSameCell(cell, path.at(-1))) return link;
  if (isSameCell(cell, path.at(-2))) return { path: path.slice(0, -1), loop: false };
  const { ok, loop } = canExtend(state, path, cell);
  return ok ? { path: [...path, cell], loop } : link;
}
