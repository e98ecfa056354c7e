import { expect, type Page } from '@playwright/test';

import { press, topButton } from './find';
import type { ServiceControl } from './serviceControl';

/** The transaction PIN of every seeded player. */
const PIN = '2580';

/** On the wallet's home. */
export const expectBalance = (page: Page, text: string) =>
  expect(topButton(page, new RegExp(`^${text}\\.`))).toBeVisible();

/** On the keypad of a deposit or a withdrawal. */
export async function typeAmount(page: Page, amount: string): Promise<void> {
  for (const key of amount) await press(page, key === '.' ? 'Decimal point' : key);
}

/** From a deposit's amount to the chosen way of paying. */
export async function chooseRail(page: Page, rail: RegExp): Promise<void> {
  await press(page, 'Continue');
  await press(page, rail);
}

/** From a deposit's amount to its success. The service's deposit plan must be 'wait'. */
export async function payByTransfer(page: Page, service: ServiceControl): Promise<void> {
  await chooseRail(page, /^Bank transfer/);
  await topButton(page, /^Copy ₦/).waitFor();
  await service.call('POST', '/deposits/settle', { outcome: 'credit' });
}

/** With `codeFor`, the service is expected to ask for the code that it mails to that player. */
export async function stepUp(page: Page, codeFor?: { service: ServiceControl; email: string }): Promise<void> {
  await typeAndEnter(page, 'Transaction PIN', PIN);
  if (!codeFor) return;
  await page.getByLabel('Confirmation code').waitFor();
  await typeAndEnter(page, 'Confirmation code', await codeFor.service.mailedCode(codeFor.email));
}

/** Types as a person does who sees the sheet open: into whatever has the focus. */
async function typeAndEnter(page: Page, field: string, text: string): Promise<void> {
  await expect(page.getByLabel(field)).toBeFocused();
  await page.keyboard.type(text);
  await page.keyboard.press('Enter');
}

/** From a withdrawal's amount to its step-up. */
export async function reviewWithdrawal(page: Page): Promise<void> {
  await press(page, 'Review withdrawal');
  await press(page, 'Confirm');
}

/** Fills in a new payout account, up to "Save account". */
export async function enterBankAccount(page: Page, number: string): Promise<void> {
  await press(page, "Yes, that's my name");
  await press(page, 'Choose bank');
  await page.getByPlaceholder('Search…').fill('iroko');
  await press(page, 'Iroko Trust Bank');
  await page.getByRole('textbox', { name: 'Account number' }).fill(number);
}

/** Picks who gets a gift, by the first letters of the username. */
export async function chooseFriend(page: Page, username: string): Promise<void> {
  await page
    .getByLabel("Friend's username or email")
    .last()
    .fill(`@${username.slice(0, 3)}`);
  await press(page, `Choose @${username}`);
}
