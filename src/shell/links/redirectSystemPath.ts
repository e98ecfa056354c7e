import { inAppPath, legacyAppPath } from '@/core/links/appLinks';

import { followedLink } from './followedLink';

type SystemLink = { readonly path: string };

/** The router asks this for every link that the system hands over, before it opens anything. */
export function redirectSystemPath({ path }: SystemLink): string {
  try {
    const target = insteadOfGameRoom(path) ?? legacyAppPath(path);
    followedLink.note(target ?? inAppPath(path) ?? '/');
    return target ?? path;
  } catch {
    return path;
  }
}

/**
 * Opening the game room begins or goes on with an attempt, and no link from outside may use one up: it leads to
 * the group's lobby instead. The path is read as the router reads it, dots walked and groups in brackets skipped.
 */
function insteadOfGameRoom(link: string): string | null {
  const text = link.trim();
  // The router unwraps the address inside such a link; all that a development build needs of it is the start.
  if (/^[^/?#]*:\/\/expo-development-client\b/i.test(text)) return '/';

  const path = text.replace(/^(https?:\/\/[^/?#]*|[a-z][a-z0-9+.-]*:)/i, '').replace(/^[\\/]+/, '');
  const { pathname, searchParams } = new URL(`/${path}`, 'file:');
  const [first] = pathname.split('/').filter((segment) => segment && !/^\(.*\)$/.test(segment));
  if (first !== 'play') return null;
  const groupId = searchParams.get('groupId');
  return groupId ? `/user/tournaments/group/${encodeURIComponent(groupId)}` : '/user/home';
}
