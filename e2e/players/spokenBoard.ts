import type { Locator } from '@playwright/test';

import type { Cell } from '../../src/games/seeded/squareBoard';
import { boxOf, type Point } from '../support/touch';

/** A board that tells its rows in its label: what lies in each cell, and where on screen a cell is. */
export async function readBoard(board: Locator) {
  const label = (await board.getAttribute('aria-label')) ?? '';
  const rows = label
    .split(/\. Row \d: /)
    .slice(1)
    .map((row) => row.split(', '));
  const { x, y, width } = await boxOf(board);
  const pitch = width / rows.length;
  const pointOf = ({ row, col }: Cell): Point => ({ x: x + (col + 0.5) * pitch, y: y + (row + 0.5) * pitch });
  return { rows, pointOf };
}
