import type { Page } from '@playwright/test';

import { deferred } from '../src/core/testing/deferred';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';

const ADA = 'ada@brevanto.test';
/** She has an approved payout account that is no longer new. */
const SADE = 'sade@brevanto.test';
const WITHDRAWAL = '/v1/payments/withdrawal/request';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
const press = (page: Page, name: string | RegExp) => button(page, name).click();
const expectBalance = (page: Page, text: string) => expect(button(page, new RegExp(`^${text}\\.`))).toBeVisible();

test.beforeEach(async ({ service }) => {
  await service.call('POST', '/deposits/plan', { outcome: 'wait' });
  await service.call('POST', '/withdrawals/plan', { outcome: 'wait' });
});

/** With `codeFor`, the service is expected to ask for the code that it mails to that player. */
async function stepUp(page: Page, codeFor?: { service: ServiceControl; email: string }): Promise<void> {
  await page.getByLabel('Transaction PIN').fill('2580');
  await press(page, 'Confirm');
  if (!codeFor) return;
  await page.getByLabel('Confirmation code').waitFor();
  await page.getByLabel('Confirmation code').fill(await codeFor.service.mailedCode(codeFor.email));
  await press(page, 'Confirm');
}

async function review(page: Page): Promise<void> {
  await press(page, 'Review withdrawal');
  await press(page, 'Confirm');
}

async function enterBankAccount(page: Page, number: string): Promise<void> {
  await press(page, "Yes, that's my name");
  await press(page, 'Choose bank');
  await page.getByPlaceholder('Search…').fill('iroko');
  await press(page, 'Iroko Trust Bank');
  await page.getByRole('textbox', { name: 'Account number' }).fill(number);
}

test('money comes in by transfer, leaves to a new account, and both stand in the history', async ({
  page,
  service,
}) => {
  test.slow();
  await startSignedIn(page, service);
  await page.goto('/user/wallet/deposit?currency=NGN&amount=4000');
  await press(page, 'Continue');
  await press(page, /^Bank transfer/);
  await button(page, /^Copy ₦4,000/).waitFor();
  await service.call('POST', '/deposits/settle', { outcome: 'credit' });
  await press(page, 'Back to wallet');
  await expectBalance(page, '₦16,500.00');

  await press(page, 'Withdraw');
  await press(page, '₦5,000');
  await press(page, 'Add a payout account');
  await enterBankAccount(page, '0123 456 789');
  await expect(page.getByText('ADA OBI', { exact: true })).toBeVisible();
  await press(page, 'Save account');
  await stepUp(page, { service, email: ADA });
  await expect(page).toHaveURL('/user/wallet/payout-accounts');
  await press(page, 'Back');

  await review(page);
  await stepUp(page, { service, email: ADA });
  await expect(page.getByText("We're sending ₦5,000.00 to Iroko Trust Bank ****6789.")).toBeVisible();
  await service.call('POST', '/withdrawals/settle', { email: ADA, outcome: 'completed' });
  await expect(page.getByText('₦5,000.00 has been sent to your account.')).toBeVisible();
  await press(page, 'Back to wallet');
  await expectBalance(page, '₦11,490.00');

  await press(page, 'History');
  await expect(button(page, 'Deposit ₦4,000.00, Completed')).toBeVisible();
  await press(page, 'Withdrawal ₦5,000.00, Completed');
  await expect(page.getByRole('listitem').first()).toBeVisible();
});

test('a withdrawal whose answer is lost is tried again, and is paid once', async ({ page, service }) => {
  await startSignedIn(page, service, SADE);
  await page.goto('/user/wallet/withdraw?currency=NGN');
  await press(page, '₦1,000');
  await review(page);
  await service.next({ path: WITHDRAWAL, lost: 'answer' });
  await stepUp(page);
  await expect(page.getByText("We couldn't confirm your withdrawal")).toBeVisible();

  await press(page, 'Try again');
  await review(page);
  await stepUp(page);
  await press(page, 'Back to wallet');
  await expectBalance(page, '₦11,490.00');
});

test('a withdrawal whose answer is lost is paid once, also when the player leaves and starts it again', async ({
  page,
  service,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await startSignedIn(page, service, SADE);
  await page.goto('/user/wallet/withdraw?currency=NGN');
  await press(page, '₦1,000');
  await expect(button(page, 'Backspace')).toBeInViewport({ ratio: 1 });
  await review(page);
  await service.next({ path: WITHDRAWAL, lost: 'answer' });
  await stepUp(page);
  await button(page, 'Check history').waitFor();

  await page.getByRole('tab', { name: 'Wallet', exact: true }).click();
  await press(page, 'Withdraw');
  await press(page, '₦1,000');
  await press(page, 'Review withdrawal');
  await expect(page.getByText(/^We couldn't confirm your last try/)).toBeVisible();
  await press(page, 'Confirm');
  await stepUp(page);
  await press(page, 'Back to wallet');
  await expectBalance(page, '₦11,490.00');
});

test('closing the step-up sheet while its request is on its way sends no withdrawal', async ({ page, service }) => {
  await startSignedIn(page, service, SADE);
  const { promise: closed, resolve: close } = deferred<void>();
  await page.route('**/v1/me/stepup', (route) => closed.then(() => route.continue()));
  await page.goto('/user/wallet/withdraw?currency=NGN');
  await press(page, '₦1,000');
  await review(page);
  await stepUp(page);
  await page
    .getByRole('dialog')
    .filter({ hasText: 'your PIN or biometrics' })
    .getByRole('button', { name: 'Close' })
    .click();

  const answered = page.waitForResponse(
    (answer) => answer.url().endsWith('/stepup') && answer.request().method() === 'POST',
  );
  close();
  await answered;
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await expect(button(page, 'Review withdrawal')).toBeEnabled();
  expect(await service.requests(WITHDRAWAL)).toEqual([]);
});

test('an account in another name goes to review with one step-up, and can be removed', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/wallet/payout-accounts?currency=ngn');
  await press(page, 'Add account');
  await enterBankAccount(page, '2200450000');
  await page.getByText('NGOZI ADEBAYO VENTURES').waitFor();
  await press(page, 'Save account');
  await stepUp(page, { service, email: ADA });
  await page.getByLabel('Why is this account yours').fill('It is my business account.');
  await press(page, 'Ask for a review');
  await press(page, 'OK');
  await expect(page.getByText(/^Being checked/)).toBeVisible();

  await press(page, 'Account options: set as default or remove');
  await expect(button(page, 'Set as default')).toHaveCount(0);
  await press(page, 'Remove account');
  await service.next({ method: 'DELETE', path: '/v1/payouts/accounts/*', lost: 'answer' });
  await press(page, 'Remove account');
  await expect(page.getByText(/^We couldn’t remove it/)).toBeVisible();
  await press(page, 'Remove account');
  await expect(page.getByText('No NGN payout account yet')).toBeVisible();
});

test('a gift is sent once although its answer is lost; the friend joins with it and the change goes back', async ({
  page,
  browser,
  service,
}) => {
  test.slow();
  await startSignedIn(page, service);
  await page.goto('/user/wallet/send-gift?amount=50000&for_tournament_id=quick-ngn-20000');
  await page.getByLabel("Friend's username or email").fill('@sad');
  await press(page, 'Choose @sade_two');
  await service.next({ method: 'POST', path: '/v1/gifts', lost: 'answer' });
  await press(page, 'Send ₦500 to @sade_two');
  await stepUp(page);
  await expect(page.getByText(/^We couldn't confirm your gift/)).toBeVisible();
  await press(page, 'Send ₦500 to @sade_two');
  await stepUp(page);
  await press(page, 'See my gifts');
  await expect(page.getByText('To @sade_two')).toHaveCount(1);

  const friend = await (await browser.newContext()).newPage();
  await startSignedIn(friend, service, SADE);
  await friend.goto('/user/wallet/gifts');
  await friend.getByRole('button', { name: 'Use it' }).first().click();
  await press(friend, /^Join now/);
  await press(friend, 'Join with your gift');
  await friend.waitForURL(/\/user\/tournaments\/group\//);
  await friend.context().close();

  await page.reload();
  await expect(page.getByText('Played · ₦200 entry · ₦300 went back to the sender')).toBeVisible();
  await press(page, 'Back');
  await expectBalance(page, '₦12,300.00');
});
