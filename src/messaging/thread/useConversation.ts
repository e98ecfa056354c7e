import { useMemo } from 'react';
import * as v from 'valibot';

import { idText, optionalId } from '@/core/api/schemas';
import { useSocket } from '@/core/socket/useSocket';
import { useSocketRoom } from '@/core/socket/useSocketRoom';
import { useLoad } from '@/kit/data/useLoad';
import { applyDeliveryReceipt, applyReadReceipt } from '@/messaging/conversationsSlice';
import { loadConversation, markReadUpTo } from '@/messaging/loadConversations';
import { markConversationDelivered } from '@/messaging/messagingApi';
import { selectConversation } from '@/messaging/selectConversations';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { latestMark } from './latestMark';
import { conversationAdapter } from './threadAdapters';
import { on, type Payload } from './threadChanges';
import { useThread } from './useThread';
import { useTypingSignals } from './useTyping';

const added = v.object({ id: idText, user_id: idText });
const typing = v.object({ user_id: idText, is_typing: v.fallback(v.boolean(), false) });
const read = v.object({ user_id: idText, last_read_message_id: optionalId });
const delivered = v.object({ user_id: idText, last_delivered_message_id: idText });

/** A direct or group conversation: its thread, its record, and the receipts in both directions. */
export function useConversation(conversationId: string) {
  const dispatch = useAppDispatch();
  const { socket, status } = useSocket();
  const thread = useThread(conversationAdapter, conversationId);
  const conversation = useAppSelector((state) => selectConversation(state, conversationId));
  const { token, myId, live } = thread;

  // The store holds the record: other screens and live events change it too.
  const record = useLoad(
    async () => {
      const failure = await dispatch(loadConversation(conversationId, token));
      if (failure) throw failure;
      return { data: true };
    },
    [conversationId],
    { fallback: "Couldn't load this conversation." },
  );

  // Not for speed: the marks know what is on its way.
  const marks = useMemo(
    () => ({
      delivered: latestMark((id) => markConversationDelivered(conversationId, token, id)),
      read: latestMark((id) => dispatch(markReadUpTo(conversationId, token, id))),
    }),
    [conversationId, token, dispatch],
  );
  const confirmDelivery = on(added, ({ id, user_id }) => {
    thread.noteTyping(user_id, false);
    if (user_id !== myId) void marks.delivered(id);
  });
  // A large group sends thousands of receipts for each message and shows none. Only mine count there.
  const ifShown =
    (handle: (payload: Payload) => void) =>
    (payload: Payload): void => {
      if (payload.user_id === myId || conversation?.type === 'direct') handle(payload);
    };
  useSocketRoom(
    'conversation',
    conversationId,
    {
      'conversation:message-added': (row) => {
        live.onAdded(row);
        confirmDelivery(row);
      },
      'conversation:reaction-changed': live.onReacted,
      'conversation:message-edited': live.onEdited,
      'conversation:message-deleted': live.onDeleted,
      'conversation:message-moderated': live.onModerated,
      'conversation:locked': record.reload,
      'conversation:typing': on(typing, (event) => thread.noteTyping(event.user_id, event.is_typing)),
      'conversation:read': ifShown(
        on(read, ({ user_id: userId, last_read_message_id: lastReadMessageId }) =>
          dispatch(applyReadReceipt({ conversationId, userId, myUserId: myId, lastReadMessageId })),
        ),
      ),
      'conversation:delivered': ifShown(
        on(delivered, ({ user_id: userId, last_delivered_message_id: lastDeliveredMessageId }) =>
          dispatch(applyDeliveryReceipt({ conversationId, userId, lastDeliveredMessageId })),
        ),
      ),
    },
    {
      onJoin: thread.onJoin,
      onRejoin() {
        // Receipts and a lock may have been missed too while the connection was down.
        void record.reload();
        void marks.read();
      },
    },
  );

  // Nothing is sent while disconnected: the socket would queue the signal and deliver it when it is no longer true.
  const notifyTyping = useTypingSignals((is_typing) => {
    if (status === 'connected') socket?.emit('conversation:typing', { conversationId, is_typing });
  });

  return { ...thread, conversation, record, notifyTyping, markRead: marks.read };
}
