import { LEGAL_URLS } from '@/account/legalUrls';
import { openInAppBrowser } from '@/platform/inAppBrowser';

export const CHAT_RULES_URL = `${LEGAL_URLS.terms.replace(/\/+$/, '')}/#chat`;

/** Shows nothing when the page can't be opened. */
export async function openChatRules(): Promise<void> {
  await openInAppBrowser(CHAT_RULES_URL);
}
