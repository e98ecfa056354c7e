/** A set of listeners. One that throws does not stop the others from being called. */
export function createListeners<News extends readonly unknown[] = []>() {
  const listeners = new Set<(...news: News) => void>();
  return {
    get size() {
      return listeners.size;
    },
    /** Adds a listener and returns its unsubscribe function. */
    add(listener: (...news: News) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    tell(...news: News): void {
      for (const listener of listeners) {
        try {
          listener(...news);
        } catch {
          // A listener's error must not reach the caller or the other listeners.
        }
      }
    },
  };
}
