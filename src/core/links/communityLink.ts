import { COMMUNITY_URL } from '@/core/settings/settings';
import { openUrl } from '@/platform/openUrl';

/** The public web site with news and chat. */
function communityUrl(): string {
  return COMMUNITY_URL;
}

export async function openCommunity(): Promise<void> {
  await openUrl(communityUrl());
}
