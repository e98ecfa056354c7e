/*
 * Checks what surrounds the single screens: the first start, tabs and the way back, links,
 * maintenance, signing out and code that is loaded later. Many tests compare the address after
 * each step, since it shows which screen the history has led to. Listeners, blocked downloads and
 * broken storage are set up before the navigation that meets them. Where timing decides, the
 * presses are made inside the page, because separate calls from the test would come too far apart.
 */
import { press, shown } from './support/find';
import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

/**
 * Exact names keep a title from matching a longer heading that contains it.
 */
const heading = (name: string) => ({ name, exact: true });

test('a first start shows splash, slides and sign-in, also when the device can store nothing', async ({ page }) => {
  await page.addInitScript(() => {
    // The error is thrown at the call itself and not reported through an event, so the app meets
    // it before it has a request to listen to.
    indexedDB.open = () => {
      throw new Error('The database refuses to open.');
    };
  });
  // With "commit" the call returns as soon as the document begins to arrive. The default waits for
  // the load, by which time the splash could be gone.
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByRole('img', { name: 'Brevanto' })).toBeVisible();
  await expect(page.getByRole('heading', heading('Play. Win. Get paid.'))).toBeVisible();

  await page.getByRole('button', { name: 'Next' }).click();
  // A slide beside the screen also counts as visible, so the whole heading has to lie within the
  // viewport.
  await expect(page.getByRole('heading', heading('Real-money tournaments.'))).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByRole('heading', { name: 'Sign in' })).toBeVisible();
});

test('a stored login goes through the splash to Home, and the splash comes once', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByRole('img', { name: 'Brevanto' })).toBeVisible();
  await expect(page).toHaveURL('/user/home');
  // The name of this button starts with the balance and a full stop, as in "₦1,250.00.", so it
  // shows that an amount has been loaded.
  await expect(page.getByRole('button', { name: /^₦[\d,.]+\./ })).toBeVisible();
  // The menu beside the screen is out of the keyboard's way.
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Menu' })).toBeFocused();
});

test('tabs open at their first screen, and back leads to Home', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/open/user/tournaments/detail?id=7&game_id=3');
  // The prefix "/open" is dropped and the query is kept.
  await expect(page).toHaveURL('/user/tournaments/detail?id=7&game_id=3');
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect(page).toHaveURL('/user/home');
  await page.getByRole('tab', { name: 'Tournaments' }).click();
  // The tab was left at a detail screen and must not return to it.
  await expect(page).toHaveURL('/user/tournaments');

  await page.getByRole('button', { name: 'Menu' }).last().click();
  // Two quick clicks may open the screen only once. With two entries in the history, the single
  // `goBack` below would still end at "How to Play".
  await page.getByRole('button', { name: 'How to Play' }).dblclick();
  await expect(page).toHaveURL('/user/games/how-to-play');
  await page.goBack();
  await expect(page).toHaveURL('/user/tournaments');

  // Opened by its address, the screen has nothing of the app behind it, so Back has to lead to the
  // wallet it belongs to.
  await page.goto('/user/wallet/deposit');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page).toHaveURL('/user/wallet');
});

test('the second tap of a double tap in the menu does not press Sign Out beneath it', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/account');
  await page.getByRole('button', { name: 'Sign Out' }).last().scrollIntoViewIfNeeded();
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('button', { name: 'Menu' }).last().click();
  const settings = page.getByRole('button', { name: 'Account Settings' });
  // A trial run waits until the button stands still and can be hit, but does not click. The
  // position measured below is then the final one.
  await settings.click({ trial: true });
  // Timed in the page: a busy machine delays the second tap and the end of the protection alike.
  const hit = await settings.evaluate(async (entry: HTMLElement) => {
    // The point tested is in the middle of the entry, 8 pixels above its lower edge, where a
    // second tap would land.
    const { left, width, bottom } = entry.getBoundingClientRect();
    entry.click();
    await new Promise((resolve) => setTimeout(resolve, 300));
    return document.elementFromPoint(left + width / 2, bottom - 8)?.textContent;
  });
  // An element without text has to lie there after 300 milliseconds. If the button beneath were
  // open to the tap, its label would come back instead.
  expect(hit).toBe('');
});

test('Back from an invite leads to its chat, past the invite and the form that it took', async ({ page, service }) => {
  const hosting = { game_id: 'game-2048', create_mode: 'private' };
  // The group is made through the service, then its invite is posted to the chat, so the player
  // who signs in below finds it as a message from someone else.
  const { group_id } = await service.api<{ group_id: string }>('POST', '/v1/tournaments/quick-ngn-50000/join', hosting);
  const { group } = await service.api<{ group: { invite_code: string } }>('GET', `/v1/groups/${group_id}`);
  const messages = [`brevanto://join/${group.invite_code}`];
  await service.call('POST', '/chats/community-ng/messages', { email: 'ada@brevanto.test', messages });
  await startSignedIn(page, service, 'nneka@brevanto.test');
  await page.goto('/user/home');
  // Visits other tabs first and ends at Home, so that the way back has to hold although several
  // tabs have been opened.
  for (const name of ['Tournaments', 'Account', 'Home']) await page.getByRole('tab', { name, exact: true }).click();

  await press(page, /^Messages/);
  await press(page, /^Open conversation with Brevanto Nigeria/);
  await press(page, /View game$/);
  await press(page, 'Confirm join');
  // Joining asks for the date of birth first. This is the form that must not turn up again on the
  // way back.
  await press(page, /Date of Birth/);
  for (const part of ['12', 'April', '1995']) await page.getByRole('radio', { name: part, exact: true }).click();
  await press(page, 'Confirm');
  await press(page, 'Save and continue');
  // Checks four addresses with three presses of Back between them. Neither the invite nor the form
  // may appear in this chain.
  for (const address of [/\/tournaments\/detail/, '/user/messages/community-ng', '/user/messages', '/user/home']) {
    await expect(page).toHaveURL(address);
    if (address !== '/user/home') await press(page, 'Back');
  }
});

test('the transactions and the notifications load anew on every visit', async ({ page, service }) => {
  const email = 'sade@brevanto.test';
  await startSignedIn(page, service, email);
  await page.goto('/user/home');
  // Amounts are sent in hundredths: 11,100 has to appear as "+₦111.00". The second round finds
  // "+₦222.00" only if the list is fetched again.
  for (const amount of [11_100, 22_200]) {
    await service.call('POST', '/deposits/transfer', { email, amount });
    await press(page, 'See all: Recent Transactions');
    await expect(shown(page, `+₦${amount / 100}.00`)).toBeVisible();
    await press(page, 'Back');
    await press(page, /^Notifications/);
    // The round before left this screen at "Social", so a selected "All" shows that the visit
    // started afresh.
    await expect(page.getByRole('tab', { name: 'All', selected: true })).toBeVisible();
    await page.getByRole('tab', { name: 'Social' }).click();
    await press(page, 'Back');
  }
});

test('a signed-out player reaches what a link asked for after the sign-in', async ({ page, service }) => {
  await page.goto('/nowhere/at/all');
  await expect(page.getByRole('heading', heading('We lost the trail'))).toBeVisible();
  await page.getByRole('button', { name: 'Back to start' }).click();
  await expect(page).toHaveURL('/');

  await page.goto('/join/ab12cd');
  // The link was for signed-in players, so the app goes to its start and has to remember the
  // address until the sign-in is done.
  await expect(page).toHaveURL('/');
  await page.getByRole('button', { name: 'Skip' }).click();
  const { email, password } = await service.demoAccount();
  await page.getByRole('button', { name: 'Sign in with email' }).click();
  await page.getByLabel('Email', { exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page).toHaveURL('/user/join/AB12CD');
});

test('maintenance covers everything and goes by itself', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/wallet');
  const wallet = page.getByRole('tab', { name: 'Wallet', exact: true });
  await expect(wallet).toBeVisible();
  // Only a connected app hears of it at once.
  await expect(async () => {
    await service.platform({ maintenance: { active: true, message: 'Back at noon.' } });
    // A failed load gives the message too.
    await expect(page.getByRole('heading', { name: 'We will be right back' })).toBeVisible({ timeout: 500 });
  }).toPass();
  await expect(page.getByText('Back at noon.')).toBeVisible();
  // The tab must no longer be found by its role, so it cannot be reached beneath the notice
  // either.
  await expect(wallet).toHaveCount(0);
  await service.platform({ maintenance: { active: false } });
  await expect(wallet).toBeVisible();

  // It may also end while nobody can be told.
  await service.platform({ maintenance: { active: true } });
  await expect(wallet).toHaveCount(0);
  // The restart cuts the connection, so the end of the maintenance cannot be announced. The app
  // has to find it out by itself.
  await service.stop();
  await service.start();
  await expect(wallet).toBeVisible();
});

test('signing out happens once and ends on the sign-in screen, also when the service says nothing', async ({
  page,
  service,
}) => {
  await startSignedIn(page, service);
  await page.goto('/user/home');
  // The answer takes 20 seconds, so the sign-in screen has to appear without it.
  await service.next({ path: '/v1/auth/logout', delay_ms: 20_000 });
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).evaluate((signOut: HTMLElement) => {
    // Both presses come before the overlay can cover the button.
    signOut.click();
    signOut.click();
  });
  await expect(page).toHaveURL('/auth/login');
  // Of the two presses only the first may lead to a request.
  expect(await service.requests('/v1/auth/logout')).toHaveLength(1);
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('qlr_auth_tokens_v1')))
    .toContain('"signedOut":true');
  // A signed-out device that opens an inner address ends up at the start.
  await page.goto('/user/home');
  await expect(page).toHaveURL('/');
});

test('a screen whose code could not be downloaded offers Retry, and opens offline once the code is there', async ({
  page,
  context,
  service,
}) => {
  // The download is blocked before the first page load, so that the idle request fails too.
  await page.route('**/laterScreens-*.js', (route) => route.abort());
  await startSignedIn(page, service);
  // The app itself asks for the code once, when it is idle. After that, only "Retry" does.
  const asked = page.waitForEvent('requestfailed', (request) => request.url().includes('/laterScreens-'));
  await page.goto('/user/home');
  await asked;
  await page.getByRole('tab', { name: 'Tournaments' }).click();
  await expect(page.getByRole('heading', { name: "Couldn't open this screen" })).toBeVisible();

  // Lifting the block changes nothing by itself, and the screen opens only after the press on
  // "Retry".
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Tournaments' })).toBeVisible();

  // "Account" has not been opened yet in this test. That it opens offline shows that its code came
  // with the download that "Retry" started.
  await context.setOffline(true);
  await page.getByRole('tab', { name: 'Account' }).click();
  await expect(page.getByRole('button', { name: /Edit profile/i })).toBeVisible();
});
