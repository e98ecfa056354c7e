import { watchSession } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';

import { createLatestLoad, type LoadHow } from './latestLoad';

/** A record that is the same for every player and that many screens share. */
export function createSharedCopy<T>(fetchCopy: () => Promise<T>) {
  let newest: T | null = null;
  const latest = createLatestLoad<T>(() => 0);
  const listeners = createListeners<[copy: T]>();

  function publish(copy: T): void {
    newest = copy;
    listeners.tell(copy);
  }

  async function send(): Promise<T> {
    const hasSessionEnded = watchSession();
    const copy = fetchCopy();
    await copy.catch(() => null);
    // A sign-out cancels the requests that are on their way.
    return hasSessionEnded() ? send() : copy;
  }

  async function load(how: LoadHow): Promise<T | null> {
    const failure = await latest[how]({ send, held: () => newest, take: publish });
    return failure ? null : newest;
  }

  return {
    /** Null before the first load and while a refresh runs. */
    newest: () => newest,
    /** Replaces the copy with one that the service pushed. */
    push: publish,
    /** Starts a load, or shares the one in flight. */
    load: () => load('ensure'),
    /** For a return to the app: loads unless that was done a moment ago. */
    freshen: () => load('freshen'),
    /** Forgets the copy and loads it again. Subscribers keep the old one until the new one arrives. */
    refresh(): Promise<T | null> {
      newest = null;
      return load('reload');
    },
    subscribe: listeners.add,
  };
}
