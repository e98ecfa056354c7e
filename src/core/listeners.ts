/** Who wants to hear of something. One listener's fault keeps none of the others from hearing. */
export function createListeners<News extends readonly unknown[] = []>() {
  const listeners = new Set<(...news: News) => void>();
  return {
    get size() {
      return listeners.size;
    },
    /** Gives the way to leave. */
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
          // Its own screen shows what went wrong.
        }
      }
    },
  };
}
