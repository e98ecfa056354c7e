/*
 * Checks the tournament pages in a browser: cached lists offline, reminders, invite codes,
 * hosting, history and practice. The hook before each test resets the service, sets the page's
 * clock to the same instant and stores a signed-in session. These steps come before the first
 * `goto`, because the session is written by an init script that runs when a page loads. The tests
 * then steer what the page sees, either by cutting requests off in the browser or by having the
 * service answer with an error.
 */
import { button, heading } from './support/find';
import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

/**
 * 11:00 UTC is noon one hour east of UTC, as in Lagos. It falls on a Monday, so the Wednesday that
 * the reminder test picks is another day than today.
 */
const MONDAY_NOON = '2027-03-01T11:00:00Z';

test.beforeEach(async ({ page, service }) => {
  await service.reset(MONDAY_NOON);
  // The page must agree with the service about the time, so both get the same instant.
  await page.clock.install({ time: MONDAY_NOON });
  await startSignedIn(page, service);
});

test('offline, the list shows its banner and Retry, and later the rows it has cached', async ({ page, service }) => {
  // Aborting looks to the page like a lost connection. The pattern has to match the whole address,
  // so requests to other paths still get through.
  const cutOff = () => page.route('**/v1/tournaments', (route) => route.abort());
  const card = button(page, /Quick ₦100\b/);
  await cutOff();
  await page.goto('/user/tournaments');
  // The banner shows only after the load's own retries.
  await expect(page.getByText(/^No connection to Brevanto/)).toBeVisible({ timeout: 20_000 });
  await expect(heading(page, 'No quick games right now')).toBeHidden();

  await page.unroute('**/v1/tournaments');
  await button(page, 'Retry').click();
  await expect(card).toBeVisible();
  await page.getByRole('tab', { name: 'Leaderboard' }).click();
  await expect(button(page, /NG Daily Pot/)).toBeVisible();
  await button(page, 'Global').click();
  await expect(button(page, /NG Daily Pot/)).toBeHidden();

  // The cache is written a moment after the answer.
  await page.clock.runFor(2000);
  await cutOff();
  // No answer at all, not even a failure: the wallets are not stored yet, and the list doesn't wait for them.
  await page.route('**/v1/user/wallets', () => {});
  await page.reload();
  await expect(card).toBeVisible();
  await expect(button(page, 'Retry')).toBeHidden();
  // Aborted requests never reach the service, so the one GET is the load after Retry. The card
  // seen after the reload therefore came from the cache.
  expect((await service.requests('/v1/tournaments')).filter(({ method }) => method === 'GET')).toHaveLength(1);
});

test('a reminder for another day outlasts a restart, and a typed code opens its invite, also after a double tap', async ({
  page,
}) => {
  // A locator is looked up anew at each use, so this one also finds the switch after the reload.
  const reminder = page.getByRole('switch', { name: 'Remind me on Wednesday at 7:45 pm' });
  await page.goto('/user/tournaments');
  await button(page, 'Wednesday').click();
  await reminder.click();
  await expect(page.getByText('Reminder set · 7:45 pm')).toBeVisible();
  await page.reload();
  await button(page, 'Wednesday').click();
  await expect(reminder).toBeChecked();
  await button(page, 'Back to today').click();
  await expect(button(page, /Quick ₦100\b/)).toBeVisible();

  await button(page, 'Enter an invite code').dblclick();
  await expect(button(page, 'Join group')).toBeDisabled();
  // The spaces and small letters are deliberate: ' ab12cd ' has to arrive in the address as
  // AB12CD.
  await page.getByRole('dialog', { name: 'Have an invite code?' }).getByRole('textbox').fill(' ab12cd ');
  await button(page, 'Join group').click();
  await expect(page).toHaveURL('/user/join/AB12CD');
});

test('hosting and the open games lead to the join sheet of what was chosen', async ({ page }) => {
  await page.goto('/user/tournaments');
  await button(page, /^Host a game:/).click();
  await button(page, 'Sudoku').click();
  await button(page, /^₦500 entry/).click();
  await button(page, 'Host Sudoku for ₦500').click();
  // The ₦500 chosen above appears in the id as 50000, which is 500 × 100.
  await expect(page).toHaveURL(/detail\?id=quick-ngn-50000&game_id=game-sudoku&host=1/);

  await page.goto('/user/tournaments/open-groups');
  await button(page, 'Daily pot').click();
  await expect(heading(page, 'Live leaderboards')).toBeVisible();
  await button(page, 'Join').first().click();
  await expect(page).toHaveURL(/detail\?id=daily-pot-\w+&game_id=game-/);
});

test('the history is searched, survives a failed refresh, and opens a live group', async ({ page, service }) => {
  const { id } = await service.startedGroup({ slug: 'water-sort' });
  const live = button(page, /Water Sort.*In progress.*Resume/);
  await page.goto('/user/games/history?filter=past');
  // Waiting for a concluded row first matters: on a list still loading, the live group would be
  // hidden anyway.
  await expect(button(page, /Concluded/).first()).toBeVisible();
  await expect(live).toBeHidden();

  await page.getByRole('tab', { name: 'Active' }).click();
  await page.getByRole('textbox', { name: 'Search by tournament, game or tier' }).fill('chess ');
  await expect(page.getByText('Nothing matches “chess”.')).toBeVisible();
  await button(page, 'Clear search').click();

  // Arranged before Refresh is pressed, so that the refresh meets the 503. The click on the live
  // row afterwards shows that the failure has not emptied the list.
  await service.next({ method: 'GET', path: '/v1/me/groups', status: 503 });
  await button(page, 'Refresh').last().click();
  await expect(page.getByText('Brevanto is busy.')).toBeVisible();
  await live.click();
  await expect(page).toHaveURL(`/user/tournaments/group/${id}`);
});

test("the catalogue leads to a game's rules, and practice leads back to them", async ({ page }) => {
  await page.goto('/user/games');
  await button(page, /^2048/).click();
  await expect(heading(page, 'How to play 2048')).toBeVisible();
  await expect(button(page, /LIVE NOW/)).toBeVisible();

  await button(page, 'Play practice').click();
  await expect(page).toHaveURL('/play?slug=2048');
  await page.goBack();
  await expect(page).toHaveURL('/user/games/info?slug=2048');
});
