import type { Page } from '@playwright/test';

import { games } from './players/games';
import { expect, test } from './support/journey';
import { sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';

type Sent = { readonly score?: number };

const STORED_MS = 500;
const PLAYING = { timeout: 45_000, intervals: [0] };

/**
 * The journey that every game makes: a group attempt, the page killed in mid-run and opened again, played on,
 * the clock run out, and a score above 0 that the service has replayed and accepted.
 */
for (const player of games) {
  test(`${player.slug}: a run that was killed goes on, and the service accepts its score as checked`, async ({
    page,
    context,
    service,
  }) => {
    test.setTimeout(180_000);
    const { id: groupId } = await service.startedGroup({ slug: player.slug });
    const requests = (what: string) => service.requests(`/v1/groups/${groupId}/attempts/*/${what}`);
    const savedScores = async () => (await requests('state')).flatMap(({ body }) => (body as Sent | null)?.score ?? []);
    const errors: string[] = [];
    context.on('weberror', (failure) => errors.push(failure.error().message));
    await startSignedIn(page, service);

    /** Plays until the service has so many saves and the last one has points. */
    const playUntilSaved = (game: Awaited<ReturnType<typeof sitDown>>, saves: number) =>
      expect
        .poll(async () => {
          if (await game.isOver()) return true;
          await game.turn();
          const scores = await savedScores();
          return scores.length >= saves && (scores.at(-1) ?? 0) > 0;
        }, PLAYING)
        .toBe(true);

    const first = await sitDown(page, player, groupId);
    await playUntilSaved(first, 3);
    expect(await first.isOver(), 'the run is over before the kill').toBe(false);
    // Closing sends one more save. If the answer to the one before isn't stored by then, the board looks like another
    // device's, which has no log here, and its score is accepted unchecked.
    await page.waitForTimeout(STORED_MS);
    await page.close();
    const beforeKill = await savedScores();

    const again = await context.newPage();
    await again.clock.install();
    const second = await sitDown(again, player, groupId);
    await playUntilSaved(second, (await savedScores()).length + 2);
    const afterKill = (await savedScores()).slice(beforeKill.length);
    // The kill may have cost the moves of its last moment, never those of the save before.
    expect(afterKill[0] ?? Infinity, 'the run began anew').toBeGreaterThanOrEqual(beforeKill.at(-2) ?? 0);
    if (!(await second.isOver())) {
      const [minutes = 0, seconds = 0] = (await second.clock.innerText()).match(/\d+/g)?.map(Number) ?? [];
      await service.skip(again, minutes * 60 + seconds + 1);
    }
    // The last move may have opened a level's guide, which stops the clock until the pause time is used up.
    await expect
      .poll(async () => (await second.isOver()) || service.skip(again, 20), { ...PLAYING, intervals: [2000] })
      .toBe(true);

    await expect(again.getByText('Score recorded')).toBeVisible({ timeout: 30_000 });
    const verdicts = await service.attempts(groupId);
    expect(verdicts).toMatchObject([{ checked: true }]);
    expect(verdicts[0]?.score).toBeGreaterThan(0);
    expect(errors).toEqual([]);
  });
}

/** Buttons that are cut off, cover each other, or are too small for a thumb. The pieces on a board have their own sizes, and cards lie over the game. */
const misplacedButtons = (page: Page) =>
  page.evaluate<string[]>(`(() => {
    const buttons = [...document.querySelectorAll('[role=button]')]
      .map((button) => ({ name: button.ariaLabel ?? button.innerText, box: button.getBoundingClientRect() }))
      .filter(({ name, box }) => box.width > 0 && box.right > 0 && !/^(Row|Tube) |^(Next|Skip|Got it|OK, start the game)$/.test(name));
    const overlaps = (a, b) =>
      Math.min(a.right, b.right) - Math.max(a.left, b.left) > 4 && Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top) > 4;
    return buttons.flatMap(({ name, box }, index) => [
      ...(box.left < 0 || box.top < 0 || box.right > innerWidth || box.bottom > innerHeight ? [name + ' is cut off'] : []),
      ...(Math.min(box.width, box.height) < 30 ? [name + ' is too small'] : []),
      ...buttons.slice(index + 1).filter((other) => overlaps(box, other.box)).map((other) => name + ' covers ' + other.name),
    ]);
  })()`);

test('on a small phone, upright or turned, the buttons of every game are whole and apart', async ({
  page,
  service,
}) => {
  test.setTimeout(180_000);
  await startSignedIn(page, service);
  const misplaced: string[] = [];
  for (const { slug } of games) {
    await page.setViewportSize({ width: 360, height: 640 });
    await page.goto(`/play?slug=${slug}`);
    await page.getByRole('button', { name: 'Mute', includeHidden: true }).waitFor();
    for (const size of [
      { width: 360, height: 640 },
      { width: 640, height: 360 },
    ]) {
      await page.setViewportSize(size);
      // A board is measured before its controls have their place.
      await page.waitForTimeout(400);
      misplaced.push(...(await misplacedButtons(page)).map((what) => `${slug} ${size.width}: ${what}`));
    }
  }
  expect(misplaced).toEqual([]);
});
