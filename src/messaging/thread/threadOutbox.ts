import { isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { now } from '@/core/device/now';
import { mintLocalId, storedRowOf } from '@/messaging/chatRows';
import type { ChatPostBody, ChatRow, MentionEntity, MessageAttachment } from '@/messaging/chatTypes';
import { moved } from '@/messaging/text/mentions';

import { inTurn } from './inTurn';
import type { ThreadContext } from './threadAdapters';

export type SendOptions = {
  readonly replyToId?: string | null;
  readonly postAs?: string | null;
  /** With offsets into the text as it was typed. */
  readonly entities?: readonly MentionEntity[];
  readonly attachments?: readonly MessageAttachment[];
};

export const SEND_FAILED = "Couldn't send your message.";

const EXCERPT_LENGTH = 140;

/**
 * Sending. A message shows at once as an optimistic row, which holds all that is needed to post it again. Every post of
 * it carries the same id, so the service stores it once however many answers are lost.
 */
export function threadOutbox({ adapter, threadId, token, myId, read, dispatch }: ThreadContext) {
  const { actions } = adapter;
  const queue = inTurn();

  /** Rejects with the post's failure, after marking the row as failed. */
  async function sendMessage(typed: string, { replyToId, postAs, entities = [], attachments = [] }: SendOptions = {}) {
    const message = typed.trim();
    if (!threadId || !token || (!message && attachments.length === 0)) return;
    const localId = mintLocalId();
    const trimmedOff = typed.length - typed.trimStart().length;
    const { messages } = read();
    const original =
      replyToId && (storedRowOf(messages, replyToId, myId) ?? messages.find(({ id }) => id === replyToId));
    await post({
      id: localId,
      unique_hash: localId,
      _local_id: localId,
      user_id: myId,
      message,
      ...sendingTimes(messages),
      reply_to_id: original ? original.id : (replyToId ?? null),
      reply_to_snapshot: original
        ? { user_id: original.user_id, message_excerpt: original.message.slice(0, EXCERPT_LENGTH) }
        : null,
      author_label: postAs ?? null,
      entities: entities
        .map((span) => moved(span, -trimmedOff))
        .filter((span) => span.start >= 0 && span.end <= message.length),
      attachments: [...attachments],
    });
  }

  async function post(row: ChatRow): Promise<void> {
    const localId = row.id;
    dispatch(actions.addOptimistic({ threadId, message: { ...row, _status: 'sending' } }));
    try {
      const { data } = await adapter.post(threadId, bodyOf(row), token);
      dispatch(actions.confirmOptimistic({ threadId, localId, message: data }));
    } catch (failure) {
      // The live channel or a page has brought the stored row: only the answer was lost.
      if (storedRowOf(read().messages, localId, myId)) return;
      const error = messageOf(failure) ?? SEND_FAILED;
      dispatch(actions.failOptimistic({ threadId, localId, error, refused: isRefusal(failure) }));
      throw failure;
    }
  }

  function bodyOf({ id, message, client_sent_at, created, reply_to_id, author_label, entities, attachments }: ChatRow) {
    // The service knows no local ids. An original that was never stored can't be answered.
    const answered = reply_to_id?.startsWith('local_')
      ? storedRowOf(read().messages, reply_to_id, myId)?.id
      : reply_to_id;
    return {
      message,
      client_message_id: id,
      client_sent_at: client_sent_at ?? created,
      reply_to_id: answered ?? null,
      ...(author_label && { post_as: author_label }),
      ...(entities?.length && { entities }),
      ...(attachments?.length && { attachments }),
    } satisfies ChatPostBody;
  }

  async function retryFailed(localId: string): Promise<void> {
    const { messages } = read();
    const row = messages.find(({ id, _status }) => id === localId && _status === 'failed');
    if (row) await post({ ...row, ...sendingTimes(messages) }).catch(() => undefined);
  }

  /** Stops at a row that still can't get through: the rows after it must not overtake it. */
  async function resendInOrder(): Promise<void> {
    const next = () => read().messages.find(({ _status, _refused }) => _status === 'failed' && !_refused);
    for (let row = next(); row; row = next()) {
      const isSettled = await post(row).then(() => true, isRefusal);
      if (!isSettled) return;
    }
  }

  return {
    sendMessage,
    retryFailed,
    dismissFailed: (localId: string) => dispatch(actions.removeOptimistic({ threadId, localId })),
    /** Sends again the rows whose outcome is unknown. A refused row waits for the player's Retry. */
    resendUnanswered: () => queue(resendInOrder),
  };
}

/** A new row stands last even when the phone's clock is behind the service's. */
function sendingTimes(rows: readonly ChatRow[]) {
  const afterLast = Date.parse(rows.at(-1)?.created ?? '') + 1 || 0;
  return { client_sent_at: new Date(now()).toISOString(), created: new Date(Math.max(now(), afterLast)).toISOString() };
}
