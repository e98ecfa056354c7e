import type { Page } from '@playwright/test';

import { button, heading } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';

const MONDAY_NOON = '2027-03-01T11:00:00Z';
const GAME_NIGHT = '2027-03-01T19:30:00Z';
const NEWCOMER = 'bisi@brevanto.test';
const FEED = /\/v1\/home(\?|$)/;

const today = (page: Page, day = 'Monday 1') => heading(page, `Today · ${day} Mar`);

// Tall enough for the whole feed, which the list would otherwise draw only as it is scrolled.
test.use({ viewport: { width: 360, height: 1600 }, locale: 'en-US' });

async function startAt(page: Page, service: ServiceControl, time: string) {
  await service.reset(time);
  await page.clock.install({ time });
}

/** Answers the feed with the service's own, changed by `fields`. */
function amendFeed(page: Page, fields: object) {
  return page.route(FEED, async (route) => {
    const response = await route.fetch();
    if (route.request().method() !== 'GET') return route.fulfill({ response });
    const { data, ...envelope } = await response.json();
    return route.fulfill({ response, json: { ...envelope, data: { ...data, ...fields } } });
  });
}

async function signUpNewcomer(page: Page, service: ServiceControl) {
  const post = (path: string, data: object) =>
    page.request.post(service.origin + path, {
      data: { email: NEWCOMER, ...data },
      headers: { 'x-api-key': 'Bearer test', device_id: 'sign-up-device' },
      failOnStatusCode: true,
    });
  const password = 'A-long-password-1';
  const details = { first_name: 'Bisi', last_name: 'Ojo', phone: '+2348039999999', date_of_birth: '1995-04-12' };
  await post('/v1/auth/signup', { ...details, password, passwordConfirmation: password });
  await post('/v1/auth/signup/verify', { otp: await service.mailedCode(NEWCOMER) });
  await startSignedIn(page, service, NEWCOMER);
}

/** The texts that end in an ellipsis, or that stick out of the window while their row is not one that scrolls. */
function cutTexts(page: Page): Promise<string[]> {
  return page.locator('[dir="auto"]:visible').evaluateAll((texts) => {
    const scrolls = (node: Element | null): boolean =>
      node !== null && (getComputedStyle(node).overflowX === 'auto' || scrolls(node.parentElement));
    return texts
      .filter((text) => {
        const { left, right } = text.getBoundingClientRect();
        const sticksOut = left < innerWidth && right > innerWidth + 1 && !scrolls(text);
        return sticksOut || (text.textContent.length > 2 && text.scrollWidth > text.clientWidth + 1);
      })
      .map((text) => text.textContent);
  });
}

test("today's pot leads to its lobby, and back on Home it stands under the player's games", async ({
  page,
  service,
}) => {
  await startAt(page, service, MONDAY_NOON);
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await button(page, 'Play for ₦500').click();
  await button(page, 'Confirm join').click();
  await page.waitForURL(/\/user\/tournaments\/group\/\w+$/);
  const lobby = page.url();

  await button(page, 'Back').click();
  await expect(page).toHaveURL('/user/home');
  await expect(button(page, 'Open your game')).toBeVisible();
  await button(page, /^Daily Pot.*2048 · Not played yet/).click();
  await expect(page).toHaveURL(lobby);
});

test('a second wallet brings the switch, and Home follows it, also after a restart', async ({ page, service }) => {
  await startAt(page, service, GAME_NIGHT);
  await startSignedIn(page, service);
  await page.goto('/user/home');
  const cedi = page.getByRole('tab', { name: 'GH₵ Cedi games and wallet' });
  await expect(button(page, 'Play now at ₦100')).toBeVisible();
  await expect(cedi).toBeHidden();

  await service.api('POST', '/v1/user/wallets/add', { currency: 'GHS' });
  await button(page, 'Refresh').click();
  await cedi.click();
  await expect(button(page, 'Play · pay from your NGN wallet')).toBeVisible();
  await expect(button(page, 'Join Game Night for GH₵5')).toBeVisible();

  await page.reload();
  await expect(button(page, 'Play now at GH₵1')).toBeVisible();
  await page.getByRole('tab', { name: '₦ Naira games and wallet' }).click();
  await expect(button(page, 'Play for ₦500')).toBeVisible();
});

test('a failed section keeps its old content, and a failed restart shows the old feed under a banner', async ({
  page,
  service,
}) => {
  await startAt(page, service, MONDAY_NOON);
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await expect(today(page)).toBeVisible();

  await service.startedGroup({ slug: 'water-sort' });
  const newGame = button(page, /Water Sort · Not played yet/);
  await amendFeed(page, { today: null, failed_sections: ['today'] });
  await button(page, 'Refresh').click();
  await expect(newGame).toBeVisible();
  await expect(today(page)).toBeVisible();
  await expect(button(page, 'Retry')).toBeHidden();

  // The cache is written a moment after the answer.
  await page.clock.runFor(2000);
  await page.unroute(FEED);
  await service.next({ method: 'GET', path: '/v1/home', status: 503, times: 20 });
  await page.reload();
  // The banner shows only after the load's own retries.
  await expect(page.getByText('Brevanto is busy · showing what we had')).toBeVisible({ timeout: 20_000 });
  await expect(today(page)).toBeVisible();
  await expect(newGame).toBeVisible();

  await service.clearFaults();
  await button(page, 'Retry').click();
  await expect(button(page, 'Retry')).toBeHidden();
});

test('a network that blocks the service is named as the cause, and a refusal by the service is not', async ({
  page,
  service,
}) => {
  const inBrowser = page.getByRole('link', { name: 'Use Brevanto in your browser for now' });
  const answerFeed = (fault: object) =>
    service.next({ method: 'GET', path: '/v1/home', status: 403, times: 20, ...fault });
  await startSignedIn(page, service);
  await answerFeed({ body: '<h1>Access denied</h1>', headers: { 'content-type': 'text/html' } });
  await service.next({ method: 'GET', path: '/v1/user/wallets', status: 503, times: 20 });
  await page.goto('/user/home');
  await expect(page.getByText(/^This network is blocking Brevanto \(code 403\)/)).toBeVisible();
  await expect(inBrowser).toBeVisible();
  // A balance that never loaded is not an empty wallet.
  await expect(button(page, 'Go to wallet')).toHaveText('—');

  await service.clearFaults();
  await answerFeed({ body: { success: false, message: 'Not for your account.' } });
  await button(page, 'Retry').click();
  await expect(button(page, /12,500\.00\. Go to wallet/)).toBeVisible();
  await expect(page.getByText('Not for your account.')).toBeVisible();
  await expect(inBrowser).toBeHidden();

  await service.clearFaults();
  await answerFeed({ body: '', headers: { 'cf-mitigated': 'challenge' } });
  await button(page, 'Retry').click();
  await expect(inBrowser).toBeVisible();
});

test('a closing pot turns into its ended card at once, and midnight brings the new day', async ({ page, service }) => {
  await startAt(page, service, '2027-03-01T20:50:00Z');
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await expect(button(page, 'Play for ₦500')).toBeVisible();

  // The browser's clock stands still from here on, so only what the journey lets pass has passed. The service's goes
  // ahead, since each answer tells its time.
  await service.setClock('2027-03-01T20:59:58Z');
  await page.clock.pauseAt('2027-03-01T20:59:59Z');
  await service.setClock('2027-03-01T21:00:00Z');
  // An answer that was on its way may have set the app's clock back by a second.
  await page.clock.runFor(3000);
  await expect(page.getByText('Closed · results soon')).toHaveCount(2);
  await expect(button(page, 'Play for ₦500')).toBeHidden();
  await page.clock.runFor(5000);
  await expect(page.getByRole('link', { name: /closed at.*Tomorrow, Tuesday, from midnight/ })).toBeVisible();

  // The service's clock runs on, so it stands well before midnight.
  await service.setClock('2027-03-01T22:50:00Z');
  await page.clock.pauseAt('2027-03-01T22:59:59Z');
  // By key: a notification's banner can cover the button, and doesn't leave while the clock stands still.
  await button(page, 'Refresh').press('Enter');
  await expect(page.getByText('Settled · see the winners')).toHaveCount(2);
  await service.setClock('2027-03-01T23:00:00Z');
  await page.clock.runFor(2000);
  await expect(today(page)).toBeHidden();
  await page.clock.runFor(8000);
  await expect(today(page, 'Tuesday 2')).toBeVisible();
});

test("a new player sees how it works and each section's empty card", async ({ page, service }) => {
  await startAt(page, service, MONDAY_NOON);
  await signUpNewcomer(page, service);
  await amendFeed(page, { games: [], leaderboard: [], top_scorers: [], recent_activity: [] });
  await service.next({ method: 'GET', path: '/v1/groups/open', status: 200, body: { groups: [] } });
  await page.goto('/user/home');
  for (const text of [
    'No open games right now.',
    'No live games right now',
    'No past games yet',
    'Each day has its own games',
    'No winners yet this week.',
    'No scores yet this week.',
    'No wins across Brevanto yet.',
    "Games will appear here once they're published.",
    'No transactions yet.',
  ]) {
    await expect(page.getByText(text)).toBeVisible();
  }
  expect(await cutTexts(page)).toEqual([]);

  // A reload leaves the empty cards as they are, and nothing below them moves.
  const community = page.getByRole('link', { name: /^Open the Brevanto Community/ });
  const depth = async () => (await community.boundingBox())?.y;
  await button(page, 'Refresh').scrollIntoViewIfNeeded();
  const before = await depth();
  await page.route(FEED, () => {});
  await page.route('**/v1/groups/open', () => {});
  await button(page, 'Refresh').click();
  await expect(button(page, 'Refresh')).toHaveText('Refreshing');
  expect(await depth()).toBe(before);

  await button(page, 'How it works, Hide steps').click();
  await expect(page.getByText('Each day has its own games')).toBeHidden();
  await button(page, 'Add ₦500 to play').click();
  await expect(page).toHaveURL('/user/wallet');
});

test("nothing is cut at 360 points or in a desktop's two columns, and the carousel moves by itself", async ({
  page,
  service,
}) => {
  await startAt(page, service, MONDAY_NOON);
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await button(page, /^2048.*Show its prices$/).click();
  await expect(heading(page, 'Recent Transactions')).toBeVisible();
  expect(await cutTexts(page)).toEqual([]);

  await page.setViewportSize({ width: 1280, height: 900 });
  await expect(heading(page, 'This week')).toBeInViewport();
  await expect(today(page)).toBeInViewport();
  expect(await cutTexts(page)).toEqual([]);

  await button(page, 'Go to slide 2 of 3').click();
  await button(page, 'Go to slide 2 of 3').scrollIntoViewIfNeeded();
  await expect(button(page, 'Get your code')).toBeInViewport({ ratio: 1, timeout: 30_000 });
});

test('an Elite player under review sees both banners, and each leads on', async ({ page, service }) => {
  await service.api('POST', '/v1/elite/opt-in', { understood: true });
  await service.call('POST', '/restriction', { email: 'ada@brevanto.test', message: 'We are checking a deposit.' });
  await startSignedIn(page, service);
  await page.goto('/user/home');
  await expect(page.getByText('We are checking a deposit.')).toBeVisible();
  await expect(page.getByText('0 of 5 Elite games this week · 5 more for your ₦500 reward')).toBeVisible();

  await button(page, /Ada.*Open your Elite games$/).click();
  await expect(page).toHaveURL('/user/account/elite');
  await page.goto('/user/home');
  await page.getByRole('link', { name: 'Contact support about your account review' }).click();
  await expect(page).toHaveURL(/\/user\/support/);
});

test('a link to Refer & Earn tells a cedi player the offer in cedis', async ({ page, service }) => {
  await startSignedIn(page, service, 'kofi@brevanto.test');
  await page.goto('/user/refer');
  await expect(page.getByText(/^Share your code: you both get GH₵/)).toBeVisible();
});

test("a friend's code is claimed once, even when the first answer is lost", async ({ page, service }) => {
  await signUpNewcomer(page, service);
  await page.goto('/user/refer');
  const field = page.getByRole('textbox', { name: "Your friend's invite code" });
  await field.fill('nobody');
  await button(page, 'Add invite code').click();
  await expect(page.getByText("We couldn't find that invite code.")).toBeVisible();

  await field.fill('qlr-000002');
  await service.next({ method: 'POST', path: '/v1/me/referral/claim', lost: 'answer' });
  await button(page, 'Add invite code').click();
  await expect(page.getByText('your friend gets the credit when you make your first deposit.')).toBeVisible();

  await service.next({ method: 'GET', path: '/v1/me/referral', status: 503 });
  await page.goto('/invite?ref=QLR000001');
  await button(page, 'Retry').click();
  await expect(page.getByText(/this invite can't be used/)).toBeVisible();
});
