/*
 * Builds the addresses of the legal pages on the one site origin and opens them by key, so a
 * mistyped page name fails at compile time.
 */
import { SITE_ORIGIN } from '@/core/settings/settings';
import { openUrl } from '@/platform/openUrl';

export const LEGAL_URLS = {
  privacy: `${SITE_ORIGIN}/privacy`,
  terms: `${SITE_ORIGIN}/terms`,
  dataDeletion: `${SITE_ORIGIN}/data-deletion`,
  refund: `${SITE_ORIGIN}/refunds`,
  officialRules: `${SITE_ORIGIN}/official-rules`,
} as const;

/** Shows nothing when the page can't be opened. */
export async function openLegal(page: keyof typeof LEGAL_URLS): Promise<void> {
  await openUrl(LEGAL_URLS[page]);
}
