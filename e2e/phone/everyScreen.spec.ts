import { GAME_SLUGS } from '../../service/areas/tournaments/games';
import { signedInRoutes, signedOutRoutes } from '../support/everyRoute';
import { expect, test } from './journey';
import type { Phone } from './phone';

test.beforeEach(() => test.slow());

test('every signed-out route opens on a phone', async ({ phone }) => {
  await phone.press('Skip');
  for (const route of signedOutRoutes()) await expectSound(phone, route, () => phone.open(route));
});

test('every signed-in route opens on a phone', async ({ phone, service }) => {
  await phone.signIn();
  for (const route of await signedInRoutes(service.origin)) await expectSound(phone, route, () => phone.open(route));
});

test('every game plays on a phone', async ({ phone }) => {
  await phone.signIn();
  for (const slug of GAME_SLUGS)
    await expectSound(phone, slug, async () => {
      await phone.open(`/user/games/info?slug=${slug}`);
      await phone.press('Play practice');
      await expectRunningClock(phone, slug);
    });
});

/** The clock starts after the help cards and the count; a game that crashes has none. */
async function expectRunningClock(phone: Phone, slug: string): Promise<void> {
  const times = new Set<string>();
  for (let seconds = 0; seconds < 30 && times.size < 3; seconds += 1) {
    await phone.wait(1000);
    const texts = phone.texts();
    const card = texts.find((text) => /^(Skip|Got it|OK, start the game)$/.test(text));
    if (card) await phone.press(card);
    for (const text of texts) if (/^\d?\d:\d\d$/.test(text)) times.add(text);
  }
  expect.soft([...times], `${slug}: times on the clock`).toHaveLength(3);
}

async function expectSound(phone: Phone, what: string, open: () => Promise<void>): Promise<void> {
  await open();
  const errors = phone.errors.splice(0);
  expect.soft(errors, what).toEqual([]);
  // The next one must not start from a screen that has crashed.
  if (errors.length > 0) await phone.start();
}
