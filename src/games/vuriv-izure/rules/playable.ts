import { type DrawHolder, shuffle } from '@/games/seeded/generator';

import { BOARD, EMPTY, type Gems, isGem } from './cells';
import { hasLine } from './lines';

/** Arrangements that one reshuffle tries, and reshuffles that a stuck board gets. */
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
 * Orbs go off with any gem and specials with each other; other gems must leave a line on the board. On a
 * `still` one, without a line before, it can only run through one of the two.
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

/** Mixes the colours of the plain gems until the board is still and has a move; all else keeps its place. */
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

/** Reshuffles a stuck board; answers whether it has a move in the end. */
export function makePlayable(
  gems: Gems,
  holder: DrawHolder,
): { readonly playable: boolean; readonly reshuffled: boolean } {
  let playable = hasValidSwap(gems);
  if (playable) return { playable, reshuffled: false };
  for (let tries = 0; tries < RESHUFFLES && !playable; tries += 1) playable = reshuffle(gems, holder);
  return { playable, reshuffled: playable };
}
