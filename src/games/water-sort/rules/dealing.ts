import { clamp } from '@/games/seeded/clamp';
import { shuffle } from '@/games/seeded/generator';

import { solveBoard } from './solveBoard';
import { CAPACITY, isSolved, type Tube } from './tubes';

/**
 * Spare tubes on the earlier boards, and on a later one that cannot be dealt with one.
 * @public
 */
export const EMPTY_TUBES = 2;
/** @public */
export const ONE_SPARE_FROM_BOARD_INDEX = 9;

const DEAL_TRIES = 200;

export function coloursForBoard(boardIndex: number): number {
  if (boardIndex <= 0) return 3;
  if (boardIndex <= 2) return 4;
  return boardIndex <= 4 ? 5 : 6;
}

export function emptyTubesForBoard(boardIndex: number): number {
  return boardIndex >= ONE_SPARE_FROM_BOARD_INDEX ? 1 : EMPTY_TUBES;
}

/** How many layers of a full tube are hidden on this board. */
export function concealDepthForBoard(boardIndex: number): number {
  return clamp(boardIndex - 1, 0, 3);
}

export type BoardDeal = {
  readonly tubes: readonly Tube[];
  readonly colours: number;
  /** The generator's state after the deal; the next board's deal starts from it. */
  readonly endState: number;
  /** How many layers of each tube are hidden, from the bottom. */
  readonly concealed: readonly number[];
};

/** Deals boards from the seed and returns the first solvable one. */
export function generateBoard(boardIndex: number, seed: number): BoardDeal {
  const holder = { state: seed >>> 0 };
  const colours = coloursForBoard(boardIndex);
  const layers = Array.from({ length: colours * CAPACITY }, (_, i) => 1 + Math.floor(i / CAPACITY));
  const answer = (tubes: Tube[]): BoardDeal => ({
    tubes,
    colours,
    endState: holder.state,
    concealed: tubes.map((tube) => hiddenLayers(tube, concealDepthForBoard(boardIndex))),
  });

  for (let spare = emptyTubesForBoard(boardIndex); spare <= EMPTY_TUBES; spare += 1) {
    for (let attempt = 0; attempt < DEAL_TRIES; attempt += 1) {
      const tubes = tubesOf(shuffle(layers.slice(), holder), spare);
      if (!isSolved(tubes) && solveBoard(tubes)) return answer(tubes);
    }
  }
  return answer(tubesOf(layers, EMPTY_TUBES));
}

/** How many layers of a tube are hidden: at most `depth`, and never the top one. */
export function hiddenLayers(tube: Tube, depth: number): number {
  return tube.length === 0 ? 0 : Math.min(depth, tube.length - 1);
}

function tubesOf(layers: readonly number[], spare: number): Tube[] {
  const full = Array.from({ length: layers.length / CAPACITY }, (_, k) =>
    layers.slice(k * CAPACITY, (k + 1) * CAPACITY),
  );
  return [...full, ...Array.from({ length: spare }, () => [])];
}
