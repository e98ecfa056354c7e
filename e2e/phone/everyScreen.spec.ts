import { GAME_SLUGS } from '../../service/areas/tournaments/games';
import { signedInRoutes, signedOutRoutes } from '../support/everyRoute';
import { expect, test } from './journey';
import type { Phone } from './phone';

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
      await phone.see('PRACTICE');
      await phone.wait(5000);
    });
});

async function expectSound(phone: Phone, what: string, open: () => Promise<void>): Promise<void> {
  await open();
  const errors = phone.errors.splice(0);
  expect.soft(errors, what).toEqual([]);
  // The next one must not start from a screen that has crashed.
  if (errors.length > 0) await phone.start();
}
