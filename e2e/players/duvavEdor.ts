import type { Page } from '@playwright/test';

import { BOARD } from '../../src/games/duvav-edor/rules/board';
import type { ScreenPlayer } from '../support/screenPlayer';
import { readBoard } from './spokenBoard';

export const candyBoard = (page: Page) => page.getByLabel(/^Candy board/);

const LONGEST = 8;

/** A turn draws the longest link of a colour that is still ordered, or else of any colour. */
export const duvavEdor: ScreenPlayer = {
  slug: 'duvav-edor',
  async turn({ page, finger }) {
    const { rows, pointOf } = await readBoard(candyBoard(page));
    const colours = rows.flat();
    const orders = await page.getByLabel(/^Order of/).evaluateAll((chips) => chips.map((chip) => chip.ariaLabel ?? ''));
    const open = orders.filter((order) => !/: (\d+) of \1$/.test(order)).join();
    const worth = (path: number[]) => path.length + (open.includes(` ${colours[path[0] ?? 0]}:`) ? LONGEST : 0);

    const grow = (path: number[]): number[][] => {
      const last = path.at(-1) ?? 0;
      const next = (BOARD.beside[last] ?? []).filter((cell) => colours[cell] === colours[last] && !path.includes(cell));
      return next.length === 0 || path.length === LONGEST ? [path] : next.flatMap((cell) => grow([...path, cell]));
    };
    const links = colours.flatMap((_, cell) => grow([cell])).filter((path) => path.length > 1);
    const [best = []] = links.sort((a, b) => worth(b) - worth(a));
    const [from, ...rest] = best.flatMap((cell) => BOARD.cells[cell] ?? []).map(pointOf);
    if (from) await finger.drag(from, ...rest);
    // The clear is on show for this long, and a link released meanwhile is dropped.
    await page.waitForTimeout(200);
  },
};
