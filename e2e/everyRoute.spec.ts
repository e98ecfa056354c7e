import { AxeBuilder } from '@axe-core/playwright';

import { everyRoute } from './support/everyRoute';
import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

/** The routes are shared out among this many journeys, so that they run side by side. */
const SHARES = 3;
/** Several colours are fixed by the design, and scrolling by keyboard means nothing on a phone. */
const UNCHECKED_RULES = ['color-contrast', 'scrollable-region-focusable'];

test.use({ viewport: { width: 360, height: 640 } });

for (const theme of ['dark', 'light']) {
  for (let share = 0; share < SHARES; share += 1) {
    test(`every screen opens on a small phone without an error: ${theme}, ${share + 1} of ${SHARES}`, async ({
      page,
      service,
    }) => {
      test.setTimeout(300_000);
      const faults: string[] = [];
      let route = '';
      page.on('pageerror', (error) => faults.push(`${route}: ${error.message}`));
      page.on('console', (message) => {
        // The browser logs each refused request, such as that for an unknown invite code.
        const isFault = message.type() === 'error' && !message.text().startsWith('Failed to load resource');
        if (isFault) faults.push(`${route}: ${message.text()}`);
      });
      await page.addInitScript(
        (themeMode) => localStorage.setItem('qlr_display_prefs_v1', JSON.stringify({ themeMode })),
        theme,
      );
      await startSignedIn(page, service);

      for (route of (await everyRoute(service.origin)).filter((_, index) => index % SHARES === share)) {
        await page.goto(route);
        await expect(page.getByRole('button').first(), route).toBeVisible();
        await expect(page.getByRole('progressbar', { name: 'Loading' }), route).toHaveCount(0);
        if (await page.evaluate(() => document.documentElement.scrollWidth > innerWidth))
          faults.push(`${route}: too wide`);
        const { violations } = await new AxeBuilder({ page }).setLegacyMode().disableRules(UNCHECKED_RULES).analyze();
        for (const { id, impact, nodes } of violations) {
          if (impact === 'serious' || impact === 'critical') faults.push(`${route}: ${id} at ${nodes[0]?.html}`);
        }
      }
      expect(faults).toEqual([]);
    });
  }
}
