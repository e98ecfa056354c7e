import * as v from 'valibot';

import { sessionUserId } from '@/core/auth/sessionEpoch';
import { isTimeSure, now } from '@/core/device/now';
import { getPreference, removePreference, setPreference } from '@/core/device/preferences';
import { createListeners } from '@/core/listeners';
import { DAY_MS } from '@/core/time/durations';

import type { ApiFailure } from './apiTypes';

/** By then the player has seen in the history what became of a try, and asking for the same means another one. */
const KEEP_MS = DAY_MS;

const PLAYER_UNKNOWN = 'Your account is still loading. Please try again in a moment.';

/**
 * The requests of one kind that may have gone through, each with what is known of it. They stay on the device for a day,
 * under `kind` and their player, so they outlive a killed app and a sign-out.
 */
export function heldRequests<Known>(kind: string, schema: v.GenericSchema<unknown, Known>) {
  const rows = v.pipe(v.string(), v.parseJson(), v.array(v.tuple([v.string(), schema, v.number()])));
  const byPlayer = new Map<string, ReturnType<typeof requestsOf>>();
  const changed = createListeners();

  function requestsOf(storageKey: string) {
    const held = new Map<string, { readonly known: Known; readonly triedAt: number }>();

    async function restore(): Promise<void> {
      const read = v.safeParse(rows, await getPreference(storageKey));
      if (!read.success) return;
      for (const [signature, known, triedAt] of read.output) held.set(signature, { known, triedAt });
      changed.tell();
    }

    const restored = restore();
    let writes: Promise<unknown> = restored;

    function all(): [signature: string, known: Known][] {
      // With a wrong idea of the time, the id of a withdrawal from a minute ago would be dropped, and the money sent twice.
      if (isTimeSure())
        for (const [signature, { triedAt }] of held) if (now() - triedAt > KEEP_MS) held.delete(signature);
      return [...held].map(([signature, { known }]) => [signature, known]);
    }

    function write(): Promise<unknown> {
      const kept = all().map(([signature, known]) => [signature, known, held.get(signature)?.triedAt]);
      return kept.length > 0 ? setPreference(storageKey, JSON.stringify(kept)) : removePreference(storageKey);
    }

    return {
      restored,
      all,
      get: (signature: string) => all().find(([other]) => other === signature)?.[1],
      /** A try begins. */
      note: (signature: string, known: Known) => void held.set(signature, { known, triedAt: now() }),
      drop: (signature: string) => void held.delete(signature),
      /** Call it after a change. Never rejects: without storage the requests still last until the app is closed. */
      store(): Promise<unknown> {
        changed.tell();
        return (writes = writes.then(write));
      },
    };
  }

  /** Those of the signed-in player. */
  function own() {
    const userId = sessionUserId();
    const requests = byPlayer.get(userId) ?? requestsOf(`unconfirmed:${kind}:${userId}`);
    byPlayer.set(userId, requests);
    return requests;
  }

  return {
    own,
    /** The same for a new try, with everything that the device knows of earlier ones. */
    async forTry() {
      // A session that was restored without its user record learns its player later. A doubt from before would then be lost.
      if (sessionUserId() === '') throw { message: PLAYER_UNKNOWN, outcome: 'refused' } satisfies ApiFailure;
      const requests = own();
      await requests.restored;
      return requests;
    },
    onChange: changed.add,
  };
}
