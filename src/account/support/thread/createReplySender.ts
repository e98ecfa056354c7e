import { fetchSupportMessages, postSupportMessage, type Reply } from '@/account/support/supportApi';
import type { SupportMessage } from '@/account/support/supportTypes';
import { asFailure, isRefusal } from '@/core/api/failures';
import type { ChatRow } from '@/messaging/chatTypes';

const RECENT_MESSAGES = 30;

/**
 * Sends the replies of one composer. The call carries no request id, so after a lost answer the newest messages are
 * searched for the reply: at once, and again before each further try, which fails as long as that search does.
 */
export function createReplySender() {
  /** For each reply whose answer was lost, the ids of the rows that the thread showed before its first try. */
  const inDoubt = new Map<string, readonly string[]>();

  /** `shown` are the thread's rows before the send. */
  return async (
    token: string,
    ticketId: string,
    reply: Reply,
    shown: readonly ChatRow[],
  ): Promise<SupportMessage | undefined> => {
    const key = JSON.stringify([ticketId, reply]);
    const older = inDoubt.get(key) ?? shown.map(({ id }) => id);
    const findStored = () => findReply(token, ticketId, reply, older);

    let stored = inDoubt.has(key) ? await findStored() : undefined;
    try {
      stored ??= (await postSupportMessage(token, ticketId, reply)).data;
    } catch (failure) {
      if (isRefusal(asFailure(failure))) throw failure;
      inDoubt.set(key, older);
      stored = await findStored().catch(() => undefined);
      if (!stored) throw failure;
    }
    inDoubt.delete(key);
    return stored;
  };
}

async function findReply(token: string, ticketId: string, { body, screenshots = [] }: Reply, older: readonly string[]) {
  const { data } = await fetchSupportMessages(token, ticketId, { limit: RECENT_MESSAGES });
  return data.find(
    (message) =>
      !message.is_admin &&
      message.body === body &&
      message.screenshots.length === screenshots.length &&
      !older.includes(message.id),
  );
}
