import { router } from 'expo-router';

import { webDomain } from '@/core/links/appLinks';
import { followedLink } from '@/core/links/followedLink';
import { insteadOfGameRoomPage } from '@/core/links/insteadOfGameRoom';
import { IS_STAGING } from '@/core/settings/settings';
import { isString } from '@/core/text/textUtils';
import { openUrl } from '@/platform/openUrl';

const SUBDOMAINS = ['www', 'app', 'community', ...(IS_STAGING ? ['staging', 'staging-app', 'staging-community'] : [])];

/** Follows a notification's link: a route in the app, an own web page in the browser. False for anything else. */
export function openDeepLink(value: unknown): boolean {
  const link = trimmed(value);
  if (!canOpenDeepLink(link)) return false;
  const path = isInAppPath(link) ? link : insteadOfGameRoomPage(link);
  if (path) {
    followedLink.note(path);
    router.push(path);
  } else {
    void openUrl(link);
  }
  return true;
}

export function canOpenDeepLink(value: unknown): boolean {
  const link = trimmed(value);
  return isInAppPath(link) || isOwnHttpsLink(link);
}

/** "//host" and "/\host" look like paths but leave the app. */
function isInAppPath(text: string): boolean {
  return /^\/(?![/\\])/.test(text);
}

function isOwnHttpsLink(text: string): boolean {
  if (/[\s<>"'\\]/.test(text)) return false;
  // Read from the text itself: a URL parser would drop ":443" and an empty user name.
  const host = /^https:\/\/([^/?#:@]+)(?:[/?#]|$)/i.exec(text)?.[1]?.toLowerCase();
  const domain = webDomain();
  return host === domain || SUBDOMAINS.some((name) => host === `${name}.${domain}`);
}

const trimmed = (value: unknown) => (isString(value) ? value.trim() : '');
