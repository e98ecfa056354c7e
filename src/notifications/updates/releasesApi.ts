/*
 * Fetches the due notes and any update on offer, validated by `whatsNewData`, and reports a note
 * as seen under its release key, together with the platform and version of this build.
 */
import { NATIVE_VERSION, RELEASE_PLATFORM, releaseQuery } from '@/core/analytics/buildInfo';
import { callApi } from '@/core/api/callApi';

import { whatsNewData } from './releaseTypes';

export function fetchWhatsNew(token: string) {
  return callApi('GET', `/v1/app/whats-new?${releaseQuery()}`, {
    token,
    schema: whatsNewData,
    fallback: "Couldn't load what's new.",
  });
}

export function markWhatsNewSeen(release_key: string, token: string) {
  return callApi('POST', '/v1/app/whats-new/seen', {
    token,
    body: { release_key, platform: RELEASE_PLATFORM, version: NATIVE_VERSION },
    fallback: "Couldn't save.",
  });
}
