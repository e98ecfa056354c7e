import { expect, type Page } from '@playwright/test';

import { canPour, isTubeComplete, solveBoard } from '../../src/games/water-sort/engine';
import { LIQUIDS } from '../../src/games/water-sort/liquids';
import type { ScreenPlayer, Seat } from '../support/screenPlayer';

const tubesOn = (page: Page) => page.getByLabel(/^Tube \d/);

/** The tubes as the screen tells them; a hidden layer counts as a colour of its own. */
export async function readTubes(page: Page): Promise<number[][]> {
  const labels = await tubesOn(page).evaluateAll((tubes) => tubes.map((tube) => tube.ariaLabel ?? ''));
  const colourOf = (word: string) => LIQUIDS.findIndex(({ name }) => name === word) + 1 || 9;
  return labels.map((label) => (label.endsWith('empty') ? [] : (label.split(': ')[1] ?? '').split(', ').map(colourOf)));
}

async function pourOut({ page, finger }: Seat, from: number, to: number): Promise<void> {
  await finger.tap(tubesOn(page).nth(from));
  await finger.tap(tubesOn(page).nth(to));
  await expect(page.getByLabel('Restart')).toBeEnabled();
}

/** A turn pours until one more tube is complete; where layers are hidden, it is any one pour. */
export const waterSort: ScreenPlayer = {
  slug: 'water-sort',
  async turn(seat) {
    const tubes = await readTubes(seat.page);
    const pairs = tubes.flatMap((_, from) => tubes.map((__, to) => ({ from, to })));
    const way = solveBoard(tubes, 5000) ?? pairs.filter(({ from, to }) => canPour(tubes, from, to)).slice(0, 1);
    for (const { from, to } of way) {
      await pourOut(seat, from, to);
      if (isTubeComplete((await readTubes(seat.page))[to] ?? [])) return;
    }
  },
};
