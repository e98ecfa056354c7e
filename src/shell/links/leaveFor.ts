import { router } from 'expo-router';

/**
 * Closes a screen that stands outside the signed-in frame, such as one that only forwards a link, and opens the route.
 * A start page that lies beneath is returned to: `replace` would put a second one on it.
 */
export function leaveFor(route: string): void {
  router.dismissTo(route);
}
