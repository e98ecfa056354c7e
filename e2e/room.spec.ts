import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

test('a game that breaks shows a card with the way back, and works again when it can', async ({ page, service }) => {
  await startSignedIn(page, service);
  // The game, and it alone, can't tell how high its tiles are.
  await page.addInitScript(() => {
    const log2 = Math.log2;
    Object.assign(window, { isBroken: true });
    Math.log2 = (value) => {
      if ('isBroken' in window && window.isBroken) throw new Error('No heights today.');
      return log2(value);
    };
  });
  const openBroken = async () => {
    await page.goto('/play?slug=2048');
    await expect(page.getByRole('heading', { name: 'This game hit a snag' })).toBeVisible();
    await page.evaluate(() => Object.assign(window, { isBroken: false }));
  };
  await openBroken();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('GET READY')).toBeVisible();

  await openBroken();
  await page.getByRole('button', { name: 'Back to lobby' }).click();
  await expect(page).toHaveURL('/user/home');
});

test('a game that is not built yet says so, in a room that can be left and muted', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/play?slug=chess');
  await expect(page.getByRole('heading', { name: 'Coming soon' })).toBeVisible();
  await page.getByRole('button', { name: 'Mute' }).click();
  await page.reload();
  await expect(page.getByRole('button', { name: 'Unmute' })).toBeVisible();
  await page.getByRole('button', { name: 'Exit game' }).click();
  await expect(page).toHaveURL('/user/home');
});
