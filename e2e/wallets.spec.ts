import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

test('the header switches between wallets, and the service remembers the choice', async ({ page, service }) => {
  await startSignedIn(page, service);
  const opened = page.waitForRequest('**/v1/user/wallets');
  await page.goto('/user/home');
  await page.request.post(`${service.origin}/v1/user/wallets/add`, {
    headers: await (await opened).allHeaders(),
    data: { currency: 'GHS' },
  });
  await page.reload();

  await page.getByRole('button', { name: /^₦.*Switch wallet/ }).click();
  await page.getByRole('radio', { name: /GHS/ }).click();
  const cedis = page.getByRole('button', { name: 'GH₵0.00. Switch wallet' });
  await expect(cedis).toBeVisible();
  await page.reload();
  await expect(cedis).toBeVisible();
});
