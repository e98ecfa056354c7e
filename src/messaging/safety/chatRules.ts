import { LEGAL_URLS } from '@/account/legalUrls';
import { openUrl } from '@/platform/openUrl';

export const CHAT_RULES_URL = `${LEGAL_URLS.terms.replace(/\/+$/, '')}/#chat`;

/** Shows nothing when the page can't be opened. */
export async function openChatRules(): Promise<void> {
  await openUrl(CHAT_RULES_URL);
}
