import { extractExpoPathFromURL } from 'expo-router/build/fork/extractPathFromURL';

import { isOwnHost } from './appLinks';

/**
 * The route to open in place of an external link to the game room, or null for any other link. Opening the room uses up
 * an attempt, so such a link leads to the group's lobby. The path is extracted with the router's own function, because
 * any other parser disagrees with it on some input.
 */
export function insteadOfGameRoom(link: string): string | null {
  // Like the router: resolve the path against this base, which removes dot segments, and skip "(group)" segments.
  const { pathname, searchParams } = new URL(extractExpoPathFromURL([], link), 'file:');
  const [first] = pathname.split('/').filter((segment) => segment && !/^\(.*\)$/.test(segment));
  if (decodeURIComponent(first ?? '').toLowerCase() !== 'play') return null;
  return lobbyOf(searchParams.get('groupId'));
}

/**
 * The same for a link to a web page: a browser would open our game room in a new tab, and a page that is loaded at the
 * room's address may start an attempt.
 */
export function insteadOfGameRoomPage(link: string): string | null {
  try {
    return isOwnHost(new URL(link).host) ? insteadOfGameRoom(link) : null;
  } catch {
    return null;
  }
}

/** The group's lobby, or Home without a group. The id comes from a link. */
export function lobbyOf(groupId: string | null): string {
  // The router would resolve an id of dots as a path segment.
  return groupId && !/^\.\.?$/.test(groupId) ? `/user/tournaments/group/${encodeURIComponent(groupId)}` : '/user/home';
}
