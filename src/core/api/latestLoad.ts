import { sessionEpoch } from '@/core/auth/sessionEpoch';

import type { ApiFailure } from './apiTypes';
import { asFailure } from './failures';
import { type Asked, askNow, isRecent } from './news';

export type LoadRequest<T> = {
  readonly send: () => Promise<T>;
  /** Shows or stores the answer. Not called when the answer is out of date. */
  readonly take: (answer: T) => void;
  /** The copy that the answer replaces. If it changes during the request, the answer may lack that change. */
  readonly held?: () => unknown;
  /** What is asked for, where that varies: a filter, a page. */
  readonly key?: string;
};

/** The three ways to ask a `createLatestLoad`, described there. */
export type LoadHow = 'reload' | 'ensure' | 'freshen';

type Run<T> = {
  readonly epoch: number;
  readonly key: string | undefined;
  isDone: boolean;
  /** When its last request left; null once that failed or was overtaken. */
  asked: Asked | null;
  next: LoadRequest<T> | null;
  repeats: number;
  done: Promise<ApiFailure | null>;
};

/** After so many the answer is taken as it is: a busy chat changes faster than a slow line answers. */
const MAX_REPEATS = 5;

/**
 * Keeps the app's copy of one service record at the newest truth. One request runs at a time. A reload asked for
 * meanwhile runs after it, and an answer that was overtaken by a change is asked for again. A request with another
 * `key` starts at once, and the answer to the old one is dropped, like every answer of an earlier session.
 *
 *     const unread = createLatestLoad<number>();
 *     await unread.reload({ send: () => fetchCount(token), held: () => getState().count, take: (count) => … });
 *
 * The promises never reject. They resolve once nothing is left to ask for, with the last request's failure or null.
 * `epochOf` is for records that belong to no player: a constant lets their loads outlive a session.
 */
export function createLatestLoad<T>(epochOf: () => number = sessionEpoch) {
  let latest: Run<T> | null = null;
  let changes = 0;

  const isCurrent = (run: Run<T>) => run === latest && run.epoch === epochOf();
  /** The latest run, if it asks for the same. */
  const runFor = ({ key }: LoadRequest<T>) => (latest && isCurrent(latest) && latest.key === key ? latest : null);

  async function attempt(run: Run<T>, request: LoadRequest<T>): Promise<ApiFailure | null> {
    const copy = request.held?.();
    const changesBefore = changes;
    run.asked = askNow();
    try {
      const answer = await request.send();
      if (!isCurrent(run)) return null;
      const isOvertaken = changes !== changesBefore || request.held?.() !== copy;
      if (isOvertaken) run.asked = null;
      if (isOvertaken && run.repeats < MAX_REPEATS) {
        run.repeats += 1;
        run.next ??= request;
      } else request.take(answer);
      return null;
    } catch (caught) {
      run.asked = null;
      return asFailure(caught);
    }
  }

  async function work(run: Run<T>): Promise<ApiFailure | null> {
    let failure: ApiFailure | null = null;
    while (run.next && isCurrent(run)) {
      const request = run.next;
      run.next = null;
      failure = await attempt(run, request);
    }
    if (!isCurrent(run)) return null;
    run.isDone = true;
    return failure;
  }

  function load(request: LoadRequest<T>, isReload: boolean): Promise<ApiFailure | null> {
    const running = runFor(request);
    if (running && !running.isDone) {
      if (isReload) running.next = request;
      return running.done;
    }
    const run: Run<T> = {
      epoch: epochOf(),
      key: request.key,
      isDone: false,
      asked: null,
      next: request,
      repeats: 0,
      done: Promise.resolve(null),
    };
    latest = run;
    // Whoever asks within the same tick shares the request.
    run.done = Promise.resolve().then(() => work(run));
    return run.done;
  }

  return {
    /** For whoever knows of a change: the answer is to a request that left after this call. */
    reload: (request: LoadRequest<T>) => load(request, true),
    /** For a screen that opens, or a timer: a request that is already running will do. */
    ensure: (request: LoadRequest<T>) => load(request, false),
    /** For a player who comes back to a screen or to the app: what was asked for a moment ago will do (`isRecent`). */
    freshen(request: LoadRequest<T>): Promise<ApiFailure | null> {
      const run = runFor(request);
      return run?.asked && isRecent(run.asked) ? run.done : load(request, true);
    },
    /**
     * Tells that an answer on its way may be out of date although `held` is the same: a change that was shown before it
     * was sent has now reached the service.
     */
    outdate(): void {
      changes += 1;
      if (latest) latest.asked = null;
    },
    isRunning: () => latest !== null && isCurrent(latest) && !latest.isDone,
  };
}
