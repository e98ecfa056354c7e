import { isFinalRefusal, isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { isRateLimited } from '@/core/api/rateLimits';
import { isObject } from '@/core/text/textUtils';

import type { AttemptApi, SubmitReply } from './AttemptApi';
import { isFromElsewhere } from './gameSnapshot';
import type { GameSync, QueuedSubmit } from './gameSync';

export type Delivery =
  | { readonly outcome: 'accepted'; readonly reply: SubmitReply }
  /** A final refusal: the service will never accept this score. */
  | { readonly outcome: 'refused'; readonly message: string }
  | { readonly outcome: 'failed'; readonly message: string | undefined }
  /** The score was not sent: the run went on on another device, which ends it. `version` is that of its newest board. */
  | { readonly outcome: 'elsewhere'; readonly version: number }
  /** The score was not sent, or was rate limited. This does not count as a failed try. */
  | { readonly outcome: 'later' };

export type DeliveryPorts = {
  readonly api: Pick<typeof AttemptApi, 'submitScore' | 'saveGameState'>;
  readonly store: GameSync;
  integrityProblem(): Promise<string | null>;
};

const FINAL_REFUSALS = ['abandoned', 'does not belong', 'exceeds the maximum', 'not found', 'sign in'];

/**
 * Sends a final score to the service; both the game that just ended and the queue use it. `token` returns the session's
 * current token.
 */
export async function deliverScore(
  ports: DeliveryPorts,
  entry: QueuedSubmit,
  token: () => string | null,
): Promise<Delivery> {
  if (await ports.integrityProblem()) return { outcome: 'later' };
  const sentWith = token();
  const obstacle = await newerBoard(ports, entry, sentWith ?? '');
  if (obstacle) return obstacle;
  const { groupId, attemptId, score, maxLevel, endReason, clientPerf, replay } = entry;
  try {
    const extras = { endReason, clientPerf, replay };
    const { data } = await ports.api.submitScore(groupId, attemptId, score, sentWith ?? '', maxLevel, extras);
    return { outcome: 'accepted', reply: data };
  } catch (failure) {
    if (isRateLimited(failure)) return { outcome: 'later' };
    // A 401 with an unchanged token means that the refresh failed. Its "sign in" text must not drop the score.
    if (isObject(failure) && failure.http_status === 401 && token() === sentWith) return { outcome: 'later' };
    const message = messageOf(failure);
    const text = message?.toLowerCase() ?? '';
    // A gateway's "Not Found" may read like a refusal, but only the service says `success: false`.
    const isFinal = isRefusal(failure) && isObject(failure) && failure.success === false;
    return message && isFinal && FINAL_REFUSALS.some((refusal) => text.includes(refusal))
      ? { outcome: 'refused', message }
      : { outcome: 'failed', message };
  }
}

/**
 * The service keeps the first final score that it gets, so an old one must not come before that of a newer board. Where
 * the run was played last is asked with a save; without an answer, the score waits. A service that can't save may still
 * take scores, so an error holds it up only twice: the prizes are paid minutes after a group's end.
 */
async function newerBoard({ api }: DeliveryPorts, entry: QueuedSubmit, token: string): Promise<Delivery | null> {
  const { groupId, attemptId, score, board } = entry;
  if (!board?.snapshot) return null;
  try {
    await api.saveGameState(groupId, attemptId, board.snapshot, token, board.version, score);
  } catch (failure) {
    const { game_state_version: newest, reason, session_ended, token_expired } = isObject(failure) ? failure : {};
    if (isFromElsewhere(newest, board)) return { outcome: 'elsewhere', version: newest };
    if (newest !== undefined || isFinalRefusal(failure)) return null;
    if (reason === 'offline' || session_ended || token_expired) return { outcome: 'later' };
    if (entry.tries < 2) return { outcome: 'failed', message: messageOf(failure) };
  }
  return null;
}
