/*
 * Drives the sign-in forms by password or through a provider; both paths return right after the
 * last click, so callers must await the outcome themselves.
 */
import type { Page } from '@playwright/test';

export const PASSWORD = 'Brevanto-demo-1';

export async function typeLogin(page: Page, email: string, password: string): Promise<void> {
  await page.getByRole('button', { name: 'Sign in with email' }).click();
  // Without `exact`, 'Email' would match any label containing it, in any case.
  await page.getByLabel('Email', { exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Continue' }).click();
}

export async function consentAs(page: Page, provider: 'Google' | 'Facebook', email: string): Promise<void> {
  await page.getByRole('button', { name: `Sign in with ${provider}` }).click();
  // Filled on the same `page`, so the provider's form must not open in a popup.
  await page.getByLabel('E-mail address').fill(email);
  await page.getByRole('button', { name: 'Continue to Brevanto' }).click();
}
