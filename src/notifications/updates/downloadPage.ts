import { isWebAddress } from '@/core/links/isWebAddress';
import { APK_URL, DOWNLOAD_URL } from '@/core/settings/settings';

import type { UpdateOffer } from './releaseTypes';

/** Where a browser gets the offered version. The service's address counts only if it is a web page: no app or file. */
export function downloadPageOf({ route, update_url }: UpdateOffer): string | undefined {
  return [update_url?.trim() ?? '', route === 'direct_apk' ? APK_URL : DOWNLOAD_URL].find(isWebAddress);
}
