import { extractExpoPathFromURL } from 'expo-router/build/fork/extractPathFromURL';

/**
 * Opening the game room begins or goes on with an attempt, and no link from outside may use one up: it leads to the
 * group's lobby instead. The router's own function makes the path, since any other reading differs from it somewhere.
 */
export function insteadOfGameRoom(link: string): string | null {
  // The router then reads that path against this base, walks the dots and skips the groups in brackets.
  const { pathname, searchParams } = new URL(extractExpoPathFromURL([], link), 'file:');
  const [first] = pathname.split('/').filter((segment) => segment && !/^\(.*\)$/.test(segment));
  if (decodeURIComponent(first ?? '').toLowerCase() !== 'play') return null;
  const groupId = searchParams.get('groupId');
  return groupId && !/^\.\.?$/.test(groupId) ? `/user/tournaments/group/${encodeURIComponent(groupId)}` : '/user/home';
}
