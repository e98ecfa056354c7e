import type { Page } from '@playwright/test';

import { button, heading } from './support/find';
import { expect, test } from './support/journey';
import { chooseRail, typeAmount } from './support/moneySteps';
import { startSignedIn } from './support/startSignedIn';

/** Nothing is paid until the journey says so, however slow the machine is. */
test.beforeEach(({ service }) => service.call('POST', '/deposits/plan', { outcome: 'wait' }));

async function startDeposit(page: Page, link: string, rail: RegExp) {
  await page.goto(`/user/wallet/deposit?${link}`);
  await chooseRail(page, rail);
}

test('a transfer arrives, and stands in the balance, the recent activity and the history', async ({
  page,
  service,
}) => {
  await startSignedIn(page, service);
  await page.goto('/user/wallet');
  await expect(button(page, /^₦12,500\.00\./)).toBeVisible();
  await page.getByRole('group', { name: 'NGN wallet' }).getByRole('button', { name: 'Deposit' }).click();

  await typeAmount(page, '42');
  await button(page, 'Continue').click();
  await expect(page.getByText('The minimum deposit is ₦100.')).toBeVisible();
  await typeAmount(page, '00.5');
  await button(page, 'Continue').click();
  await button(page, /^Bank transfer/).dblclick();
  await expect(button(page, 'Copy ₦4,200.50')).toBeVisible();
  await expect(page.getByText('Harmattan Bank', { exact: true })).toBeVisible();
  expect(await service.requests('/v1/payments/deposit/start')).toHaveLength(1);

  await service.call('POST', '/deposits/settle', { outcome: 'credit' });
  await expect(page.getByText('₦4,200.50 has been added to your NGN wallet.')).toBeVisible();
  await button(page, 'Back to wallet').click();
  await expect(button(page, /^₦16,700\.50\./)).toBeVisible();
  await expect(button(page, 'Deposit ₦4,200.50, Completed')).toBeVisible();

  await button(page, 'History').click();
  await expect(button(page, 'Withdrawal ₦1,500.00, Refunded')).toBeAttached();
  await button(page, 'Deposit ₦4,200.50, Completed').click();
  await expect(heading(page, 'Added to your wallet')).toBeVisible();
  await expect(page.getByRole('listitem').filter({ hasText: 'Payment received' })).toBeVisible();
  await button(page, 'Back').click();
  await expect(heading(page, 'Transactions')).toBeVisible();
});

test('with the socket down, polling alone brings a mobile money payment', async ({ page, service }) => {
  await page.routeWebSocket(/socket\.io/, (socket) => socket.close());
  await startSignedIn(page, service, 'kofi@brevanto.test');
  await startDeposit(page, 'currency=GHS&amount=50', /^MTN MoMo$/);
  await page.getByLabel('Mobile money number').fill('024 123 4567');
  await button(page, 'Send payment prompt').click();
  await expect(heading(page, 'Approve the prompt on your phone')).toBeVisible();

  await service.next({ path: '/v1/payments/deposit/*', method: 'GET', lost: 'answer' });
  await service.call('POST', '/deposits/settle', { outcome: 'credit' });
  await expect(page.getByText('GH₵50.00 has been added to your GHS wallet.')).toBeVisible({ timeout: 30_000 });
});

test('a return from the payment page is confirmed only when it was paid', async ({ page, service }) => {
  test.slow();
  // An outcome shows for about a second, which a busy machine could miss, so each tab notes every one that it draws.
  await page.context().addInitScript(() => {
    new MutationObserver(() => {
      const outcome = /Deposit confirmed|Almost there/.exec(document.body?.textContent ?? '')?.[0];
      if (outcome) sessionStorage.setItem(outcome, 'shown');
    }).observe(document, { childList: true, characterData: true, subtree: true });
  });
  const outcomesIn = (tab: Page) =>
    tab.evaluate(() => Object.keys(sessionStorage).filter((key) => sessionStorage.getItem(key) === 'shown'));
  await startSignedIn(page, service);
  await startDeposit(page, 'currency=NGN&amount=1000', /^OPay/);

  async function openPaymentPage() {
    const opened = page.context().waitForEvent('page');
    await button(page, 'Open OPay').click();
    return opened;
  }

  const unpaid = await openPaymentPage();
  await unpaid.getByRole('link', { name: 'Return without paying' }).click();
  await unpaid.waitForURL('/user/wallet');
  expect(await outcomesIn(unpaid)).toEqual(['Almost there']);
  await expect(button(unpaid, /^₦12,500\.00\./)).toBeVisible();
  await expect(unpaid.getByText('NGN balance')).toHaveCount(1);
  await unpaid.close();

  const paid = await openPaymentPage();
  await button(paid, 'Pay ₦1,000.00').click();
  await paid.waitForURL('/user/wallet');
  expect(await outcomesIn(paid)).toEqual(['Deposit confirmed']);
  await expect(button(paid, /^₦13,500\.00\./)).toBeVisible();
  await expect(heading(page, 'Deposit successful')).toBeVisible();
});

test('an expired USSD code goes, and new details can be had', async ({ page, service }) => {
  await startSignedIn(page, service);
  await startDeposit(page, 'amount=500', /^USSD/);
  await page.getByRole('radio', { name: 'Iroko Trust Bank' }).click();
  await button(page, 'Get my Iroko Trust Bank USSD code').dblclick();
  await expect(button(page, /^Copy \*902\*/)).toBeVisible();

  await service.call('POST', '/deposits/settle', { outcome: 'expire' });
  await expect(heading(page, 'This payment window has closed')).toBeVisible();
  await expect(button(page, 'Dial now')).toBeHidden();
  await button(page, 'Get new payment details').click();
  await expect(button(page, /^Copy \*902\*/)).toBeVisible();
});

test('a player gets an account number, although the answer to the request is lost', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/wallet');
  await button(page, 'Get your own Brevanto account number').click();
  await button(page, 'Get my account number').click();
  await button(page, "Yes, that's my name").click();

  await page.getByLabel('BVN number').fill('222-1234-0000');
  await page.getByRole('checkbox').click();
  await button(page, 'Create my account number').click();
  await expect(page.getByText("This BVN doesn't match your name.")).toBeVisible();
  await expect(page.getByLabel('BVN number')).toHaveValue('');

  await service.next({ path: '/v1/payments/static-account', method: 'POST', lost: 'answer' });
  await page.getByLabel('BVN number').fill('222-1234-5678');
  await button(page, 'Create my account number').click();
  await expect(heading(page, "It's yours to keep")).toBeVisible();
  await button(page, 'Back').click();
  await expect(button(page, /^Your Brevanto account number \d{10}, Harmattan Bank, .*Ada Obi/)).toBeVisible();
});
