import { isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { isRateLimited } from '@/core/api/rateLimits';
import { isObject } from '@/core/text/textUtils';

import type { AttemptApi, SubmitReply } from './AttemptApi';
import type { QueuedSubmit } from './gameSync';

export type Delivery =
  | { readonly outcome: 'accepted'; readonly reply: SubmitReply }
  /** For good: the service will never take this score. */
  | { readonly outcome: 'refused'; readonly message: string }
  | { readonly outcome: 'failed'; readonly message: string | undefined }
  /** Not tried, or told to wait: this says nothing about the score. */
  | { readonly outcome: 'later' };

export type DeliveryPorts = {
  readonly api: Pick<typeof AttemptApi, 'submitScore'>;
  integrityProblem(): Promise<string | null>;
};

const FINAL_REFUSALS = ['abandoned', 'does not belong', 'exceeds the maximum', 'not found', 'sign in'];

/**
 * The one way a final score takes to the service, from the game that just ended and from the queue.
 * `token` gives the session's newest one.
 */
export async function deliverScore(
  ports: DeliveryPorts,
  entry: QueuedSubmit,
  token: () => string | null,
): Promise<Delivery> {
  if (await ports.integrityProblem()) return { outcome: 'later' };
  const sentWith = token();
  const { groupId, attemptId, score, maxLevel, endReason, clientPerf, replay } = entry;
  try {
    const extras = { endReason, clientPerf, replay };
    const { data } = await ports.api.submitScore(groupId, attemptId, score, sentWith ?? '', maxLevel, extras);
    return { outcome: 'accepted', reply: data };
  } catch (failure) {
    if (isRateLimited(failure)) return { outcome: 'later' };
    // The network kept an old token from being renewed: "sign in" then concerns the token, not the score.
    if (isObject(failure) && failure.http_status === 401 && token() === sentWith) return { outcome: 'later' };
    const message = messageOf(failure);
    const text = message?.toLowerCase() ?? '';
    // A gateway's "Not Found" says nothing about the score: only the service itself can refuse it.
    return message && isRefusal(failure) && FINAL_REFUSALS.some((refusal) => text.includes(refusal))
      ? { outcome: 'refused', message }
      : { outcome: 'failed', message };
  }
}
