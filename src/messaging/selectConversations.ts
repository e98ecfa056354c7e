import { createSelector } from '@reduxjs/toolkit';

import { timeOf } from '@/core/time/durations';

import type { Conversation } from './chatTypes';
import type { ConversationsState } from './conversationsSlice';
import { isUnsure, withNews } from './unread';

type State = { readonly conversations: Pick<ConversationsState, 'byId' | 'unread'> };

const selectById = ({ conversations }: State) => conversations.byId;
const selectUnread = ({ conversations }: State) => conversations.unread;

export function selectConversation({ conversations: { byId, unread } }: State, id: string): Conversation | null {
  return byId[id] ? withNews(byId[id], unread[id]) : null;
}

/** The held conversations, the one with the latest message first. */
export const selectConversations = createSelector([selectById, selectUnread], (byId, unread) =>
  Object.values(byId)
    .map((conversation) => withNews(conversation, unread[conversation.id]))
    .sort((a, b) => newerFirst(a, b, 'last_message_at') || newerFirst(a, b, 'created')),
);

/** Unread messages over all conversations. */
export const selectMessagesUnread = createSelector([selectConversations], (conversations) =>
  conversations.reduce((sum, { my_unread_count = 0 }) => sum + my_unread_count, 0),
);

/** The read marks after which a chat's count can't be told. They change when there is a new reason to ask again. */
export const selectUnsureMarks = createSelector([selectUnread], (unread) =>
  Object.values(unread)
    .filter(isUnsure)
    .map(({ read }) => read.id)
    .join(),
);

function newerFirst(a: Conversation, b: Conversation, field: 'last_message_at' | 'created'): number {
  return (timeOf(b[field]) ?? 0) - (timeOf(a[field]) ?? 0);
}
