import { extractExpoPathFromURL } from 'expo-router/build/fork/extractPathFromURL';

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
  const groupId = searchParams.get('groupId');
  return groupId && !/^\.\.?$/.test(groupId) ? `/user/tournaments/group/${encodeURIComponent(groupId)}` : '/user/home';
}
