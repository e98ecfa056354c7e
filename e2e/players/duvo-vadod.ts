import { expect } from '@playwright/test';

import {
  __test as rules,
  advance,
  createInitialState,
  cueBall,
  type PoolQuestState,
  type ShotSummary,
  strike,
  TABLE_H,
  TABLE_W,
} from '../../src/games/duvo-vadod/engine';
import { orbsOn } from '../support/orbsOn';
import type { ScreenPlayer, Seat } from '../support/screenPlayer';
import { boxOf } from '../support/touch';

const CUE_COLOR = '#F4F1E8';
const POWER = 0.5;
const ANGLES = 720;

export const poolPlayer: ScreenPlayer = {
  slug: 'duvo-vadod',
  viewport: { width: 844, height: 390 },
  /** The last level, in the middle of a full-power break. */
  heavyBoard() {
    const table = rules.cloneState(createInitialState(0, 1));
    rules.rackLevel(table, 20);
    return strike(table, 0.1, 1);
  },
  turn: (seat) => shoot(seat, ({ pottedCount, scratched }) => pottedCount > 0 && !scratched),
};

/** Waits for the table to rest, looks at it, and plays the surest shot that ends as wanted. The balls still roll then. */
export async function shoot({ page, finger }: Seat, isWanted: (shot: ShotSummary) => boolean): Promise<void> {
  await expect(page.getByTestId('cue-stick')).toHaveCSS('opacity', '1', { timeout: 30_000 });
  // The table is measured once the zoom of a cleared level is over.
  await expect(page.getByText(/balls racked/)).toBeHidden();
  const felt = await boxOf(page.getByLabel('Table. Drag to aim.'));
  const pxPerUnit = felt.width / TABLE_W;
  const seen = await orbsOn(page, 'ball');
  const table = tableOf(
    seen.map(({ x, y, color }) => ({ x: (x - felt.x) / pxPerUnit, y: (y - felt.y) / pxPerUnit, color })),
  );
  const cue = cueBall(table);
  if (!cue) throw new Error('The cue ball is not on the table.');

  const angle = surestAngle(table, isWanted);
  const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
  const toRail = Math.min(((dx > 0 ? TABLE_W : 0) - cue.x) / dx, ((dy > 0 ? TABLE_H : 0) - cue.y) / dy);
  // The further from the ball the finger is, the more exact the aim; a drag may leave the felt.
  const along = (way: number) => ({
    x: felt.x + (cue.x + dx * way) * pxPerUnit,
    y: felt.y + (cue.y + dy * way) * pxPerUnit,
  });
  await finger.drag(along(0.8 * toRail), along(toRail + 0.03));

  const track = await boxOf(page.getByLabel(/^Power\./));
  // Resting, the handle reaches above its track, and some hold it there.
  const handle = await boxOf(page.getByTestId('power-handle'));
  const x = handle.x + handle.width / 2;
  // The page itself watches the stick fade: a short shot may be over between two looks from outside.
  const watch = await page.getByTestId('cue-stick').evaluateHandle((stick) => {
    const sight = { hasFaded: false };
    new MutationObserver(() => {
      sight.hasFaded ||= Number(stick.style.opacity) < 1;
    }).observe(stick, { attributeFilter: ['style'] });
    return sight;
  });
  await finger.drag({ x, y: handle.y + 4 }, { x, y: track.y + POWER * track.height });
  await expect.poll(() => watch.evaluate(({ hasFaded }) => hasFaded), { intervals: [20] }).toBe(true);
}

function tableOf(balls: readonly { readonly x: number; readonly y: number; readonly color: string }[]): PoolQuestState {
  const state = createInitialState(0, 1);
  const bodies = balls.flatMap(({ x, y, color }, id) => {
    const [sample] = state.world.bodies;
    return sample ? [{ ...sample, id, x, y, isCue: color === CUE_COLOR }] : [];
  });
  return { ...state, world: { ...state.world, bodies } };
}

/** The middle of the widest fan of angles that end as wanted. A crowded table is simply broken. */
function surestAngle(table: PoolQuestState, isWanted: (shot: ShotSummary) => boolean): number {
  const angleAt = (step: number) => ((step + 0.5) / ANGLES) * 2 * Math.PI;
  if (table.world.bodies.length > 10) return angleAt(8);
  let best = { width: 0, middle: 0 };
  for (let step = 0, width = 0; step < ANGLES; step += 1) {
    const { shotSummary } = advance(strike(table, angleAt(step), POWER), 3000);
    width = shotSummary && isWanted(shotSummary) ? width + 1 : 0;
    if (width > best.width) best = { width, middle: step - (width - 1) / 2 };
  }
  return angleAt(best.middle);
}
