/*
 * Finds and uses the message controls of a chat, and reads the stored messages from the service to
 * compare with the screen.
 */
import type { Page } from '@playwright/test';

import { button } from './find';
import type { ServiceControl } from './serviceControl';

export const messageField = (page: Page) => page.getByRole('textbox', { name: 'Message', exact: true });

/**
 * `hasText` finds part of a text and ignores case, so 'Hi' also matches 'This'.
 */
export const bubble = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text });

export async function sendMessage(page: Page, text: string): Promise<void> {
  await messageField(page).fill(text);
  await button(page, 'Send').click();
}

/** What the service holds of a chat, oldest first. */
export const storedMessages = (service: ServiceControl, chat: string) =>
  service.call('GET', `/chats/${chat}/messages`) as Promise<{ id: string; user_id: string; message: string }[]>;
