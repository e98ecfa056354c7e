import { createListeners } from '@/core/listeners';

let route: string | null = null;
const listeners = createListeners();

/**
 * The route that a link asked for: one from the system, from a push or from a notification. It may not exist yet (while
 * signed out) or not be there to see (during a forced password change), so it is kept here until `SessionRoutes` or the
 * signed-in frame has taken it.
 */
export const followedLink = {
  note: (target: string): void => set(target),
  get: (): string | null => route,
  clear: (): void => set(null),
  subscribe: listeners.add,
};

function set(next: string | null): void {
  route = next;
  listeners.tell();
}
