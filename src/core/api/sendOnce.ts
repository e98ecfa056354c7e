import { sessionEpoch, sessionUserId } from '@/core/auth/sessionEpoch';
import { now } from '@/core/device/now';

import { isRefusal, SESSION_ENDED } from './failures';
import { type HeldRequests, heldRequests } from './heldRequests';

type Options = {
  /** A refused request keeps its id too, until `renew` or a request with another signature. */
  readonly keepAfterRefusal?: boolean;
};

/**
 * The ids of requests that must not happen twice. `signature` names what is asked for (amount and recipient); every
 * try of the same thing carries the same id until the service has accepted or clearly refused it. Once a try has ended
 * without an answer, only acceptance frees the id: a later refusal (a wrong PIN, a rate limit) says nothing of that try.
 * Such an id stays on the device for a day, under `kind` and its player, so it outlives a killed app and a sign-out.
 *
 *     const withdrawals = createSendOnce('withdrawal', newWithdrawalRequestId);
 *     withdrawals.send(`${amount}:${accountId}`, (id) => requestWithdrawal({ ...body, client_request_id: id }, token));
 */
export function createSendOnce(kind: string, newId: () => string, { keepAfterRefusal = false }: Options = {}) {
  const byPlayer = new Map<string, HeldRequests>();

  function ownRequests(): HeldRequests {
    const userId = sessionUserId();
    const requests = byPlayer.get(userId) ?? heldRequests(`unconfirmed:${kind}:${userId}`);
    byPlayer.set(userId, requests);
    return requests;
  }

  async function send<T>(signature: string, request: (id: string) => Promise<T>): Promise<T> {
    const epoch = sessionEpoch();
    const requests = ownRequests();
    await requests.restored;
    const held = requests.current();
    if (!held.has(signature)) dropRefused(requests);
    const entry = held.get(signature) ?? { id: newId(), doubts: 0, triedAt: 0 };
    held.set(signature, entry);
    entry.doubts += 1;
    entry.triedAt = now();
    // The id is on the device before the request leaves: the app may be killed before any answer.
    await requests.store();
    try {
      // A request leaves with the token of whoever is signed in by now.
      if (epoch !== sessionEpoch()) throw SESSION_ENDED;
      const answer = await request(entry.id);
      if (held.get(signature) === entry) held.delete(signature);
      void requests.store();
      return answer;
    } catch (failure) {
      if (isRefusal(failure)) entry.doubts -= 1;
      if (!keepAfterRefusal) dropRefused(requests);
      void requests.store();
      throw failure;
    }
  }

  return {
    send,
    /** Reads what an earlier run of the app left in doubt. A screen that asks `isInDoubt` calls it when it opens. */
    restore: () => ownRequests().restored,
    /** The player starts over: refused requests get new ids. Those whose outcome is unknown keep theirs. */
    renew: () => dropRefused(ownRequests()),
    /** Whether an earlier try of this request may have succeeded without a response. */
    isInDoubt: (signature: string) => (ownRequests().current().get(signature)?.doubts ?? 0) > 0,
  };
}

function dropRefused(requests: HeldRequests): void {
  const held = requests.current();
  for (const [signature, { doubts }] of held) if (doubts === 0) held.delete(signature);
}

/** The prefix, the time and two random runs, all in base 36: "w-m5x2k1ab-4fzyo82m9qk3d7hs". */
export function newRequestId(prefix: string): string {
  return `${prefix}-${Date.now().toString(36)}-${randomRun()}${randomRun()}`;
}

function randomRun(): string {
  return Math.random().toString(36).slice(2, 10);
}
