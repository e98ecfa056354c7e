import type { Page, Request } from '@playwright/test';

import { signedInRoutes, signedOutRoutes } from './support/everyRoute';
import { press } from './support/find';
import { expect, test } from './support/journey';
import {
  accessibilityFaults,
  barFaults,
  enlargeTexts,
  imposeSystemBars,
  labelFaults,
  widthFaults,
} from './support/pageFaults';
import { startSignedIn } from './support/startSignedIn';

/** The signed-in routes are shared out among this many journeys, so that they run side by side. */
const SHARES = 4;
/** Lunchtime on a Wednesday: the week has past and coming days, and the day has open and coming boards. */
const NOW = '2027-03-03T12:30:00Z';
/** The light theme's background or text: once one shows, the switch has been rendered. */
const LIGHT_COLOURS = '[style*="rgb(247, 248, 250)"], [style*="rgb(10, 14, 39)"]';
/** They look the same in both themes. */
const WELCOME_SLIDES = '/';

test.use({ viewport: { width: 360, height: 640 }, contextOptions: { reducedMotion: 'reduce' } });

test.beforeEach(async ({ page, service }) => {
  test.setTimeout(300_000);
  await service.reset(NOW);
  await page.clock.setSystemTime(NOW);
  await imposeSystemBars(page);
  // The app then follows the browser's colour scheme, so one page load serves both themes.
  await page.addInitScript(() => localStorage.setItem('qlr_display_prefs_v1', '{"themeMode":"system"}'));
});

for (let share = 0; share < SHARES; share += 1) {
  test(`every signed-in route is sound on a small phone, dark and light: ${share + 1} of ${SHARES}`, async ({
    page,
    service,
  }) => {
    const routes = await signedInRoutes(service.origin);
    await startSignedIn(page, service);
    await expectSound(
      page,
      routes.filter((_, index) => index % SHARES === share),
    );
  });
}

test('every signed-out route is sound on a small phone, dark and light', async ({ page }) => {
  await expectSound(page, signedOutRoutes());
});

/**
 * No console error (a refused request is one), no serious finding of axe-core, nothing wider than the window and no cut
 * label, also with large texts, and no control under the phone's status bar or its buttons.
 */
async function expectSound(page: Page, routes: readonly string[]): Promise<void> {
  const errors: string[] = [];
  const loading = new Set<Request>();
  page.on('pageerror', (error) => errors.push(`${page.url()}: ${error.message}`));
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(`${page.url()}: ${message.text()} ${message.location().url}`);
  });
  page.on('request', (request) => request.url().includes('/v1/') && loading.add(request));
  page.on('requestfinished', (request) => loading.delete(request));
  page.on('requestfailed', (request) => loading.delete(request));
  // What the page before was loading may never report its end.
  page.on('domcontentloaded', () => loading.clear());

  // A finding must last: a text that is fading in has too little contrast for a moment.
  const expectNone = (what: string, find: () => Promise<string[]>) =>
    expect.configure({ soft: true }).poll(find, { message: what, timeout: 20_000 }).toEqual([]);

  for (const route of routes) {
    await page.emulateMedia({ colorScheme: 'dark' });
    await open(page, route);
    await expect
      .poll(async () => loading.size + (await page.getByRole('progressbar', { name: 'Loading' }).count()), route)
      .toBe(0);
    await expectNone(`${route}, dark`, async () => [
      ...(await widthFaults(page)),
      ...(await accessibilityFaults(page)),
    ]);

    // The light theme changes nothing but colours.
    await page.emulateMedia({ colorScheme: 'light' });
    if (route !== WELCOME_SLIDES) await expect(page.locator(LIGHT_COLOURS).first(), route).toBeAttached();
    await expectNone(`${route}, light`, () => accessibilityFaults(page, ['color-contrast']));
    await enlargeTexts(page);
    await expectNone(`${route}, large texts`, async () => [...(await widthFaults(page)), ...(await labelFaults(page))]);
    await expectNone(`${route}, scrolled to its end`, () => barFaults(page));
  }
  expect(errors).toEqual([]);
}

async function open(page: Page, route: string): Promise<void> {
  await page.goto(route);
  await expect(page.getByRole('button').first(), route).toBeVisible({ timeout: 30_000 });
  if (route === '/user/notifications/detail') {
    // A link leads to the list: only a row opens a notification.
    await press(page, /^Practice is free/);
    await expect(page.getByRole('heading', { name: 'Practice is free' })).toBeVisible();
  }
}
