import { router } from 'expo-router';

import { inAppPath } from '@/core/links/appLinks';
import { insteadOfGameRoomPage } from '@/core/links/insteadOfGameRoom';
import { isWebAddress } from '@/core/links/isWebAddress';
import { openInAppBrowser } from '@/platform/inAppBrowser';

/** A link in a message: the service's own links open their screen, any other the browser. */
export async function openLink(href: string): Promise<void> {
  const path = inAppPath(href);
  if (path) router.push(path);
  else await openExternally(href);
}

/** The address comes from outside: anything but a web page is ignored. */
export async function openExternally(url: string): Promise<void> {
  const lobby = insteadOfGameRoomPage(url);
  if (lobby) router.push(lobby);
  else if (isWebAddress(url)) await openInAppBrowser(url);
}
