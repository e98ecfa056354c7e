import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';
import { timeOf } from '@/core/time/durations';

import { isServerRow, newestServerRow } from './chatRows';
import type { Conversation, MessagePreview } from './chatTypes';
import { threadReducers, type Threads } from './thread/threadReducers';

type ConversationsState = {
  byId: Record<string, Conversation>;
  listStatus: ProcessStatusEnum;
  listError: string | null;
  /** When the newest message that the player has read was written, by conversation. */
  readUntil: ReadUntil;
  /** By conversation, when the messages that came live since the last read mark were written: a mark may cover only some. */
  arrivals: Record<string, number[]>;
  /** How often the service has sent each conversation's record live: an answer that was on its way meanwhile is older. */
  updates: Record<string, number>;
  /** Apart from `byId`: a thread can be open before the list is loaded, and outlives leaving its conversation. */
  messagesByConversation: Threads;
};

type ReadUntil = Record<string, number>;
/** The state in which a request left. */
type Before = Pick<ConversationsState, 'byId' | 'readUntil' | 'arrivals' | 'updates'>;
type FetchedList = { conversations: readonly Conversation[]; before: Before };
type FetchedRecord = { conversation: Conversation; before: Before };
type Update = { kind?: string | null; conversation?: Conversation | null; conversation_id?: string | null };
type Preview = { conversation_id: string; sender_user_id?: string | null; my_user_id: string; preview: MessagePreview };
type Receipt = { conversationId: string; userId: string };
type DeliveryReceipt = Receipt & { lastDeliveredAt?: string | null; lastDeliveredMessageId: string };
type ReadReceipt = Receipt & { myUserId: string; lastReadAt?: string | null; lastReadMessageId?: string | null };

/** How many arrivals of a conversation are kept. The unread pills say "99+" from there on. */
const KEPT_ARRIVALS = 100;

const initialState: ConversationsState = {
  byId: {},
  listStatus: ProcessStatusEnum.PROCESSING,
  listError: null,
  readUntil: {},
  arrivals: {},
  updates: {},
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
    setConversations(state, { payload: { conversations, before } }: PayloadAction<FetchedList>) {
      const held = original(state) ?? state;
      const fetchedIds = new Set(conversations.map(({ id }) => id));
      const isNew = ({ id }: Conversation) => !fetchedIds.has(id) && !before.byId[id];
      const hasLeft = ({ id }: Conversation) => before.byId[id] && !held.byId[id];
      const rows = conversations.filter((row) => !hasLeft(row)).map((row) => withNews(held, before, row));
      state.byId = Object.fromEntries([...rows, ...Object.values(held.byId).filter(isNew)].map((row) => [row.id, row]));
      state.listStatus = ProcessStatusEnum.COMPLETED;
      state.listError = null;
    },
    setConversation(state, { payload: { conversation, before } }: PayloadAction<FetchedRecord>) {
      const held = original(state) ?? state;
      const { id } = conversation;
      const hasLeft = before.byId[id] && !held.byId[id];
      if (!hasLeft) state.byId[id] = withHeldCount(held, withNews(held, before, conversation));
    },
    /** Takes the record that a change has been answered with. */
    upsertConversation(state, { payload }: PayloadAction<Conversation>) {
      state.byId[payload.id] = withHeldCount(state, payload);
    },
    removeConversation(state, { payload }: PayloadAction<{ conversationId: string }>) {
      delete state.byId[payload.conversationId];
    },
    applyConversationUpdated(state, { payload: { kind, conversation, conversation_id } }: PayloadAction<Update>) {
      if (kind === 'left') delete state.byId[conversation?.id || conversation_id || ''];
      else if (conversation) {
        const { id, last_message_at, my_unread_count = 0 } = conversation;
        state.byId[id] = conversation;
        state.updates[id] = (state.updates[id] ?? 0) + 1;
        // An unread message may have been deleted.
        const stillThere = (state.arrivals[id] ?? []).filter((time) => time <= (timeOf(last_message_at) ?? 0));
        state.arrivals[id] = my_unread_count > 0 ? stillThere.slice(-my_unread_count) : [];
      }
    },
    applyMessagePreview(state, { payload }: PayloadAction<Preview>) {
      const conversation = state.byId[payload.conversation_id];
      if (!conversation) return;
      conversation.last_message = payload.preview;
      conversation.last_message_at = payload.preview.created;
      if (payload.sender_user_id === payload.my_user_id) return;
      const { id, my_unread_count = 0 } = conversation;
      const written = timeOf(payload.preview.created) ?? 0;
      // The message itself can come, and be read, before the news of it.
      if (written > 0 && written <= (state.readUntil[id] ?? 0)) return;
      conversation.my_unread_count = my_unread_count + 1;
      state.arrivals[id] = [...(state.arrivals[id] ?? []), written].slice(-KEPT_ARRIVALS);
    },
    applyDeliveryReceipt(state, { payload }: PayloadAction<DeliveryReceipt>) {
      const participant = receiptHolder(state, payload);
      // Receipts can overtake each other; the mark only moves forward.
      if (!participant || (participant.last_delivered_message_id ?? '') >= payload.lastDeliveredMessageId) return;
      participant.last_delivered_at = payload.lastDeliveredAt;
      participant.last_delivered_message_id = payload.lastDeliveredMessageId;
    },
    applyReadReceipt(state, { payload }: PayloadAction<ReadReceipt>) {
      const { conversationId } = payload;
      if (payload.userId === payload.myUserId) {
        const newer = unreadAfter(state, payload);
        state.arrivals[conversationId] = newer;
        const conversation = state.byId[conversationId];
        if (conversation) conversation.my_unread_count = newer.length;
      }
      const participant = receiptHolder(state, payload);
      if (!participant) return;
      participant.last_read_at = payload.lastReadAt;
      participant.last_read_message_id = payload.lastReadMessageId;
      participant.unread_count = 0;
    },
  },
});

/** What changes in a held record apart from its messages: by events, receipts, and the player's own actions. */
const CHANGING_FIELDS = ['participants', 'my_role', 'name', 'locked'] as const;

/** A fetched record, with what has changed since its request left. */
function withNews(held: ConversationsState, before: Before, fetched: Conversation): Conversation {
  const { id, last_message_at, my_unread_count = 0 } = fetched;
  const [now, then] = [held.byId[id], before.byId[id]];
  if (now && held.updates[id] !== before.updates[id]) return now;
  const isRead = held.readUntil[id] !== before.readUntil[id];
  const changed = CHANGING_FIELDS.filter((field) => now && then && now[field] !== then[field]);
  const current = { ...fetched, ...Object.fromEntries(changed.map((field) => [field, now?.[field]])) };
  const record = isRead ? withHeldCount(held, current) : current;
  const hasNewMessage = now && now.last_message_at !== then?.last_message_at;
  if (!hasNewMessage || (now.last_message_at ?? '') <= (last_message_at ?? '')) return record;
  const isCounted = (time: number) => time <= (timeOf(last_message_at) ?? 0) || before.arrivals[id]?.includes(time);
  const arrived = (held.arrivals[id] ?? []).filter((time) => !isCounted(time)).length;
  return {
    ...record,
    last_message: now.last_message,
    last_message_at: now.last_message_at,
    my_unread_count: isRead ? now.my_unread_count : my_unread_count + arrived,
  };
}

/** The held unread count follows every event, and one record's answer can be older than the latest. */
function withHeldCount({ byId }: ConversationsState, fetched: Conversation): Conversation {
  const held = byId[fetched.id];
  return held ? { ...fetched, my_unread_count: held.my_unread_count } : fetched;
}

/**
 * Notes how far the player has read, and tells when the messages after that were written. The thread is asked too: it may
 * have caught up with what was missed, after the player had left it.
 */
function unreadAfter(state: ConversationsState, { conversationId: id, ...mark }: ReadReceipt): number[] {
  const rows = (original(state) ?? state).messagesByConversation[id]?.messages ?? [];
  const read = rows.findLast((row) => row.id === mark.lastReadMessageId);
  // Marks can overtake each other.
  const readUntil = Math.max(state.readUntil[id] ?? 0, timeOf(read?.created ?? mark.lastReadAt) ?? 0);
  state.readUntil[id] = readUntil;
  const ofOthers = rows.filter((row) => isServerRow(row) && row.user_id !== mark.myUserId);
  const times = [...(state.arrivals[id] ?? []), ...ofOthers.map(({ created }) => timeOf(created) ?? 0)];
  return [...new Set(times)].filter((time) => time > readUntil).sort((a, b) => a - b);
}

/**
 * Whether the conversation has a newer message than any that came live or stands in its thread. A read mark that was on its
 * way when the list brought that message has cleared it from the unread count.
 */
export function mayLackUnread({ byId, arrivals, messagesByConversation }: ConversationsState, id: string): boolean {
  const newestHeld = timeOf(newestServerRow(messagesByConversation[id]?.messages ?? [])?.created) ?? 0;
  return (timeOf(byId[id]?.last_message_at) ?? 0) > Math.max(newestHeld, arrivals[id]?.at(-1) ?? 0);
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
