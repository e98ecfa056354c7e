/*
 * Plays two tile games by touch in a browser, starting from positions that the games' own engines
 * deal and that are then edited so that a few moves reach the cases of interest. The edited state
 * is handed to `resumeFrom` before `sitDown` takes a seat in a freshly started group. From there
 * squares become screen points by reading the drawn board, and results are judged by the texts and
 * labels on the page.
 */
import { createInitialState as dealCandies } from '../src/games/duvav-edor/engine';
import { createInitialState as dealJewels } from '../src/games/vuriv-izure/engine';
import { candyBoard, duvavEdor } from './players/duvavEdor';
import { readBoard } from './players/spokenBoard';
import { bestSwap, jewelBoard, vurivIzure } from './players/vurivIzure';
import { expect, test } from './support/journey';
import { resumeFrom, sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';

test.beforeEach(({ page, service }) => startSignedIn(page, service));

test('Duvav Edor: a resumed level is not celebrated; a cancelled drag is no move; a loop fills the order; the boosters', async ({
  page,
  service,
}) => {
  const dealt = dealCandies(0, 7);
  // A red square in the corner, and stripes of other colours around it.
  const tiles = dealt.tiles.map((tile) => ({ ...tile, color: tile.row < 2 && tile.col < 2 ? 1 : 2 + (tile.col % 4) }));
  // Outside the corner the colour is 2 plus the column modulo 4, so columns 2 to 5 get 4, 5, 2 and
  // 3, and no other square is red. The order asks for exactly the four red ones, so a single loop
  // completes it.
  await resumeFrom(page, {
    ...dealt,
    tiles,
    level: 1,
    moves: 9,
    orders: [{ color: 1, target: 4, cleared: 0 }],
    __boosters: { inventory: { hammer: 1, blast: 1, shuffle: 1 }, awardedThrough: 2 },
  });
  const group = await service.startedGroup({ slug: 'duvav-edor' });
  const { seat, closeHelp } = await sitDown(page, duvavEdor, group.id);
  const { finger } = seat;
  await expect(page.getByText('Two orders now')).toBeVisible();
  await closeHelp();
  await expect(page.getByText('ORDER COMPLETE')).toHaveCount(0);

  const { pointOf } = await readBoard(candyBoard(page));
  const at = (row: number, col: number) => pointOf({ row, col });
  await finger.press(at(0, 0));
  await finger.moveTo(at(0, 1));
  // If the cancelled drag cost a move, 7 would be left after the loop and the bonus would be 120 +
  // 7 × 8 = 176, not 184.
  await finger.cancel();
  await finger.drag(at(0, 0), at(0, 1), at(1, 1), at(1, 0), at(0, 0));
  await expect(page.getByText('LOOP!')).toBeAttached();
  // 120, and 8 for each of the 8 moves left.
  await expect(page.getByText('+184 bonus')).toBeAttached();
  await expect(page.getByLabel('Level 3', { exact: true })).toBeVisible();
  await expect(page.getByText('ORDER COMPLETE')).toHaveCount(0);

  // The saved state holds one hammer; the second comes with the finished level.
  await page.getByLabel('Hammer booster, 2 left').tap();
  await expect(page.getByText('Tap a candy to use Hammer')).toBeVisible();
  await finger.tap(at(3, 3));
  await expect(page.getByText('+6 this level')).toBeVisible();
  await page.getByLabel('Blast booster, 1 left').tap();
  // A tap while the last clear is still on show is dropped, and the booster stays armed.
  await expect(async () => {
    await finger.tap(at(3, 3));
    await expect(page.getByText('+276 this level')).toBeVisible({ timeout: 500 });
  }).toPass();
  const { rows } = await readBoard(candyBoard(page));
  await expect(async () => {
    await finger.tap(page.getByLabel(/^Shuffle booster/));
    await expect(page.getByLabel('Shuffle booster, none left')).toBeVisible({ timeout: 500 });
  }).toPass();
  expect((await readBoard(candyBoard(page))).rows).not.toEqual(rows);
});

test('Vez Ididez: the hammer costs no move, two taps swap, the last move ends the run, and the next attempt begins', async ({
  page,
  service,
}) => {
  await resumeFrom(page, {
    ...dealJewels(0, 7),
    movesLeft: 1,
    objectives: [{ type: 'gold', target: 40, collected: 0 }],
  });
  const group = await service.startedGroup({ slug: 'vuriv-izure' });
  const { finger } = (await sitDown(page, vurivIzure, group.id)).seat;

  await page.getByLabel('Golden Hammer, 1 left').tap();
  await expect(page.getByLabel('Golden Hammer, 1 left, armed')).toBeVisible();
  await finger.tap((await readBoard(jewelBoard(page))).pointOf({ row: 0, col: 0 }));
  // Without `exact` this would also match the armed label, which goes on after the same words. One
  // move is left in the run, so a hammer that cost a move would end it here and show the score.
  await expect(page.getByLabel('Golden Hammer, 0 left', { exact: true })).toBeDisabled();
  await expect(page.getByText('YOUR SCORE', { exact: true })).toBeHidden();

  for (const point of await bestSwap(page)) await finger.tap(point);
  await expect(page.getByText('Score recorded')).toBeVisible();
  await page.unrouteAll();
  await page.getByText('Play next attempt').tap();
  await expect(page.getByText('TRY 2/3')).toBeVisible();
  await expect(page.getByLabel('Golden Hammer, 1 left')).toBeEnabled({ timeout: 15_000 });
});
