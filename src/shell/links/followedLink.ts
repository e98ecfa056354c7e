import { createListeners } from '@/core/listeners';

let route: string | null = null;
const listeners = createListeners();

/**
 * The route that a link asked for. Signed out there is no such screen to open, so what would be lost
 * waits here until the session's routing has taken it.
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
