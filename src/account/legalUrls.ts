import { WEB_ORIGIN } from '@/core/settings/settings';
import { openUrl } from '@/platform/openUrl';

export const LEGAL_URLS = {
  privacy: `${WEB_ORIGIN}/privacy`,
  terms: `${WEB_ORIGIN}/terms`,
  dataDeletion: `${WEB_ORIGIN}/data-deletion`,
  refund: `${WEB_ORIGIN}/refunds`,
  officialRules: `${WEB_ORIGIN}/official-rules`,
} as const;

/** Shows nothing when the page can't be opened. */
export async function openLegal(page: keyof typeof LEGAL_URLS): Promise<void> {
  await openUrl(LEGAL_URLS[page]);
}
