import type { Page } from '@playwright/test';

import { button, field } from './find';
import type { ServiceControl } from './serviceControl';

/** The blank at its end is part of it. */
export const NEW_PASSWORD = 'green mango 7 ';

/** From the sign-up screen to a session, as Ngozi Okafor. */
export async function signUp(page: Page, service: ServiceControl, email: string): Promise<void> {
  await fillDetails(page, email);
  await chooseBirthday(page, '12', 'April', '1995');
  await button(page, 'Continue').click();
  await choosePassword(page, 'Password');
  await typeCode(page, () => service.mailedCode(email));
}

/** The six boxes take the digits one after another, as from a keyboard. The code is mailed by the time they show. */
export async function typeCode(page: Page, mailedCode: () => Promise<string>): Promise<void> {
  await field(page, 'Digit 1 of 6').click();
  await page.keyboard.type(await mailedCode());
}

export async function choosePassword(page: Page, heading: string): Promise<void> {
  await field(page, heading).fill(NEW_PASSWORD);
  await field(page, 'Confirm Password').fill(NEW_PASSWORD);
  await button(page, 'Continue').click();
}

export async function fillDetails(page: Page, email: string): Promise<void> {
  await button(page, 'Sign up with email').click();
  await field(page, 'First Name').fill('Ngozi');
  await field(page, 'Last Name').fill('Okafor');
  await field(page, 'Email').fill(email);
  await field(page, 'Phone Number').fill('8030000099');
}

export async function chooseBirthday(page: Page, day: string, month: string, year: string): Promise<void> {
  await page.getByRole('button', { name: /Date of Birth/ }).click();
  for (const part of [day, month, year]) await page.getByRole('radio', { name: part, exact: true }).click();
  await button(page, 'Confirm').click();
}
