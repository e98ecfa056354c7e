import type { ApiFailure } from '@/core/api/apiTypes';
import { asFailure } from '@/core/api/failures';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';

type Snapshot<T> = {
  readonly data: T | undefined;
  readonly failure: ApiFailure | null;
  readonly refreshing: boolean;
};

type Source<T> = {
  readonly fetch: () => Promise<T>;
  /** Called with each answer that is shown. */
  readonly onLoaded: (data: T) => void;
};

export type Loader<T> = ReturnType<typeof createLoader<T>>;

/**
 * The state behind `useLoad`, for one set of inputs in one session. One request runs at a time, and reloads during it
 * are merged into one more afterwards, so responses never arrive out of order or flood a slow network.
 */
export function createLoader<T>(initial: T | undefined) {
  const epoch = sessionEpoch();
  const listeners = createListeners();
  let snapshot: Snapshot<T> = { data: initial, failure: null, refreshing: false };
  let source: Source<T> | null = null;
  let running: Promise<void> | null = null;
  let isAskedAgain = false;
  let edits = 0;

  const liveSource = () => (epoch === sessionEpoch() ? source : null);

  function change(news: Partial<Snapshot<T>>): void {
    snapshot = { ...snapshot, ...news };
    listeners.tell();
  }

  async function fetchOnce({ fetch }: Source<T>): Promise<void> {
    const editsBefore = edits;
    try {
      const data = await fetch();
      const live = liveSource();
      // An answer that is older than a local edit would undo it. `setData` has asked for a newer one.
      if (!live || edits !== editsBefore) return;
      change({ data, failure: null });
      live.onLoaded(data);
    } catch (caught) {
      if (liveSource()) change({ failure: asFailure(caught) });
    }
  }

  async function fetchUntilCurrent(first: Source<T>): Promise<void> {
    for (let next: Source<T> | null = first; next; next = isAskedAgain ? liveSource() : null) {
      isAskedAgain = false;
      await fetchOnce(next);
    }
    running = null;
    if (snapshot.refreshing) change({ refreshing: false });
  }

  function reload(): Promise<void> {
    const live = liveSource();
    if (running) isAskedAgain = true;
    else if (live) running = fetchUntilCurrent(live);
    return running ?? Promise.resolve();
  }

  return {
    snapshot: () => snapshot,
    subscribe: listeners.add,
    /** Without a source nothing is requested, and a running request's answer is dropped. */
    setSource(next: Source<T> | null): void {
      source = next;
    },
    reload,
    /** Loads unless a request is already running. */
    ensure: () => running ?? reload(),
    retry(): Promise<void> {
      change({ failure: null });
      return reload();
    },
    refresh(): Promise<void> {
      if (liveSource()) change({ refreshing: true });
      return reload();
    },
    /** Shows a stored copy, unless the service has answered first. */
    offer(data: T | undefined): void {
      if (data !== undefined && snapshot.data === undefined && liveSource()) change({ data });
    },
    setData(update: (data: T) => T): void {
      if (!liveSource()) return;
      if (running) isAskedAgain = true;
      if (snapshot.data === undefined) return;
      edits += 1;
      change({ data: update(snapshot.data) });
    },
  };
}
