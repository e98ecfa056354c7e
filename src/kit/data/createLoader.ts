import type { ApiFailure } from '@/core/api/apiTypes';
import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { createListeners } from '@/core/listeners';

type Snapshot<T> = {
  readonly data: T | undefined;
  readonly isStored: boolean;
  readonly failure: ApiFailure | null;
  readonly refreshing: boolean;
};

type Source<T> = {
  readonly fetch: () => Promise<T>;
  /** Called with each answer that is shown. */
  readonly onLoaded: (data: T) => void;
};

export type Loader<T> = ReturnType<typeof createLoader<T>>;

/** The state behind `useLoad`, for one set of inputs in one session. */
export function createLoader<T>(initial: T | undefined) {
  const epoch = sessionEpoch();
  const listeners = createListeners();
  const latest = createLatestLoad<T>();
  let snapshot: Snapshot<T> = { data: initial, isStored: initial !== undefined, failure: null, refreshing: false };
  let source: Source<T> | null = null;

  const liveSource = () => (epoch === sessionEpoch() ? source : null);

  function change(news: Partial<Snapshot<T>>): void {
    snapshot = { ...snapshot, ...news };
    listeners.tell();
  }

  function take(data: T): void {
    const live = liveSource();
    if (!live) return;
    change({ data, isStored: false, failure: null });
    live.onLoaded(data);
  }

  async function load(how: LoadHow): Promise<void> {
    const asked = liveSource();
    if (!asked) return;
    const failure = await latest[how]({ send: () => (liveSource() ?? asked).fetch(), take });
    if (failure && liveSource()) change({ failure });
  }

  const reload = () => load('reload');

  return {
    snapshot: () => snapshot,
    subscribe: listeners.add,
    /** Without a source nothing is requested, and a running request's answer is dropped. */
    setSource(next: Source<T> | null): void {
      source = next;
    },
    reload,
    /** Loads unless a request is already running. */
    ensure: () => load('ensure'),
    /** Loads unless that was done a moment ago. */
    freshen: () => load('freshen'),
    retry(): Promise<void> {
      change({ failure: null });
      return reload();
    },
    async refresh(): Promise<void> {
      if (!liveSource()) return;
      change({ refreshing: true });
      await reload();
      change({ refreshing: false });
    },
    /** Shows a stored copy, unless the service has answered first. */
    offer(data: T | undefined): void {
      if (data !== undefined && snapshot.data === undefined && liveSource()) change({ data, isStored: true });
    },
    setData(update: (data: T) => T): void {
      if (!liveSource()) return;
      // A first answer is shown even if it lacks the change: it is better than nothing until the next one.
      if (snapshot.data === undefined) return void (latest.isRunning() && reload());
      latest.outdate();
      change({ data: update(snapshot.data) });
    },
  };
}
