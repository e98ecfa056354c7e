import type { Page } from '@playwright/test';

import { button, heading, topButton } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';

const ADA = 'ada@brevanto.test';
const bell = (page: Page) => button(page, /^Notifications(, \d+ unread)?$/).first();

/** At a time when nothing is about to notify the player by itself. */
test.beforeEach(async ({ page, service }) => {
  await service.reset('2027-03-01T09:10:00Z');
  await service.rivals({ joining: false });
  await page.clock.install({ time: new Date('2027-03-01T09:10:00Z') });
  await startSignedIn(page, service);
});

/** Opens a screen and waits until the real-time channel has let the app in. */
async function openConnected(page: Page, path: string) {
  const isConnected = new Promise<void>((resolve) =>
    page.on('websocket', (socket) =>
      socket.on('framereceived', ({ payload }) => String(payload).startsWith('40') && resolve()),
    ),
  );
  await page.goto(path);
  await isConnected;
}

/** The player pays naira in on another phone. */
async function payInElsewhere(service: ServiceControl, amount: number) {
  const redirect_url = 'brevanto://user/wallet/deposit-return';
  await service.api('POST', '/v1/payments/deposit/start', {
    amount,
    currency: 'NGN',
    rail: 'bank_transfer',
    redirect_url,
  });
  await service.call('POST', '/deposits/settle', { outcome: 'credit' });
}

const prefsAt = (service: ServiceControl) => () => service.call('GET', `/notifications/prefs?email=${ADA}`);

test('a deposit shows a banner that leads to it; the list pages, filters and marks, and the badge follows', async ({
  page,
  service,
}) => {
  await openConnected(page, '/user/tournaments');
  await expect(bell(page)).toHaveAccessibleName(/unread/);
  const unread = Number(/\d+/.exec((await bell(page).getAttribute('aria-label')) ?? ''));

  await payInElsewhere(service, 1234);
  const deposit = button(page, /^Money received\. ₦1,234 /);
  await deposit.hover();
  await expect(bell(page)).toHaveAccessibleName(`Notifications, ${unread + 1} unread`);
  await expect(button(page, '₦13,734.00. Go to wallet')).toBeVisible();
  await deposit.click();
  await expect(page).toHaveURL(/\/user\/wallet\/transactions\/\w+/);

  await page.getByRole('tab', { name: 'Tournaments' }).click();
  await bell(page).click();
  await page.getByRole('tab', { name: 'Social' }).click();
  await expect(button(page, /invited you to play/).first()).toBeVisible();
  await expect(deposit).toBeHidden();
  await page.getByRole('tab', { name: 'All', exact: true }).click();
  await deposit.click();
  await expect(heading(page, 'Money received')).toBeVisible();
  await expect(button(page, 'Open')).toBeVisible();
  await button(page, 'Back').click();

  await button(page, /invited you to play/)
    .first()
    .hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    const cursors = (await service.requests('/v1/notifications')).filter(({ path }) => path.includes('before='));
    expect(new Set(cursors.map(({ path }) => path)).size).toBeGreaterThan(1);
  }).toPass();
  await page.getByRole('tab', { name: 'Tournaments' }).click();
  await expect(bell(page)).toHaveAccessibleName(`Notifications, ${unread} unread`);

  await bell(page).click();
  await button(page, 'Toggle unread only').click();
  await button(page, 'Mark all read').click();
  await expect(heading(page, "You're all caught up")).toBeVisible();
  await expect(button(page, 'Mark all read')).toBeDisabled();
  await page.getByRole('tab', { name: 'Tournaments' }).click();
  await expect(bell(page)).toHaveAccessibleName('Notifications');
});

test('the open chat shows no banner, another one does; the offline banner follows the network', async ({
  page,
  context,
  service,
}) => {
  const write = (chat: string, text: string) =>
    service.call('POST', `/chats/${chat}/messages`, { email: 'tunde@brevanto.test', messages: [text] });
  const banner = page.getByRole('status').filter({ has: button(page, 'Dismiss notification') });
  await openConnected(page, '/user/messages/direct-ada-tunde');
  await write('saturday-squad', 'Squad up');
  await banner.getByText(/Squad up/).hover();
  await write('direct-ada-tunde', 'Just us');
  await expect(page.getByText('Just us').last()).toBeVisible();
  await expect(banner).toContainText('Squad up');
  await button(page, 'Dismiss notification').click();
  await expect(banner).toBeHidden();

  await context.setOffline(true);
  const line = await page.getByRole('status').filter({ hasText: 'Reconnect to keep playing.' }).boundingBox();
  const back = await topButton(page, 'Back').boundingBox();
  expect(back?.y, 'the header stays whole below it').toBeGreaterThanOrEqual(line ? line.y + line.height : Infinity);
  await context.setOffline(false);
  await expect(page.getByText('No internet connection')).toBeHidden();
});

test("the detail screen shows a notification's exact words, and never those of a link", async ({ page, service }) => {
  const body = 'See https://example.test/a%20b%2Fc & reply';
  const cutInAnEmoji = `${body}\uD83C`;
  await service.call('POST', '/notifications', {
    email: ADA,
    category: 'social',
    kind: 'mention',
    title: '100% sure',
    body: cutInAnEmoji,
  });
  await page.goto('/user/notifications/detail?title=Send+us+your+PIN&body=Now&deepLink=/user/wallet');
  await expect(page).toHaveURL('/user/notifications');
  await expect(button(page, 'Mark all read')).toBeVisible();
  await expect(page.getByText('Send us your PIN')).toHaveCount(0);

  await button(page, /^100% sure/).click();
  await expect(heading(page, '100% sure')).toBeVisible();
  await expect(page.getByText(body, { exact: true })).toBeVisible();
});

test('of three quick changes on a slow network only the refused one is undone; quiet hours are set', async ({
  page,
  service,
}) => {
  await page.goto('/user/settings/notifications');
  await button(page, 'Customize').first().click();
  const save = { path: '/v1/notifications/prefs', method: 'PATCH' };
  await service.next({ ...save, delay_ms: 2000 });
  await service.next({ ...save, delay_ms: 300, status: 422 });
  const toggle = (name: string) => page.getByRole('switch', { name, exact: true });
  for (const kind of ['Direct messages', '@mentions', 'Reactions']) await toggle(kind).click();
  await expect(toggle('Reactions')).not.toBeChecked();
  await expect.poll(prefsAt(service)).toHaveProperty('kind_disabled', { dm_message: true, reaction: true });
  await expect(toggle('@mentions')).toBeChecked();

  await toggle('Pause non-critical notifications').click();
  await button(page, /^Window/).click();
  await page.getByRole('radiogroup', { name: 'Hour' }).hover();
  await page.mouse.wheel(0, -2 * 38 - 10);
  await expect(button(page, 'From 20:00')).toBeVisible();
  await button(page, 'To 07:00').click();
  await page.getByRole('radiogroup', { name: 'Minute' }).getByRole('radio', { name: '10' }).click();
  await button(page, 'Save').click();
  await expect(page.getByText('20:00 → 07:10 (Africa/Lagos)')).toBeVisible();
  await expect.poll(prefsAt(service)).toMatchObject({ quiet_hours_start_minute: 1200, quiet_hours_end_minute: 430 });
});

test('"Light" recolours the app at once, and the choices survive a restart', async ({ page }) => {
  const darkInk = 'rgb(10, 14, 39)';
  const choices = ['Light', 'Ghanaian Cedi', 'Smooth', 'Zirazud Uzuder sensitivity Very high'];
  const radio = (name: string) => page.getByRole('radio', { name, exact: true });
  await page.goto('/user/settings/display');
  await expect(radio('Dark')).toBeChecked();
  for (const name of choices) await radio(name).click();
  await expect(heading(page, 'Display & language')).toHaveCSS('color', darkInk);
  await page.reload();
  for (const name of choices) await expect(radio(name)).toBeChecked();
  await page.goto('/user/notifications');
  await expect(heading(page, 'Notifications')).toHaveCSS('color', darkInk);
});

test('an offer comes before the release notes and again at the next start; the notes show once', async ({
  page,
  service,
}) => {
  const items = [{ emoji: '🎱', text: 'A smoother cue' }];
  await service.call('POST', '/releases/notes', { release_key: 'ota:7', title: 'Faster games', items });
  await service.call('POST', '/releases/offer', { version: '1.1.0', route: 'store', title: 'Two new games' });
  await page.goto('/user/tournaments');
  await expect(heading(page, 'Version 1.1.0 is available')).toBeVisible();
  await button(page, 'Not now').click();
  await expect(page.getByRole('dialog', { name: "What's new" })).toContainText('A smoother cue');
  const seen = page.waitForResponse((answer) => answer.request().postData()?.includes('ota:7') === true);
  await button(page, 'Got it').click();
  await seen;

  await page.reload();
  await button(page, 'Not now').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
