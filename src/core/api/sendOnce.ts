import * as v from 'valibot';

import { watchSession } from '@/core/auth/sessionEpoch';
import { now } from '@/core/device/now';

import { isRefusal, SESSION_ENDED } from './failures';
import { heldRequests } from './heldRequests';

type Options = {
  /** A refused request keeps its id too, until `startOver` or a request with another signature. */
  readonly keepAfterRefusal?: boolean;
};

const once = v.object({
  id: v.string(),
  /** The number of tries that are in flight or ended with an unknown outcome. */
  openTries: v.number(),
});

/** A request that the service has accepted. */
export type Accepted<T, Row> = {
  readonly answer: T;
  /** The records from before a repeat left: none before a first try, and null when they could not be read. */
  readonly before: readonly Row[] | null;
  /** Frees the id. Call it once the player has seen the success: until then, asking for the same is a repeat. */
  readonly markSeen: () => void;
};

/**
 * The ids of requests that must not happen twice. `signature` names what is asked for (amount and recipient); every
 * try of the same thing carries the same id until the service has clearly refused it, or the player has seen that it
 * was accepted. Once a try has ended without an answer, a later refusal (a wrong PIN, a rate limit) doesn't free the id:
 * it says nothing of that try. An id in doubt stays on the device for a day, under `kind` and its player, so it outlives
 * a killed app and a sign-out.
 *
 *     const withdrawals = createSendOnce('withdrawal', newWithdrawalRequestId);
 *     withdrawals.send(`${amount}:${accountId}`, (id) => requestWithdrawal({ ...body, client_request_id: id }, token));
 */
export function createSendOnce(kind: string, newId: () => string, { keepAfterRefusal = false }: Options = {}) {
  const requests = heldRequests(kind, once);

  function dropRefused(own = requests.own()): void {
    for (const [signature, { openTries }] of own.all()) if (openTries === 0) own.drop(signature);
  }

  /** `readRecords` loads the records from before a repeat, for the request and for `earlierRecord`. */
  async function send<T, Row>(
    signature: string,
    request: (id: string) => Promise<T>,
    readRecords: () => Promise<readonly Row[] | null> = async () => null,
  ): Promise<Accepted<T, Row>> {
    const hasSessionEnded = watchSession();
    const own = await requests.forTry();
    if (!own.get(signature)) dropRefused(own);
    const entry = own.get(signature) ?? { id: newId(), openTries: 0 };
    const isRepeat = entry.openTries > 0;
    entry.openTries += 1;
    own.note(signature, entry);
    // The id is on the device before the request leaves: the app may be killed before any answer.
    await own.store();
    function markSeen(): void {
      if (own.get(signature) === entry) own.drop(signature);
      void own.store();
    }

    try {
      const before = isRepeat ? await readRecords().catch(() => null) : [];
      // A request leaves with the token of whoever is signed in by now.
      if (hasSessionEnded()) throw SESSION_ENDED;
      return { answer: await request(entry.id), before, markSeen };
    } catch (failure) {
      if (isRefusal(failure)) entry.openTries -= 1;
      if (!keepAfterRefusal) dropRefused(own);
      void own.store();
      throw failure;
    }
  }

  return {
    send,
    /**
     * For a screen that opens, and a player who begins anew: refused requests get new ids. Until it has resolved, `isInDoubt`
     * may not know yet what an earlier run of the app has left in doubt.
     */
    startOver: () => requests.own().restored.then(() => dropRefused()),
    /** Whether an earlier try of this request may have succeeded without a response. */
    isInDoubt: (signature: string) => (requests.own().get(signature)?.openTries ?? 0) > 0,
  };
}

/**
 * No answer says that it repeats an earlier one. It does when the record that it names stood there before the request
 * left. Null for a new record, and 'unclear' when that can't be told.
 */
export function earlierRecord<Row>(
  before: readonly Row[] | null,
  referenceOf: (row: Row) => string | null | undefined,
  named: string | null | undefined,
): Row | 'unclear' | null {
  if (before?.length === 0) return null;
  if (!before || !named) return 'unclear';
  return before.find((row) => referenceOf(row) === named) ?? (before.every(referenceOf) ? null : 'unclear');
}

/** The prefix, the time and two random runs, all in base 36: "w-m5x2k1ab-4fzyo82m9qk3d7hs". */
export function newRequestId(prefix: string): string {
  return `${prefix}-${now().toString(36)}-${randomRun()}${randomRun()}`;
}

function randomRun(): string {
  return Math.random().toString(36).slice(2, 10);
}
