/*
 * Solves the grid from what the screen says: the labels become a board of digits, the engine tells
 * which digit fits the first gap, and a turn taps that cell before its digit.
 */
import type { Page } from '@playwright/test';

import { __countSolutions, peersOf } from '../../src/games/sudoku/engine';
import type { ScreenPlayer } from '../support/screenPlayer';

export const cellsOn = (page: Page) => page.getByLabel(/^Row \d, column \d/);

/** The first empty cell on screen, and the digit that belongs there. */
export async function nextDigit(page: Page): Promise<{ cell: number; digit: number }> {
  const labels = await cellsOn(page).evaluateAll((cells) => cells.map((cell) => cell.ariaLabel ?? ''));
  // A label with no digit after its colon gives 0, the mark of an empty cell.
  const board = labels.map((label) => Number(/: (\d)/.exec(label)?.[1] ?? 0));
  const cell = board.indexOf(0);
  // A digit that no peer holds can still lead to a dead end, so the filled board must have a
  // solution too.
  const fits = (digit: number) =>
    peersOf(cell).every((peer) => board[peer] !== digit) && __countSolutions(board.with(cell, digit), 1) > 0;
  return { cell, digit: [1, 2, 3, 4, 5, 6, 7, 8, 9].find(fits) ?? 0 };
}

export const sudoku: ScreenPlayer = {
  slug: 'sudoku',
  async turn({ page, finger }) {
    const { cell, digit } = await nextDigit(page);
    await finger.tap(cellsOn(page).nth(cell));
    await finger.tap(page.getByLabel(`Place ${digit},`));
  },
};
