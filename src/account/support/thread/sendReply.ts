import { fetchSupportMessages, postSupportMessage, type Reply } from '@/account/support/supportApi';
import type { SupportMessage } from '@/account/support/supportTypes';
import { asFailure, isRefusal } from '@/core/api/failures';
import type { ChatRow } from '@/messaging/chatTypes';

const RECENT_MESSAGES = 10;

/**
 * Posts a reply. It carries no request id, so after a lost answer the newest messages are searched for it: otherwise
 * the player would be told that it failed, and send it twice. `shown` are the thread's rows before the send.
 */
export async function sendReply(
  token: string,
  ticketId: string,
  reply: Reply,
  shown: readonly ChatRow[],
): Promise<SupportMessage | undefined> {
  try {
    return (await postSupportMessage(token, ticketId, reply)).data;
  } catch (failure) {
    if (isRefusal(asFailure(failure))) throw failure;
    const recent = await fetchSupportMessages(token, ticketId, { limit: RECENT_MESSAGES }).catch(() => null);
    const stored = recent?.data.find(
      ({ id, is_admin, body }) => !is_admin && body === reply.body && !shown.some((row) => row.id === id),
    );
    if (!stored) throw failure;
    return stored;
  }
}
