import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';

import type { Conversation, MessagePreview } from './chatTypes';
import { threadReducers, type Threads } from './thread/threadReducers';

type ConversationsState = {
  byId: Record<string, Conversation>;
  listStatus: ProcessStatusEnum;
  listError: string | null;
  /** How often the player has read each conversation, so that an older answer doesn't bring its unread count back. */
  reads: Reads;
  /** Apart from `byId`: a thread can be open before the list is loaded, and outlives leaving its conversation. */
  messagesByConversation: Threads;
};

type Reads = Record<string, number>;
/** `reads` is as it was when the request left. */
type FetchedList = { conversations: readonly Conversation[]; reads: Reads };
type Update = { kind?: string | null; conversation?: Conversation | null; conversation_id?: string | null };
type Preview = { conversation_id: string; sender_user_id?: string | null; my_user_id: string; preview: MessagePreview };
type Receipt = { conversationId: string; userId: string };
type DeliveryReceipt = Receipt & { lastDeliveredAt?: string | null; lastDeliveredMessageId: string };
type ReadReceipt = Receipt & { myUserId: string; lastReadAt?: string | null; lastReadMessageId?: string | null };

const initialState: ConversationsState = {
  byId: {},
  listStatus: ProcessStatusEnum.PROCESSING,
  listError: null,
  reads: {},
  messagesByConversation: {},
};

const conversationsSlice = createSlice({
  name: 'conversations',
  initialState,
  reducers: {
    // An official post is corrected without the "Edited" mark.
    ...threadReducers(
      (state: ConversationsState) => state.messagesByConversation,
      (row) => !row.author_label,
    ),
    setListStatus(state, { payload }: PayloadAction<{ status: ProcessStatusEnum; error?: string }>) {
      state.listStatus = payload.status;
      state.listError = payload.error ?? state.listError;
    },
    setConversations(state, { payload: { conversations, reads } }: PayloadAction<FetchedList>) {
      state.byId = Object.fromEntries(
        conversations.map((fetched) => [
          fetched.id,
          state.reads[fetched.id] === reads[fetched.id] ? fetched : withHeldCount(state, fetched),
        ]),
      );
      state.listStatus = ProcessStatusEnum.COMPLETED;
      state.listError = null;
    },
    upsertConversation(state, { payload }: PayloadAction<Conversation>) {
      state.byId[payload.id] = withHeldCount(state, payload);
    },
    removeConversation(state, { payload }: PayloadAction<{ conversationId: string }>) {
      delete state.byId[payload.conversationId];
    },
    applyConversationUpdated(state, { payload: { kind, conversation, conversation_id } }: PayloadAction<Update>) {
      if (kind === 'left') delete state.byId[conversation?.id || conversation_id || ''];
      else if (conversation) state.byId[conversation.id] = conversation;
    },
    applyMessagePreview(state, { payload }: PayloadAction<Preview>) {
      const conversation = state.byId[payload.conversation_id];
      if (!conversation) return;
      conversation.last_message = payload.preview;
      conversation.last_message_at = payload.preview.created;
      if (payload.sender_user_id === payload.my_user_id) return;
      conversation.my_unread_count = (conversation.my_unread_count ?? 0) + 1;
    },
    applyDeliveryReceipt(state, { payload }: PayloadAction<DeliveryReceipt>) {
      const participant = participantOf(state, payload);
      // Receipts can overtake each other; the mark only moves forward.
      if (!participant || (participant.last_delivered_message_id ?? '') >= payload.lastDeliveredMessageId) return;
      participant.last_delivered_at = payload.lastDeliveredAt;
      participant.last_delivered_message_id = payload.lastDeliveredMessageId;
    },
    applyReadReceipt(state, { payload }: PayloadAction<ReadReceipt>) {
      const isMine = payload.userId === payload.myUserId;
      if (isMine) state.reads[payload.conversationId] = (state.reads[payload.conversationId] ?? 0) + 1;
      const conversation = state.byId[payload.conversationId];
      const participant = participantOf(state, payload);
      if (!conversation || !participant) return;
      participant.last_read_at = payload.lastReadAt;
      participant.last_read_message_id = payload.lastReadMessageId;
      participant.unread_count = 0;
      if (isMine) conversation.my_unread_count = 0;
    },
  },
});

/** The held unread count follows every event, and one record's answer can be older than the latest. */
function withHeldCount({ byId }: ConversationsState, fetched: Conversation): Conversation {
  const held = byId[fetched.id];
  return held ? { ...fetched, my_unread_count: held.my_unread_count } : fetched;
}

function participantOf(state: ConversationsState, { conversationId, userId }: Receipt) {
  return state.byId[conversationId]?.participants?.find(({ user_id }) => user_id === userId);
}

export const conversationsActions = conversationsSlice.actions;
export const {
  setListStatus,
  setConversations,
  upsertConversation,
  removeConversation,
  applyConversationUpdated,
  applyMessagePreview,
  applyDeliveryReceipt,
  applyReadReceipt,
} = conversationsActions;
export const conversationsReducer = conversationsSlice.reducer;
