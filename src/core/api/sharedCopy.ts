import { watchSession } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';

/** A service record that many screens share: one load runs at a time, and every subscriber gets its result. */
export function createSharedCopy<T>(fetchCopy: () => Promise<T>) {
  let newest: T | null = null;
  let loading: Promise<T | null> | null = null;
  let pushes = 0;
  const listeners = createListeners<[copy: T]>();

  function publish(copy: T): void {
    newest = copy;
    listeners.tell(copy);
  }

  async function fetchAndPublish(): Promise<T | null> {
    try {
      let copy: T;
      let pushesBefore: number;
      let isLate: () => boolean;
      do {
        pushesBefore = pushes;
        isLate = watchSession();
        copy = await fetchCopy();
        // Load again if a socket push came meanwhile (it may be newer) or a sign-out cancelled the request.
      } while (pushes !== pushesBefore || isLate());
      publish(copy);
      return copy;
    } catch {
      return null;
    } finally {
      loading = null;
    }
  }

  /** Starts a load, or shares the one in flight. */
  function load(): Promise<T | null> {
    loading ??= fetchAndPublish();
    return loading;
  }

  return {
    /** Null before the first load and while a refresh runs. */
    newest: () => newest,
    /** Replaces the copy with one that the service pushed. */
    push(copy: T): void {
      pushes += 1;
      publish(copy);
    },
    load,
    /** Forgets the copy and loads it again. Subscribers keep the old one until the new one arrives. */
    refresh(): Promise<T | null> {
      newest = null;
      return load();
    },
    subscribe: listeners.add,
  };
}
