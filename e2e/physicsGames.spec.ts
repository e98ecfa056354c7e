import type { Page } from '@playwright/test';

import { createInitialState } from '../src/games/duvo-vadod/engine';
import type { ReplayLog } from '../src/play/attempt/replayLog';
import { poolPlayer, shoot } from './players/duvo-vadod';
import { boardWithChain, marblePlayer } from './players/marble';
import { expect, test } from './support/journey';
import { orbsOn } from './support/orbsOn';
import { resumeFrom, sitDown } from './support/screenPlayer';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';
import { boxOf, centreOf } from './support/touch';

/** Lets the clock run out and gives the names of the actions that the submitted log holds. */
async function actionsAtTimeUp(page: Page, service: ServiceControl): Promise<string[]> {
  const submit = page.waitForRequest((request) => request.url().endsWith('/submit') && request.method() === 'POST');
  await service.skip(page, 301);
  const { replay } = (await submit).postDataJSON() as { replay: ReplayLog };
  return replay.events.map(([, op]) => op);
}

test.describe.configure({ timeout: 150_000 });

test('a touch that the system takes away strikes no ball; a release does', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.clock.install();
  const game = await sitDown(page, poolPlayer, (await service.startedGroup({ slug: 'duvo-vadod' })).id);
  const { finger } = game.seat;
  await finger.press(await centreOf(page.getByLabel(/^Power\./)));
  await finger.cancel();
  // The power is gone with that touch: one at the very top of the track has none.
  const track = await boxOf(page.getByLabel(/^Power\./));
  await finger.tap({ x: track.x + track.width / 2, y: track.y + 1 });
  await game.turn();
  expect(await actionsAtTimeUp(page, service)).toEqual(['strike']);
});

test('on a small phone the table has the same size and place whatever the score', async ({ page, service }) => {
  await startSignedIn(page, service);
  const tables = [];
  for (const score of [0, 12_345, 123_456]) {
    await resumeFrom(page, { ...createInitialState(0, 1), score, level: 12 });
    const { id } = await service.startedGroup({ slug: 'duvo-vadod' });
    await sitDown(page, { ...poolPlayer, viewport: { width: 640, height: 360 } }, id);
    await expect(page.getByText(score.toLocaleString('en'), { exact: true }).first()).toBeVisible();
    tables.push(await boxOf(page.getByLabel('Table. Drag to aim.')));
    await page.unrouteAll();
  }
  expect(tables).toEqual([tables[0], tables[0], tables[0]]);
});

test('a scratch on the last life fouls out, and the next attempt has a fresh table', async ({ page, service }) => {
  await startSignedIn(page, service);
  await resumeFrom(page, { ...createInitialState(0, 1), livesLeft: 1 });
  const game = await sitDown(page, poolPlayer, (await service.startedGroup({ slug: 'duvo-vadod' })).id);
  await page.unrouteAll();
  await shoot(game.seat, ({ scratched }) => scratched);
  await expect(page.getByRole('heading', { name: 'Foul out!' })).toBeVisible({ timeout: 30_000 });
  await page.getByRole('button', { name: 'Play next attempt' }).tap();
  await expect(page.getByLabel('Lives: 5')).toBeVisible();
  await expect(page.getByTestId('cue-stick')).toHaveCSS('opacity', '1');
  expect(await orbsOn(page, 'ball')).toHaveLength(3);
});

test('a bare tap shoots a marble and aims a Blast; a second tap on "Skip" and a touch that the system takes away do not', async ({
  page,
  service,
}) => {
  await startSignedIn(page, service);
  await page.clock.install();
  const { seat } = await sitDown(page, marblePlayer, (await service.startedGroup({ slug: 'marble' })).id);
  const { finger } = seat;
  const skip = page.getByRole('button', { name: 'Skip' });
  await skip.waitFor();
  const at = await centreOf(skip);
  for (const _twice of [1, 2]) await finger.tap(at);
  await expect(page.getByTestId('double-tap-shield')).toHaveCount(0);
  const stage = await boxOf(page.getByLabel(/^Marble track/));
  const corner = { x: stage.x + 20, y: stage.y + 20 };
  await finger.press(corner);
  await finger.cancel();

  await page.getByRole('button', { name: 'Blast booster, 1 left' }).tap();
  await finger.tap(corner);
  await expect(page.getByText('Tap a marble to Blast its colour')).toBeVisible();
  // The chain creeps on between the look and the touch, but another marble takes this one's place.
  const tail = (await orbsOn(page, 'marble')).sort((a, b) => a.y - b.y)[3];
  await finger.tap(tail ?? corner);
  await expect(page.getByRole('button', { name: 'Blast booster, none left' })).toBeVisible();

  await page.getByRole('button', { name: /^Next marble/ }).tap();
  await finger.tap(corner);
  expect(await actionsAtTimeUp(page, service)).toEqual(['blast', 'swap', 'fire']);
});

test('the pit ends the run, after a start that failed and was retried on the stage', async ({ page, service }) => {
  await startSignedIn(page, service);
  const { id } = await service.startedGroup({ slug: 'marble' });
  await page.route('**/attempts/start', (route) => route.abort());
  await page.goto(`/play?slug=marble&groupId=${id}`);
  const retry = page.getByRole('button', { name: 'Try starting again' });
  await expect(retry).toBeVisible({ timeout: 30_000 });
  await resumeFrom(page, boardWithChain(60));
  await retry.tap();
  await page.getByRole('button', { name: 'Skip' }).tap();
  await expect(page.getByRole('heading', { name: 'The marbles broke through!' })).toBeVisible({ timeout: 30_000 });
  await expect(page.getByText('Score recorded')).toBeVisible();
});
