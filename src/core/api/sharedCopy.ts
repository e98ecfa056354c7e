import { watchSession } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';

/** One record of the service that many screens read: loaded once at a time, handed to all of them. */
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
        // What was pushed meanwhile may be newer than this answer, and a sign-out has cut the request short.
      } while (pushes !== pushesBefore || isLate());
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
    /** Takes what the service tells by itself. */
    push(copy: T): void {
      pushes += 1;
      publish(copy);
    },
    load,
    /** Who shows the old copy keeps it until the new one is there. */
    refresh(): Promise<T | null> {
      newest = null;
      return load();
    },
    subscribe: listeners.add,
  };
}
