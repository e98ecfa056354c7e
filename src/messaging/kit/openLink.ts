import { router } from 'expo-router';

import { inAppPath } from '@/core/links/appLinks';
import { insteadOfGameRoomPage } from '@/core/links/insteadOfGameRoom';
import { openInAppBrowser } from '@/platform/inAppBrowser';

/** A link in a message: the service's own links open their screen, any other the browser. */
export async function openLink(href: string): Promise<void> {
  const path = inAppPath(href);
  if (path) router.push(path);
  else await openExternally(href);
}

/** The address comes from outside, so it may name a web page and nothing else: no app, file or script. */
export async function openExternally(url: string): Promise<void> {
  const lobby = insteadOfGameRoomPage(url);
  if (lobby) router.push(lobby);
  else if (isWebAddress(url)) await openInAppBrowser(url);
}

export function isWebAddress(url: string): boolean {
  return /^https?:\/\//i.test(url);
}
