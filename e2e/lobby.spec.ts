/*
 * Takes paid groups from entry to result, once for a single player up to the prize and once for a
 * host and a friend in separate browsers. The first test steers the clock and the rivals, so that
 * the number of entries, and with it the money, is the same on each run. It also holds back the
 * score to see the lobby while it is saving. The second lets two pages watch each other's scores.
 */
import { deferred } from '../src/core/testing/deferred';
import { button, shown } from './support/find';
import { confirmJoin, LOBBY, pickQuickGame, play2048UntilTimeIsUp } from './support/gameSteps';
import { expect, test } from './support/journey';
import { typeLogin } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';

/** Noon in Lagos on a Monday, whose games include 2048. */
const NOON = Date.parse('2027-03-01T11:00:00Z');
/** By then the groups that the seed's rivals have opened take no more players. */
const SEED_AGE_SECONDS = 550;

test('from the list to the prize in the wallet', async ({ page, service }) => {
  test.setTimeout(180_000);
  // Starts the service 550 seconds early, at 10:50:50 UTC, so that moving it forward below brings
  // it to exactly 11:00:00, the time the browser gets.
  await service.reset(new Date(NOON - SEED_AGE_SECONDS * 1000).toISOString());
  // Rivals this weak leave first place to the player, on which the winners' list and the prize
  // depend.
  await service.rivals({ joining: false, strength_percent: 0.1 });
  await service.forward(SEED_AGE_SECONDS);
  await page.clock.install({ time: NOON });
  await startSignedIn(page, service);

  await page.goto('/user/tournaments');
  await pickQuickGame(page, '₦500', /^2048/);
  // With an entry of ₦500, bonus pays ₦250 and the other ₦250 comes from the main balance.
  await expect(page.getByText('₦1,250 (at most ₦250 per entry) available')).toBeVisible();
  // Rivals may join only from here until the group shows 4/6, because the prize below is worked
  // out for exactly four entries.
  await service.rivals({ joining: true });
  const groupId = await confirmJoin(page);

  await test.step('rivals come, and the game starts', async () => {
    await service.skip(page, 12);
    await expect(shown(page, '4/6')).toBeVisible();
    await service.rivals({ joining: false });
    await expect(shown(page, 'Playing · 2048')).toBeVisible();
  });

  const submit = deferred<void>();
  // Holds the score on its way to the service until submit is resolved, so that the saving state
  // lasts long enough to be seen.
  await page.route('**/attempts/*/submit', (route) => submit.promise.then(() => route.continue()));

  await test.step('an attempt is played until its time is up', async () => {
    await expect(button(page, 'Play now (2 attempts)')).toBeVisible();
    await play2048UntilTimeIsUp(page, service);
  });

  await test.step('the lobby says "saving" until the score arrives, and then shows it on top', async () => {
    await button(page, 'Back to lobby').click();
    await expect(page.getByRole('progressbar', { name: 'Saving your score' })).toBeVisible();
    // Without a score the player is last of four. The row only has to exist, as it need not be in
    // view.
    await expect(shown(page, /^4\s*AD\s*ada_plays/)).toBeAttached();
    submit.resolve();
    await expect(button(page, 'Play now (1 attempt)')).toBeVisible();
    await expect(shown(page, /^1\s*AD\s*ada_plays/)).toBeAttached();
    // The array has to match in length too, so exactly one attempt may have been recorded.
    expect(await service.attempts(groupId)).toMatchObject([{ checked: true }]);
  });

  // Four entries of ₦500 less 12% are ₦1,760, of which 1st takes 70%.
  await service.skip(page, 270);
  await expect(page.getByRole('heading', { name: '🏆 Winners' })).toBeVisible();
  await expect(shown(page, /^#1\s*ada_plays ·\sYou\s*₦1,232$/)).toBeVisible();

  // ₦12,500, less the ₦250 of the entry that bonus didn't pay, plus the prize.
  await page.getByRole('tab', { name: 'Wallet', exact: true }).click();
  await expect(shown(page, '₦13,482.00').first()).toBeVisible();
  // The entry took ₦250 of the ₦1,250 bonus, and the prize went to the main balance, so ₦1,000 is
  // left.
  await expect(shown(page, /^₦1,000.00 bonus/)).toBeVisible();
});

test('two browsers: a friend comes by the link signed out, the host starts, and both see the scores live', async ({
  page: host,
  browser,
  service,
}) => {
  test.setTimeout(180_000);
  const shared = deferred<string>();
  // Carries the shared text from the page to the test. It is exposed before the first load, so the
  // script below can call it whenever the host shares.
  await host.exposeFunction('shareSheet', ({ text }: { text: string }) => shared.resolve(text));
  await host.addInitScript('navigator.share = (message) => shareSheet(message)');
  await startSignedIn(host, service);

  await host.goto('/user/tournaments/host');
  await button(host, /^Sudoku/).click();
  await button(host, /^₦200 entry/).click();
  await button(host, 'Host Sudoku for ₦200').click();
  await host.getByRole('radio', { name: /^Private group/ }).click();
  await button(host, 'Confirm join').click();
  await button(host, 'Invite 1 more to start').click();
  const link = /http\S+\/invite\/join\/\w+/.exec(await shared.promise)?.[0] ?? '';
  // The invite button was found in the lobby, so by now the address holds the group's id, which
  // the pattern captures.
  const groupId = LOBBY.exec(host.url())?.[1] ?? '';

  const friend = await browser.newPage();
  await friend.goto(link);
  await button(friend, 'Skip').click();
  await typeLogin(friend, 'kofi@brevanto.test', (await service.demoAccount()).password);
  // The friend pays from a wallet in another currency than the ₦200 that the host chose.
  await friend.getByRole('radio', { name: /^My GHS wallet/ }).click();
  await button(friend, 'Confirm join').click();
  await expect(shown(friend, 'Waiting for players · Sudoku')).toBeVisible();

  await button(host, 'Start now (2 players)').click();
  // Both pages need the started group before loads begin to fail below.
  for (const page of [host, friend]) await expect(button(page, 'Play now (2 attempts)')).toBeVisible();

  // From here on no load succeeds, so a score can only come through the room.
  await service.next({ method: 'GET', path: `/v1/groups/${groupId}`, status: 503, times: 1000 });
  // Each score is looked for on the other player's page. The 740 leads at first, and then 910 has
  // to take over first place, so the order must change live as well.
  await service.score(groupId, 'kofi@brevanto.test', 740);
  await expect(button(host, /^1 kofi_m .* 740/)).toBeVisible();
  await service.score(groupId, 'ada@brevanto.test', 910);
  await expect(button(friend, /^1 ada_plays .* 910/)).toBeVisible();
  await friend.close();
});
