import type { Page, WebSocketRoute } from '@playwright/test';

import { press, topButton } from './support/find';
import { expect, test } from './support/journey';
import { PASSWORD, typeLogin } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';

const ADA = 'ada@brevanto.test';
const NNEKA = 'nneka@brevanto.test';
const SADE = 'sade@brevanto.test';
const PHOTO = 'assets/content/games/icons/2048.webp';
const PDF = { name: 'receipt.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4\n%%EOF\n') };

const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).last();

async function attach(page: Page, name: string, file: string | typeof PDF = PHOTO): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await press(page, name);
  await (await chooser).setFiles(file);
}

test('a new name, username and photo show in the profile, and the phone is verified', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/account');
  await press(page, /^Ada Obi/);
  await field(page, 'First name').fill('Adaeze');
  await field(page, 'Username').fill('Kofi_M');
  await press(page, 'Change avatar');
  await attach(page, 'Choose from library');
  await expect(page.locator('img[src*="/avatar/"]')).toBeVisible();
  await press(page, 'Save changes');
  await expect(page.getByText('This username is taken.')).toBeInViewport();
  await field(page, 'Username').fill('adaeze');
  await press(page, 'Save changes');
  await expect(page).toHaveURL('/user/account');
  await expect(topButton(page, /^Adaeze Obi @adaeze/).locator('img[src*="/avatar/"]')).toBeVisible();

  await press(page, 'Verify your phone');
  await field(page, 'Phone number').fill('+234 803 111 2222');
  await press(page, 'Send code');
  await expect(page.getByText(`Sent to ${ADA}. It's for +2348031112222`)).toBeVisible();
  await field(page, 'Enter the 6-digit code').fill(await service.mailedCode(ADA));
  await press(page, 'Verify');
  await expect(page.getByText('Phone verified')).toBeVisible();

  // Only the wide header has the photo.
  await page.setViewportSize({ width: 1280, height: 800 });
  await expect(topButton(page, 'Profile').locator('img[src*="/avatar/"]')).toBeVisible();
});

test('a deposit that needs a date of birth comes back with its amount', async ({ page, service }) => {
  await startSignedIn(page, service, NNEKA);
  await page.goto('/user/wallet/deposit?currency=NGN&amount=4200');
  await press(page, 'Continue');
  await press(page, /^Bank transfer/);
  await press(page, /Date of Birth/);
  for (const part of ['12', 'April', '1995']) await page.getByRole('radio', { name: part, exact: true }).click();
  await press(page, 'Confirm');
  await press(page, 'Save and continue');
  await press(page, 'Continue');
  await press(page, /^Bank transfer/);
  await expect(topButton(page, /^Copy ₦4,200/)).toBeVisible();
});

test('a withdrawal over the cap goes through once the identity is approved', async ({ page, service }) => {
  test.slow();
  async function withdraw() {
    // An authenticator code serves once, so each try needs a new half minute.
    await service.forward(60);
    await page.goto('/user/wallet/withdraw?currency=NGN');
    for (const key of '60000') await press(page, key);
    await press(page, 'Review withdrawal');
    await press(page, 'Confirm');
    await field(page, 'Transaction PIN').fill('2580');
    await press(page, 'Confirm');
    await field(page, 'Confirmation code').fill(await service.secondFactor(SADE));
    await press(page, 'Confirm');
  }
  await service.call('POST', '/withdrawals/plan', { outcome: 'wait' });
  await service.call('POST', '/kyc/plan', { outcome: 'wait' });
  await service.call('POST', '/deposits/transfer', { email: SADE, amount: 10_000_000 });
  await startSignedIn(page, service, SADE);
  await withdraw();
  await press(page, 'Verify now');

  await field(page, 'Date of birth (YYYY-MM-DD)').fill('19920412');
  await attach(page, 'Choose from library: ID — front');
  await attach(page, 'Take photo: Selfie (camera only)');
  await expect(page.getByText('Retake photo')).toHaveCount(2);
  await press(page, 'Submit for review');
  await press(page, 'OK');
  await service.call('POST', '/kyc/review', { email: SADE, outcome: 'approve' });
  await page.goto('/user/account/verify-identity');
  await expect(page.getByText("You're verified")).toBeVisible();

  await withdraw();
  await expect(page.getByText(/We're sending ₦60,000\.00/)).toBeVisible();
});

test('a ticket is answered live, also across a lost connection, then resolved and reopened', async ({
  page,
  service,
}) => {
  test.slow();
  const sockets: WebSocketRoute[] = [];
  let isCut = false;
  await page.routeWebSocket(
    /socket\.io/,
    (socket) => void (isCut ? socket.close() : sockets.push(socket, socket.connectToServer())),
  );
  await service.call('POST', '/support/plan', { answering: true, after_seconds: 300 });
  await startSignedIn(page, service);
  await page.goto('/user/account');
  await press(page, /^Contact support/);
  await press(page, 'Open a ticket');
  await page.getByRole('radio', { name: 'Wallet' }).click();
  await field(page, 'Subject').fill('Missing deposit');
  await field(page, 'What happened?').fill('I paid an hour ago.');
  await attach(page, 'Add a screenshot');
  await topButton(page, 'Remove screenshot').waitFor();
  await topButton(page, 'Submit ticket').dblclick();
  await topButton(page, 'Resolve').waitFor();
  await service.forward(300);
  await expect(shown(page, /Could you send us the reference/)).toBeVisible();

  await page.getByRole('textbox', { name: 'Message' }).fill('Here is the receipt.');
  await attach(page, 'PDF', PDF);
  await topButton(page, 'Remove receipt.pdf').waitFor();
  await press(page, /^Send/);
  await expect(page.getByText('Document (PDF)')).toHaveCount(1);

  isCut = true;
  await Promise.all(sockets.map((socket) => socket.close()));
  const ticketId = new URL(page.url()).searchParams.get('ticketId');
  await service.call('POST', `/support/tickets/${ticketId}`, { answer: 'Found it. It is in your wallet.' });
  isCut = false;
  await expect(shown(page, 'Found it. It is in your wallet.')).toBeVisible({ timeout: 30_000 });

  await press(page, 'Resolve');
  await page.getByRole('dialog').getByRole('button', { name: 'Resolve' }).click();
  await press(page, 'Reopen');
  await topButton(page, 'Resolve').waitFor();
  await press(page, 'Back');
  await expect(topButton(page, 'Missing deposit, Open')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Open 1' })).toBeVisible();
  await press(page, 'Back');
  await expect(page).toHaveURL('/user/account');
});

test('Back leaves the tickets list at the first press, however it was reached', async ({ page, service }) => {
  await startSignedIn(page, service);
  for (const start of ['/user/support/tickets', '/user/support']) {
    await page.goto(start);
    await page.getByText('No open tickets').last().waitFor();
    await press(page, 'Back');
    await expect(page).not.toHaveURL(/support/);
  }
  await page.goto('/user/faqs');
  await press(page, 'Contact support');
  await page.getByText('No open tickets').last().waitFor();
  await press(page, 'Back');
  await expect(page).toHaveURL('/user/faqs');
});

test('a closure is blocked by a game, then scheduled, and taken back after signing in again', async ({
  page,
  service,
}) => {
  test.slow();
  await service.rivals({ joining: false });
  const { id } = await service.startedGroup({ slug: '2048' });
  await startSignedIn(page, service);
  await page.goto('/user/account/delete');
  await press(page, /^You are in a game/);
  await expect(page).toHaveURL(/\/user\/tournaments\/group\//);
  await service.score(id, ADA, 10);
  await service.forward(2 * 86_400);

  await page.goto('/user/account/delete');
  await field(page, 'Your password').fill(PASSWORD);
  await field(page, 'Your PIN').fill('2580');
  await field(page, 'Type DELETE to confirm').fill('delete');
  await press(page, 'Close my account');
  await expect(page).toHaveURL(/\/auth\/login/);
  await typeLogin(page, ADA, PASSWORD);

  await page.getByRole('tab', { name: 'Account' }).click();
  await press(page, /^Your account is scheduled to close/);
  await expect(page.getByText(/— 30 days from now\./)).toBeVisible();
  await press(page, 'Keep my account');
  await topButton(page, 'Close my account').waitFor();
  await press(page, 'Back');
  await expect(topButton(page, /^Delete my account/)).toBeVisible();
});

test('the export downloads a file of the player', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/user/account/export-data');
  await press(page, 'Build my file');
  await expect(page.getByText('You can request another in 7 days.')).toBeVisible();
  const opened = page.context().waitForEvent('request', (request) => request.url().includes('/exports/'));
  await press(page, 'Download');
  const file = await page.request.get((await opened).url());
  expect(await file.json()).toMatchObject({ account: { email: ADA } });
});
