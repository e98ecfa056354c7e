type Listener = () => void;

let route: string | null = null;
const listeners = new Set<Listener>();

/**
 * The route that a link asked for. Signed out there is no such screen to open, so what would be lost
 * waits here until the session's routing has taken it.
 */
export const followedLink = {
  note(target: string): void {
    route = target;
    listeners.forEach((listener) => listener());
  },

  get: (): string | null => route,

  clear(): void {
    route = null;
    listeners.forEach((listener) => listener());
  },

  subscribe(listener: Listener): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
