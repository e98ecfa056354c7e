/*
 * Takes three puzzle games to their edge cases in the browser: a level change, input during an
 * animation, a board without moves, a failed start and a full well. Each test signs in first and
 * gets its group from the service. Where an animation matters, the page's clock is installed
 * before the room opens, then paused, stepped by hand and resumed, so that keys and checks fall
 * inside the animation.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';

import { createInitialState } from '../src/games/water-sort/engine';
import { cellsOn, nextDigit, sudoku } from './players/sudoku';
import { readTubes, waterSort } from './players/waterSort';
import { expect, test } from './support/journey';
import { resumeFrom, sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';

test.beforeEach(({ page, service }) => startSignedIn(page, service));

/** The share of a cell that is painted in the gold of the celebration's star. */
async function goldOn(page: Page, cell: number): Promise<number> {
  // Without the alpha channel each pixel is three bytes, which the loop's step of 3 relies on.
  const { data, info } = await sharp(await cellsOn(page).nth(cell).screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  let gold = 0;
  for (let at = 0; at < data.length; at += 3) {
    const [red = 0, green = 0, blue = 0] = data.subarray(at, at + 3);
    if (red > 220 && green > 150 && blue < 120) gold += 1;
  }
  return gold / (info.width * info.height);
}

test('Sudoku: a hint, a second grid, five wrong digits and the next attempt', async ({ page, service }) => {
  await page.clock.install();
  const group = await service.startedGroup({ slug: 'sudoku' });
  const game = await sitDown(page, sudoku, group.id);
  await game.turn();
  await page.getByLabel('Hint, 4 left').tap();
  await expect(page.getByLabel('Hint, 3 left')).toBeVisible();
  for (let left = 3; left > 1; left -= 1) await game.turn();
  // The clock still runs while this call is on its way, so the target lies 1000 ms ahead of the
  // page's time. Paused before the last digit, the celebration then moves by the 900 ms given
  // below.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await game.turn();
  await page.clock.runFor(900);
  await expect(page.getByText('Lv 2 · Easy')).toBeVisible();
  // Cell 40 is the middle of the grid, row 4 and column 4 counted from 0, as 4 * 9 + 4 = 40.
  expect(await goldOn(page, 40), 'the celebration hides the next grid').toBeLessThan(0.1);
  await page.clock.resume();

  const { cell, digit } = await nextDigit(page);
  await cellsOn(page).nth(cell).tap();
  for (let mistakes = 0; mistakes < 5; mistakes += 1) {
    await expect(page.getByLabel(`Mistakes: ${mistakes} of 5`)).toBeVisible();
    // The next digit up is wrong for this cell, and 9 wraps round to 1. The count is awaited
    // before each press, so no press runs ahead of the one before.
    await page.keyboard.press(String((digit % 9) + 1));
  }
  await expect(page.getByText('Foul out!')).toBeVisible();
  await page.getByText('Play next attempt').tap();
  await expect(page.getByText('Lv 1 · Easy')).toBeVisible();
  expect((await service.attempts(group.id))[0]).toMatchObject({ checked: true });
});

test('Water Sort: while a pour is shown, Undo, Restart and the tubes refuse', async ({ page, service }) => {
  await page.clock.install();
  const group = await service.startedGroup({ slug: 'water-sort' });
  await sitDown(page, waterSort, group.id);
  const dealt = await readTubes(page);
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000);
  for (const key of ['1', '4']) await page.keyboard.press(key);
  await page.clock.runFor(500);
  // These keys arrive 500 ms into the pour: undo, restart, and a pour from the second tube to the
  // fifth.
  for (const key of ['u', 'r', '2', '5']) await page.keyboard.press(key);
  await page.clock.resume();

  await expect(page.getByLabel('Undo, 5 left')).toBeEnabled();
  const poured = await readTubes(page);
  // Key 1 is index 0, and a tube's last entry is its top. The top of the first tube now lies at
  // the bottom of the fourth, and the fifth is still empty, so the second pour was refused.
  expect([poured[3]?.[0], poured[4]]).toEqual([dealt[0]?.at(-1), []]);
  await page.getByLabel('Undo, 5 left').tap();
  await expect(page.getByLabel('Undo, 4 left')).toBeDisabled();
  expect(await readTubes(page)).toEqual(dealt);
});

test('Water Sort: a board without a move offers the last undo, and ends the run after it', async ({
  page,
  service,
}) => {
  // Pouring tube 1 into tube 3 turns 1231 and 321 into 123 and 3211. The one free place is then on
  // top of a 3, while the other tops are 2, 1, 2 and 2, so nothing can move.
  const tubes = ['1231', '2312', '321', '3132', '2132'].map((layers) => layers.split('').map(Number));
  await resumeFrom(page, { ...createInitialState(0, 1), undos: 1, tubes });
  await sitDown(page, waterSort, (await service.startedGroup({ slug: 'water-sort' })).id);
  const advice = page.getByText('No moves left — undo a pour or restart the board');
  for (const key of ['1', '3']) await page.keyboard.press(key);
  await expect(advice).toBeVisible();
  await page.getByLabel('Undo, 1 left').tap();
  await expect(advice).toBeHidden();
  // The same pour leads to the same dead end, but the single undo is spent, so the run ends
  // instead of offering advice.
  for (const key of ['1', '3']) await page.keyboard.press(key);
  await expect(page.getByRole('heading', { name: 'No moves left' })).toBeVisible();
  await expect(page.getByText('Score recorded')).toBeVisible();
});

test('Vidur Uzazo: a start that failed is tried again by a tap over the well, and a full well ends the run', async ({
  page,
  service,
}) => {
  const group = await service.startedGroup({ slug: 'vidur-uzazo' });
  await service.next({ path: '/v1/groups/*/attempts/start', status: 400, body: { message: 'Not now.' } });
  await page.goto(`/play?slug=vidur-uzazo&groupId=${group.id}&attemptsTotal=3`);
  await page.getByText('Retry').tap();
  await page.getByText('Skip').tap();
  await page.getByLabel('Hold piece').tap();
  await expect(page.getByLabel('Hold piece')).toBeDisabled();
  await page.getByLabel('Drop').tap();
  await page.getByLabel(/booster, 1 left/).tap();
  await expect(page.getByText('LINE BOMB')).toBeAttached();
  for (let piece = 0; piece < 20; piece += 1) await page.keyboard.press('Space');
  await expect(page.getByText('No moves left')).toBeVisible();
  await expect(page.getByText('Score recorded')).toBeVisible();
  // The array must match in length too, so the start that failed has left no attempt of its own.
  expect(await service.attempts(group.id)).toMatchObject([{ checked: true }]);
});
