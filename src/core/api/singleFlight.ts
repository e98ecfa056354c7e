import type { ApiResponse } from './apiTypes';

type Entry<T> = {
  joiners: number;
  /** Resolves with a function that gives each later caller its copy of the result. */
  readonly landed: Promise<() => T>;
};

export type SingleFlight<T> = {
  run(key: string, start: () => Promise<T>): Promise<T>;
};

/**
 * Merges overlapping requests with the same key into one. The first caller gets the result itself and later ones get
 * what `copy` makes of it, so that no caller can mutate another's data.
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
    // Remove the entry as soon as the request settles, so that any later call starts a new request.
    const landed = first.then(
      (answer) => {
        entries.delete(key);
        return entry.joiners > 0 ? copy(answer) : () => answer;
      },
      (failure: unknown) => {
        entries.delete(key);
        throw failure;
      },
    );
    const entry: Entry<T> = { joiners: 0, landed };
    entries.set(key, entry);
    landed.catch(() => {
      // The first caller handles this failure. Without joiners it would be reported as an unhandled rejection.
    });
    return first;
  }

  return { run };
}

/** Each call of the result gives a copy of the answer with its body parsed afresh. */
export function snapshotJsonBody<T extends ApiResponse>(answer: T): () => T {
  const text = JSON.stringify(answer.data);
  return text === undefined ? () => answer : () => ({ ...answer, data: JSON.parse(text) });
}
