import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';

import { isServerRow } from './chatRows';
import type { Conversation, MessagePreview } from './chatTypes';
import { threadReducers, type Threads } from './thread/threadReducers';
import { answered, arrived, NOTHING_HEARD, read, type Unread } from './unread';

export type ConversationsState = {
  /** The records without their messages: `selectConversation` adds the newest one and the unread count. */
  byId: Record<string, Conversation>;
  listStatus: ProcessStatusEnum;
  listError: string | null;
  /** Apart from `byId`: a message can come live before the list is loaded. */
  unread: Record<string, Unread>;
  /** Apart from `byId`: a thread can be open before the list is loaded, and outlives leaving its conversation. */
  messagesByConversation: Threads;
};

/** The state in which a request left. */
type Before = Pick<ConversationsState, 'byId' | 'unread'>;
type FetchedList = { conversations: readonly Conversation[]; before: Before; myUserId: string };
type FetchedRecord = { conversation: Conversation; before: Before };
type Update = {
  kind?: string | null;
  conversation?: Conversation | null;
  conversation_id?: string | null;
  my_user_id: string;
};
type Preview = { conversation_id: string; sender_user_id?: string | null; my_user_id: string; preview: MessagePreview };
type Receipt = { conversationId: string; userId: string };
type DeliveryReceipt = Receipt & { lastDeliveredMessageId: string };
type ReadReceipt = Receipt & { myUserId: string; lastReadMessageId?: string | null };

const initialState: ConversationsState = {
  byId: {},
  listStatus: ProcessStatusEnum.PROCESSING,
  listError: null,
  unread: {},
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
    setConversations(state, { payload: { conversations, before, myUserId } }: PayloadAction<FetchedList>) {
      const held = original(state) ?? state;
      const fetchedIds = new Set(conversations.map(({ id }) => id));
      const isNew = ({ id }: Conversation) => !fetchedIds.has(id) && !before.byId[id];
      const rows = conversations.filter(({ id }) => !hasLeft(held, before, id));
      for (const row of rows)
        state.unread[row.id] = answered(unreadIn(held, row.id), unreadIn(before, row.id), row, myUserId);
      const all = [...rows.map((row) => withChanges(held, before, row)), ...Object.values(held.byId).filter(isNew)];
      state.byId = Object.fromEntries(all.map((row) => [row.id, row]));
      state.listStatus = ProcessStatusEnum.COMPLETED;
      state.listError = null;
    },
    setConversation(state, { payload: { conversation, before } }: PayloadAction<FetchedRecord>) {
      const held = original(state) ?? state;
      const { id } = conversation;
      if (!hasLeft(held, before, id)) state.byId[id] = withChanges(held, before, conversation);
    },
    /** Takes the record that a change has been answered with. */
    upsertConversation(state, { payload }: PayloadAction<Conversation>) {
      state.byId[payload.id] = payload;
    },
    removeConversation(state, { payload }: PayloadAction<{ conversationId: string }>) {
      delete state.byId[payload.conversationId];
    },
    applyConversationUpdated(state, { payload }: PayloadAction<Update>) {
      const { kind, conversation, conversation_id, my_user_id } = payload;
      if (kind === 'left') delete state.byId[conversation?.id || conversation_id || ''];
      else if (conversation) {
        const { id } = conversation;
        const held = unreadIn(original(state) ?? state, id);
        state.byId[id] = conversation;
        // It may have left before the newest read mark was accepted.
        state.unread[id] = answered(held, { ...held, read: NOTHING_HEARD.read }, conversation, my_user_id);
      }
    },
    applyMessagePreview(state, { payload }: PayloadAction<Preview>) {
      const { conversation_id: id, sender_user_id, my_user_id, preview } = payload;
      const held = unreadIn(original(state) ?? state, id);
      state.unread[id] = arrived(held, { preview, isMine: sender_user_id === my_user_id });
    },
    applyDeliveryReceipt(state, { payload }: PayloadAction<DeliveryReceipt>) {
      const participant = receiptHolder(state, payload);
      // Receipts can overtake each other; the mark only moves forward.
      if (!participant || (participant.last_delivered_message_id ?? '') >= payload.lastDeliveredMessageId) return;
      participant.last_delivered_message_id = payload.lastDeliveredMessageId;
    },
    applyReadReceipt(state, { payload }: PayloadAction<ReadReceipt>) {
      const { conversationId: id, lastReadMessageId } = payload;
      if (payload.userId === payload.myUserId) {
        const held = original(state) ?? state;
        const rows = held.messagesByConversation[id]?.messages ?? [];
        // The row itself may have been deleted. A mark without one covers all.
        const newest = rows.findLast((row) => isServerRow(row) && (!lastReadMessageId || row.id <= lastReadMessageId));
        const mark = { id: lastReadMessageId ?? newest?.id ?? '', created: newest?.created ?? '' };
        state.unread[id] = read(unreadIn(held, id), mark);
      }
      const participant = receiptHolder(state, payload);
      if (participant) participant.last_read_message_id = lastReadMessageId;
    },
  },
});

/** What changes in a held record: by events, receipts, and the player's own actions. */
const CHANGING_FIELDS = ['participants', 'my_role', 'name', 'locked'] as const;

/** A fetched record, with what has changed since its request left. */
function withChanges(held: Before, before: Before, fetched: Conversation): Conversation {
  const [now, then] = [held.byId[fetched.id], before.byId[fetched.id]];
  const changed = CHANGING_FIELDS.filter((field) => now && then && now[field] !== then[field]);
  return { ...fetched, ...Object.fromEntries(changed.map((field) => [field, now?.[field]])) };
}

function hasLeft(held: Before, before: Before, id: string): boolean {
  return Boolean(before.byId[id] && !held.byId[id]);
}

function unreadIn({ unread }: Before, id: string): Unread {
  return unread[id] ?? NOTHING_HEARD;
}

/** Only a direct chat shows receipts. In a group each message would bring thousands. */
function receiptHolder(state: ConversationsState, { conversationId, userId }: Receipt) {
  const conversation = state.byId[conversationId];
  return conversation?.type === 'direct'
    ? conversation.participants?.find(({ user_id }) => user_id === userId)
    : undefined;
}

export const conversationsActions = conversationsSlice.actions;
export const {
  setListStatus,
  setConversations,
  setConversation,
  upsertConversation,
  removeConversation,
  applyConversationUpdated,
  applyMessagePreview,
  applyDeliveryReceipt,
  applyReadReceipt,
} = conversationsActions;
export const conversationsReducer = conversationsSlice.reducer;
