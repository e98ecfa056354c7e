type Listener<T> = (copy: T) => void;

/** One record of the service that many screens read: loaded once at a time, handed to all of them. */
export function createSharedCopy<T>(fetchCopy: () => Promise<T>) {
  let newest: T | null = null;
  let loading: Promise<T | null> | null = null;
  const listeners = new Set<Listener<T>>();

  function publish(copy: T): void {
    newest = copy;
    for (const listener of listeners) {
      try {
        listener(copy);
      } catch {
        // One screen's fault must not keep the others from hearing.
      }
    }
  }

  async function fetchAndPublish(): Promise<T | null> {
    try {
      const copy = await fetchCopy();
      publish(copy);
      return copy;
    } catch {
      return null;
    } finally {
      loading = null;
    }
  }

  /** Joins the load that is on its way, if one is. */
  function load(): Promise<T | null> {
    loading ??= fetchAndPublish();
    return loading;
  }

  return {
    /** Null before the first load and while a refresh runs. */
    newest: () => newest,
    publish,
    load,
    /** Who shows the old copy keeps it until the new one is there. */
    refresh(): Promise<T | null> {
      newest = null;
      return load();
    },
    subscribe(listener: Listener<T>): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
