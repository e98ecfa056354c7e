import type { ApiResponse } from './apiTypes';

type Entry<T> = {
  joiners: number;
  /** Gives each joiner its answer. */
  readonly landed: Promise<() => T>;
};

export type SingleFlight<T> = {
  run(key: string, start: () => Promise<T>): Promise<T>;
  clear(): void;
  readonly size: number;
};

/**
 * Overlapping requests of one key make one: the first caller gets the answer itself, later ones what
 * `copy` makes of it, so no caller changes another's record.
 */
export function createSingleFlight<T>(copy: (answer: T) => () => T): SingleFlight<T> {
  const entries = new Map<string, Entry<T>>();

  function run(key: string, start: () => Promise<T>): Promise<T> {
    const shared = entries.get(key);
    if (shared) {
      shared.joiners += 1;
      return shared.landed.then((take) => take());
    }
    const first = start();
    // The entry goes in the same step that the answer comes: who asks after that gets a new request.
    const landed = first.then(
      (answer) => {
        forget();
        return entry.joiners > 0 ? copy(answer) : () => answer;
      },
      (failure: unknown) => {
        forget();
        throw failure;
      },
    );
    const entry: Entry<T> = { joiners: 0, landed };
    entries.set(key, entry);
    landed.catch(() => {
      // The first caller has this failure; without joiners nobody else would take it.
    });

    function forget() {
      if (entries.get(key) === entry) entries.delete(key);
    }
    return first;
  }

  return {
    run,
    clear: () => entries.clear(),
    get size() {
      return entries.size;
    },
  };
}

/** Each call of the result gives a copy of the answer with its body parsed afresh. */
export function snapshotJsonBody<T extends ApiResponse>(answer: T): () => T {
  const text = JSON.stringify(answer.data);
  return text === undefined ? () => answer : () => ({ ...answer, data: JSON.parse(text) });
}
