import { createListeners } from '@/core/listeners';

let route: string | null = null;
const listeners = createListeners();

/**
 * The route that an incoming link asked for. A protected route does not exist while signed out, so the link is kept
 * here until `SessionRoutes` has handled it.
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
