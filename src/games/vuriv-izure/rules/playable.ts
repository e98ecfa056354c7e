import { type DrawHolder, shuffle } from '@/games/seeded/generator';

import { BOARD, EMPTY, type Gems, isGem } from './cells';
import { hasLine } from './lines';

/** The arrangements that one reshuffle tries, and the reshuffles that a stuck board gets. */
const ARRANGEMENTS = 40;
const RESHUFFLES = 6;

export function hasValidSwap(gems: Gems): boolean {
  const still = !hasLine(gems);
  return BOARD.beside.some((others, cell) =>
    others.some((other) => other > cell && isValidSwap(gems, cell, other, still)),
  );
}

const THROUGH = BOARD.cells.map(({ row, col }) => [BOARD.rows[row] ?? [], BOARD.columns[col] ?? []]);

/**
 * An orb may be swapped with any gem, and two specials with each other; any other swap must form a line. Pass `still`
 * for a board without lines, where only the two cells' rows and columns need checking.
 */
export function isValidSwap(gems: Gems, from: number, to: number, still = false): boolean {
  const a = gems[from];
  const b = gems[to];
  if (!isGem(a) || !isGem(b)) return false;
  if (a.special === 'orb' || b.special === 'orb' || (a.special !== 'none' && b.special !== 'none')) return true;
  exchange(gems, from, to);
  const forms = still ? hasLine(gems, THROUGH[from]) || hasLine(gems, THROUGH[to]) : hasLine(gems);
  exchange(gems, from, to);
  return forms;
}

export function exchange(gems: Gems, a: number, b: number): void {
  const kept = gems[a] ?? EMPTY;
  gems[a] = gems[b] ?? EMPTY;
  gems[b] = kept;
}

/** Shuffles the plain gems' colours until the board has no line and has a move. Everything else stays in place. */
export function reshuffle(gems: Gems, holder: DrawHolder): boolean {
  const plain = gems.flatMap((cell, i) => (isGem(cell) && cell.special === 'none' ? [i] : []));
  if (plain.length < 3) return false;
  const colours = plain.map((cell) => gems[cell]?.colour ?? 0);
  for (let tries = 0; tries < ARRANGEMENTS; tries += 1) {
    shuffle(colours, holder);
    plain.forEach((cell, i) => {
      const old = gems[cell];
      if (old) gems[cell] = { ...old, colour: colours[i] ?? 0 };
    });
    if (!hasLine(gems) && hasValidSwap(gems)) return true;
  }
  return hasValidSwap(gems);
}

/** Reshuffles a stuck board. Returns whether it has a move afterwards. */
export function makePlayable(
  gems: Gems,
  holder: DrawHolder,
): { readonly playable: boolean; readonly reshuffled: boolean } {
  let playable = hasValidSwap(gems);
  if (playable) return { playable, reshuffled: false };
  for (let tries = 0; tries < RESHUFFLES && !playable; tries += 1) playable = reshuffle(gems, holder);
  return { playable, reshuffled: playable };
}
