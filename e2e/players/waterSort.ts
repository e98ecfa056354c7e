import { expect, type Page } from '@playwright/test';

import { canPour, isTubeComplete, solveBoard } from '../../src/games/water-sort/engine';
import { LIQUIDS } from '../../src/games/water-sort/liquids';
import type { ScreenPlayer, Seat } from '../support/screenPlayer';

const tubesOn = (page: Page) => page.getByLabel(/^Tube \d/);

export async function readTubes(page: Page): Promise<number[][]> {
  return tubesOf(await tubesOn(page).evaluateAll((tubes) => tubes.map((tube) => tube.ariaLabel ?? '')));
}

/** The tubes as their labels tell them; a hidden layer counts as a colour of its own. */
export function tubesOf(labels: readonly string[]): number[][] {
  const colourOf = (word: string) => LIQUIDS.findIndex(({ name }) => name === word) + 1 || 9;
  return labels.map((label) => (label.endsWith('empty') ? [] : (label.split(': ')[1] ?? '').split(', ').map(colourOf)));
}

/** The pours that solve the board; where layers are hidden, any one pour. */
export function poursFor(tubes: number[][]): { from: number; to: number }[] {
  const pairs = tubes.flatMap((_, from) => tubes.map((__, to) => ({ from, to })));
  return solveBoard(tubes, 5000) ?? pairs.filter(({ from, to }) => canPour(tubes, from, to)).slice(0, 1);
}

async function pourOut({ page, finger }: Seat, from: number, to: number): Promise<void> {
  await finger.tap(tubesOn(page).nth(from));
  await finger.tap(tubesOn(page).nth(to));
  await expect(page.getByLabel('Restart')).toBeEnabled();
}

/** A turn pours until one more tube is complete. */
export const waterSort: ScreenPlayer = {
  slug: 'water-sort',
  async turn(seat) {
    for (const { from, to } of poursFor(await readTubes(seat.page))) {
      await pourOut(seat, from, to);
      if (isTubeComplete((await readTubes(seat.page))[to] ?? [])) return;
    }
  },
};
