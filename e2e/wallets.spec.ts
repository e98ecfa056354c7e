/*
 * Checks the wallet switch in the header, the way back from a transaction, and the loading of
 * older transactions. Each test signs in before its first `goto`. The last one answers for the
 * service in the browser, with a counter and a flag that its route handler shares with the test.
 */
import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';

test('the header switches between wallets, and the service remembers the choice', async ({ page, service }) => {
  await startSignedIn(page, service);
  // Listening starts before the page opens, or the request could pass unnoticed. Its headers are
  // reused below, so the new wallet goes to the player signed in on the page.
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

test('a transaction opened from outside the wallet has the wallet beneath it', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/transactions');
  await page
    .getByRole('button', { name: /^Tournament/ })
    .first()
    .click();
  await expect(page.getByRole('heading', { name: 'Progress' })).toBeVisible();
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Wallet', exact: true })).toBeVisible();
});

test('older transactions that fail to load are asked for once, and again on request', async ({ page, service }) => {
  await service.resetHeavy();
  await startSignedIn(page, service);
  // The handler reads both at each request, so changing `isDown` later takes effect without a new
  // route.
  let [asked, isDown] = [0, true];
  await page.route(/\/v1\/user\/transactions\?.*page=2/, (route) => {
    asked += 1;
    return isDown ? route.fulfill({ status: 422, json: { message: 'Not now.' } }) : route.continue();
  });
  await page.goto('/user/wallet/transactions');
  // Hovering puts the mouse over the list, which the wheel then scrolls.
  await page
    .getByRole('button', { name: /^Tournament entry/ })
    .first()
    .hover();
  // One scroll may come too early to reach the end, so scrolling repeats until page 2 is asked
  // for.
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect.poll(() => asked, { timeout: 300 }).toBeGreaterThan(0);
  }).toPass();
  await page.mouse.wheel(0, 3000);
  await page.waitForTimeout(2000);
  // Another scroll and two seconds of waiting must not bring a second request.
  expect(asked).toBe(1);

  isDown = false;
  await page.getByRole('button', { name: 'Load more' }).click();
  await expect(page.getByText('Not now.')).toBeHidden();
  expect(asked).toBe(2);
});
