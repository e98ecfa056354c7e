import { createInitialState, MARBLE_D } from '../../src/games/marble/engine';
import { orbsOn } from '../support/orbsOn';
import type { ScreenPlayer } from '../support/screenPlayer';
import { boxOf, type Point } from '../support/touch';

const PALETTE = ['#F0455A', '#F2B73A', '#3DD68C', '#34A8E8', '#A26BFF', '#FF7AB6'];

export const marblePlayer: ScreenPlayer = {
  slug: 'marble',
  heavyBoard: () => boardWithChain(50),
  /** Shoots at two neighbours of the loaded colour; without any, at a single one, or it swaps. */
  async turn({ page, finger, turns }) {
    const stage = await boxOf(page.getByLabel(/^Marble track/));
    const loaded = await page.getByTestId(/^loaded-/).getAttribute('data-testid');
    const alike = (await orbsOn(page, 'marble')).filter(({ color }) => color === PALETTE[Number(loaded?.at(-1))]);
    const touches = (a: Point, b: Point) => a !== b && Math.hypot(a.x - b.x, a.y - b.y) < 1.1 * MARBLE_D * stage.width;
    const paired = alike.filter((marble) => alike.some((other) => touches(marble, other)));
    const targets = paired.length > 0 ? paired : alike;
    const target = targets[turns % targets.length];
    if (target) await finger.drag({ x: target.x + 20, y: stage.y + stage.height / 2 }, target);
    else await finger.tap(page.getByRole('button', { name: /^Next marble/ }));
  },
};

/** A board of a late level whose chain is so many marbles long, in pairs of one colour. */
export function boardWithChain(length: number) {
  const chain = Array.from({ length }, (_, index) => ({
    id: index + 1,
    color: Math.floor(index / 2) % PALETTE.length,
    s: (length - 1 - index) * MARBLE_D,
    kind: 'normal',
  }));
  return { ...createInitialState(0, 1), chain, nextId: length + 1, level: 8 };
}
