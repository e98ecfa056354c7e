import { router } from 'expo-router';

/**
 * Closes a screen that stands outside the signed-in frame and opens the route. A link can put such a screen on top of
 * the frame; `replace` would then mount a second frame, with its own banners, push registration and score sync.
 */
export function leaveFor(route: string): void {
  router.dismissTo(route);
}
