import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Screens lower in the stack stay mounted, so the last button of a name is the one on top. */
export const topButton = (page: Page, name: string | RegExp) => button(page, name).last();

export const press = (page: Page, name: string | RegExp) => topButton(page, name).click();

export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true });

export const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
