/*
 * Plays the swap that scores best one move ahead. The spoken labels are turned back into engine
 * cells, the engine tries the swaps on that copy, and the winner comes back as two screen points
 * for the drag. The pause after it belongs to the turn.
 */
import type { Page } from '@playwright/test';

import { __crate, __crown, __gem, __stateFrom, type GemCell, trySwap } from '../../src/games/vuriv-izure/engine';
import { GEMS, SPECIALS } from '../../src/games/vuriv-izure/gems';
import { BOARD } from '../../src/games/vuriv-izure/rules/cells';
import type { ScreenPlayer } from '../support/screenPlayer';
import { readBoard } from './spokenBoard';

export const jewelBoard = (page: Page) => page.getByLabel(/^Jewel board/);

function cellOf(words: string): GemCell {
  if (words === 'crate') return __crate();
  if (words === 'crown') return __crown();
  const special = (['rocket-h', 'rocket-v', 'bomb', 'orb'] as const).find((kind) =>
    words.endsWith(SPECIALS[kind].spoken),
  );
  // Colours count from 1, so the first gem in the list is 1, and words that name no gem give 0.
  return __gem(GEMS.findIndex(({ spoken }) => words.includes(spoken)) + 1, special, words.startsWith('gold'));
}

/** The swap that does most for the level's goals, as two points on screen. */
export async function bestSwap(page: Page) {
  const { rows, pointOf } = await readBoard(jewelBoard(page));
  const state = __stateFrom(
    rows.map((row) => row.map(cellOf)),
    [{ type: 'gold', target: 99, collected: 0 }],
  );
  // Looking down and right is enough: the swap with the cell above or to the left is met from that
  // other cell.
  const swaps = BOARD.cells.flatMap((from) =>
    [
      { ...from, row: from.row + 1 },
      { ...from, col: from.col + 1 },
    ].map((to) => {
      const { scoreDelta, goldCollected, cratesSmashed, crownsCollected } = trySwap(state, from, to);
      // One goal piece outweighs a plain score: 60 points with one crate make 560, more than 500
      // points alone.
      return { from, to, worth: scoreDelta + 500 * (goldCollected + cratesSmashed + crownsCollected) };
    }),
  );
  const { from, to } = swaps.reduce((best, swap) => (swap.worth > best.worth ? swap : best));
  return [pointOf(from), pointOf(to)] as const;
}

/** A quick player looks this long for the next swap; without it a run is out of moves within seconds. */
const THINKING_MS = 500;

export const vurivIzure: ScreenPlayer = {
  slug: 'vuriv-izure',
  opensWithHelp: true,
  async turn({ page, finger }) {
    await finger.drag(...(await bestSwap(page)));
    await page.waitForTimeout(THINKING_MS);
  },
};
