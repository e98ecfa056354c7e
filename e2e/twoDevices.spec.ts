/*
 * Plays one attempt at 2048 on two devices of the same player and checks which board goes on and
 * which score counts. `settleIn` starts the group, opens a phone and a tablet, and hands out
 * helpers that share the group's id and read the saves the service has accepted. A test enters on
 * a device, plays until its boards are saved, and then moves to the other one. The clocks of the
 * service and the pages must be moved together, or they would disagree about the time left.
 */
import type { Browser, Page } from '@playwright/test';

import { press } from './support/find';
import { slideTiles } from './support/gameSteps';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';

test.describe.configure({ timeout: 180_000 });

/** One player's group on two devices, whose clocks the journey moves. */
async function settleIn(browser: Browser, service: ServiceControl) {
  const { id } = await service.startedGroup({ slug: '2048' });
  /** The scores of the boards that the service has taken. */
  const saves = async () =>
    (await service.requests(`/v1/groups/${id}/attempts/*/state`))
      .filter(({ status }) => status === 200)
      .map(({ body }) => (body as { score: number }).score);

  async function device(name: string): Promise<Page> {
    // A page made this way gets a browser context of its own, so the two devices share no storage.
    const page = await browser.newPage();
    await page.clock.install();
    // Leaving out the email keeps both devices with the same player, while the name gives each a
    // device id of its own.
    await startSignedIn(page, service, undefined, name);
    await page.goto(`/user/tournaments/group/${id}`);
    return page;
  }

  async function enter(page: Page): Promise<void> {
    await press(page, /^(Play now|Resume your attempt)/);
    // Either the help or the timer may come up first. `first()` keeps the wait valid if both are
    // there.
    await page.getByText('Skip').or(page.getByRole('timer')).first().waitFor();
  }

  /** Moves, and waits until the service has each part of them. Resolves with the score of its newest board. */
  async function play(page: Page, parts = 3): Promise<number> {
    const help = page.getByText('Skip');
    if (await help.isVisible()) await help.click();
    await page.getByRole('timer').waitFor();
    for (let part = 0; part < parts; part += 1) {
      // Counted before the tiles move, so the poll below waits for a save made after this point.
      const { length } = await saves();
      await slideTiles(page, 8);
      await expect.poll(async () => (await saves()).length).toBeGreaterThan(length);
    }
    return (await saves()).at(-1) ?? 0;
  }

  async function skip(pages: readonly Page[], seconds: number): Promise<void> {
    // The service goes first: timers that fire as a page jumps ahead may send requests, and these
    // must meet the later time.
    await service.forward(seconds);
    for (const page of pages) await page.clock.fastForward(seconds * 1000);
  }

  return { id, phone: await device('phone'), tablet: await device('tablet'), enter, play, skip };
}

async function secondsLeft(page: Page): Promise<number> {
  // A timer showing 4:05 gives 4 and 5, so 4 × 60 + 5 = 245 seconds. Without digits the result is
  // 0.
  const [minutes = 0, seconds = 0] = ((await page.getByRole('timer').innerText()).match(/\d+/g) ?? []).map(Number);
  return minutes * 60 + seconds;
}

test('the run that lies open on the phone leaves the end to the tablet, whose clock help has paused', async ({
  browser,
  service,
}) => {
  const { id, phone, tablet, enter, play, skip } = await settleIn(browser, service);
  await enter(phone);
  const first = await play(phone);
  await enter(tablet);
  // The tablet may still show its help here, which pauses its countdown. The phone loses these 40
  // seconds, so it runs out first.
  await skip([phone, tablet], 40);
  const second = await play(tablet);
  expect(second).toBeGreaterThan(first);

  // The extra second carries the phone past zero.
  await skip([phone, tablet], (await secondsLeft(phone)) + 1);
  await expect(
    phone.getByText('You went on with this game on another device, so the score there counts.'),
  ).toBeVisible();
  // The phone's end must not close the attempt, since the tablet is still playing it.
  expect((await service.attempts(id))[0]).not.toHaveProperty('score');
  const last = await play(tablet, 1);
  await skip([phone, tablet], (await secondsLeft(tablet)) + 1);
  await expect(tablet.getByText('Score recorded')).toBeVisible();
  // The last moves may have come after the last save.
  expect((await service.attempts(id))[0]?.score).toBeGreaterThanOrEqual(last);
});

test('a run goes on where it was played last, and ends on every device', async ({ browser, service }) => {
  const { id, phone, tablet, enter, play } = await settleIn(browser, service);
  await enter(phone);
  await play(phone);
  await enter(tablet);
  const onTablet = await play(tablet);

  await test.step('also in the game that the phone still shows', async () => {
    await slideTiles(phone, 4);
    await press(phone, 'Try starting again');
    await expect(phone.getByText('You went on with this game on another device. Tap Retry')).toBeHidden();
    const onPhone = await play(phone);
    // A higher score than the tablet's shows that the phone took over the tablet's board instead
    // of going on with its old one.
    expect(onPhone).toBeGreaterThan(onTablet);
    // The tablet's app was closed meanwhile, and has kept its own board.
    await tablet.goto(`/user/tournaments/group/${id}`);
    await enter(tablet);
    expect(await play(tablet)).toBeGreaterThan(onPhone);
  });

  await test.step('ended on one, it shows what was recorded on the other', async () => {
    const [started] = await service.requests(`/v1/groups/${id}/attempts/*/state`);
    // The attempt's own address is taken from an earlier save, with `/state` turned into
    // `/submit`. Submitting directly ends the run without either screen knowing.
    await service.api('POST', started?.path.replace('/state', '/submit') ?? '', { score: 5000 });
    // These moves give the phone something new to save, and so a reason to learn that the attempt
    // has ended.
    await slideTiles(phone, 4);
    await expect(phone.getByRole('heading', { name: 'Ended on another device' })).toBeVisible();
    await expect(phone.getByLabel('5,000')).toBeVisible();
  });
});
