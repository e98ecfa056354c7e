import * as v from 'valibot';

import { isTimeSure, now } from '@/core/device/now';
import { getPreference, removePreference, setPreference } from '@/core/device/preferences';
import { DAY_MS } from '@/core/time/durations';

type Held = {
  readonly id: string;
  /** The number of tries that are in flight or ended with an unknown outcome. */
  doubts: number;
  /** When the latest try began (ms). */
  triedAt: number;
};

export type HeldRequests = ReturnType<typeof heldRequests>;

/** By then the player has seen in the history what became of a try, and asking for the same means another one. */
const KEEP_MS = DAY_MS;

const storedRequests = v.pipe(v.string(), v.parseJson(), v.array(v.tuple([v.string(), v.string(), v.number()])));

/** One player's request ids of one kind, by signature. Those in doubt are kept on the device under `storageKey`. */
export function heldRequests(storageKey: string) {
  const held = new Map<string, Held>();

  async function restore(): Promise<void> {
    const stored = v.safeParse(storedRequests, await getPreference(storageKey));
    if (!stored.success) return;
    for (const [signature, id, triedAt] of stored.output) held.set(signature, { id, doubts: 1, triedAt });
  }

  const restored = restore();
  let writes: Promise<unknown> = restored;

  function current(): Map<string, Held> {
    // With a wrong idea of the time, the id of a withdrawal from a minute ago would be dropped, and the money sent twice.
    if (!isTimeSure()) return held;
    for (const [signature, { triedAt }] of held) if (now() - triedAt > KEEP_MS) held.delete(signature);
    return held;
  }

  function write(): Promise<unknown> {
    const rows = [...current()].flatMap(([signature, { id, doubts, triedAt }]) =>
      doubts > 0 ? [[signature, id, triedAt]] : [],
    );
    return rows.length > 0 ? setPreference(storageKey, JSON.stringify(rows)) : removePreference(storageKey);
  }

  return {
    restored,
    current,
    /** Never rejects: without storage the ids still last until the app is closed. */
    store: () => (writes = writes.then(write)),
  };
}
