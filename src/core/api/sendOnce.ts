import { sessionEpoch } from '@/core/auth/sessionEpoch';

import { isRefusal } from './failures';

type Options = {
  /** A refused request keeps its id too, until `renew` or a request with another signature. */
  readonly keepAfterRefusal?: boolean;
};

type Held = {
  readonly id: string;
  /** The number of tries that are in flight or ended with an unknown outcome. */
  doubts: number;
};

/**
 * The ids of requests that must not happen twice. `signature` names what is asked for (amount and recipient); every
 * try of the same thing carries the same id until the service has accepted or clearly refused it. Once a try has ended
 * without an answer, only acceptance frees the id: a later refusal (a wrong PIN, a rate limit) says nothing of that try.
 *
 *     const withdrawals = createSendOnce(newWithdrawalRequestId);
 *     withdrawals.send(`${amount}:${accountId}`, (id) => requestWithdrawal({ ...body, client_request_id: id }, token));
 */
export function createSendOnce(newId: () => string, { keepAfterRefusal = false }: Options = {}) {
  const held = new Map<string, Held>();
  let epoch = sessionEpoch();

  /** The player starts over: refused requests get new ids. Those whose outcome is unknown keep theirs. */
  function renew(): void {
    for (const [signature, { doubts }] of held) if (doubts === 0) held.delete(signature);
  }

  async function send<T>(signature: string, request: (id: string) => Promise<T>): Promise<T> {
    if (epoch !== sessionEpoch()) held.clear();
    epoch = sessionEpoch();
    if (!held.has(signature)) renew();
    const entry = held.get(signature) ?? { id: newId(), doubts: 0 };
    held.set(signature, entry);
    entry.doubts += 1;
    try {
      const answer = await request(entry.id);
      if (held.get(signature) === entry) held.delete(signature);
      return answer;
    } catch (failure) {
      if (isRefusal(failure)) entry.doubts -= 1;
      if (!keepAfterRefusal) renew();
      throw failure;
    }
  }

  /** Whether an earlier try of this request may have succeeded without a response. */
  const isInDoubt = (signature: string) => epoch === sessionEpoch() && (held.get(signature)?.doubts ?? 0) > 0;

  return { send, renew, isInDoubt };
}

/** The prefix, the time and two random runs, all in base 36: "w-m5x2k1ab-4fzyo82m9qk3d7hs". */
export function newRequestId(prefix: string): string {
  return `${prefix}-${Date.now().toString(36)}-${randomRun()}${randomRun()}`;
}

function randomRun(): string {
  return Math.random().toString(36).slice(2, 10);
}
