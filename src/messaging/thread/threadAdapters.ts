/*
 * Gives conversations and tournament groups one shape, so that the operations on a thread can be
 * written once for both. An operation reaches the API and the action creators through the
 * `adapter` in its `ThreadContext`, which also holds the thread's id, the token and access to the
 * store. The adapters bring the two page formats into one, and pass the other calls straight to
 * the API functions.
 */
import type { UnknownAction } from '@reduxjs/toolkit';

import { chatActions } from '@/messaging/chatSlice';
import type { ChatPostBody, ChatRow, ReactionChange } from '@/messaging/chatTypes';
import { conversationsActions } from '@/messaging/conversationsSlice';
import {
  deleteConversationMessage,
  deleteGroupComment,
  editConversationMessage,
  editGroupComment,
  fetchConversationMessages,
  fetchGroupComments,
  type HistoryCursor,
  postConversationMessage,
  postGroupComment,
  toggleCommentReaction,
  toggleConversationReaction,
} from '@/messaging/messagingApi';
import type { ReviewRequest } from '@/messaging/safety/chatSafetyTypes';
import type { RootState } from '@/store/rootReducer';

import type { FetchedPage, Threads, ThreadState } from './threadReducers';

/**
 * Takes the names and payloads from `chatActions` but widens each result to `UnknownAction`, so
 * that creators of another slice fit. `conversationsActions` must offer the same names with
 * matching payloads, or its adapter doesn't compile.
 */
type ThreadActions = {
  readonly [Name in keyof typeof chatActions]: (payload: Parameters<(typeof chatActions)[Name]>[0]) => UnknownAction;
};

/** Everything in which a conversation's thread and a tournament group's differ. */
export type ThreadAdapter = {
  readonly actions: ThreadActions;
  /**
   * Takes the state as an argument, so that each call finds the threads of that moment.
   */
  readonly threadsOf: (state: RootState) => Threads;
  /**
   * Differs between the adapters, which keeps keys apart even if a conversation and a group had
   * the same id.
   */
  readonly cachePrefix: string;
  readonly loadError: string;
  /** What reports and appeals call a row. */
  readonly rowType: ReviewRequest['target_type'];
  fetchPage(threadId: string, token: string, cursor?: HistoryCursor): Promise<FetchedPage>;
  post(threadId: string, body: ChatPostBody, token: string): Promise<{ readonly data: ChatRow }>;
  react(rowId: string, emoji: string, token: string): Promise<{ readonly data: ReactionChange }>;
  edit(rowId: string, message: string, token: string): Promise<unknown>;
  remove(rowId: string, token: string): Promise<unknown>;
};

/** One open thread, as its operations see it. */
export type ThreadContext = {
  readonly adapter: ThreadAdapter;
  readonly threadId: string;
  readonly token: string;
  readonly myId: string;
  /** The thread as it is now, not as it was when the operation began. */
  read(): ThreadState;
  /** Does nothing once the session is over. */
  dispatch(action: UnknownAction): void;
};

export const conversationAdapter: ThreadAdapter = {
  actions: conversationsActions,
  threadsOf: (state) => state.conversations.messagesByConversation,
  cachePrefix: 'chat:dm:',
  loadError: "Couldn't load this conversation.",
  rowType: 'conversation_message',
  // Passes its arguments on as they came, so a call without a cursor stays one.
  async fetchPage(...request) {
    const { data } = await fetchConversationMessages(...request);
    return { messages: data.messages, hasMore: data.has_more };
  },
  post: postConversationMessage,
  react: toggleConversationReaction,
  edit: editConversationMessage,
  remove: deleteConversationMessage,
};

export const groupChatAdapter: ThreadAdapter = {
  actions: chatActions,
  threadsOf: (state) => state.chat.byGroup,
  cachePrefix: 'chat:group:',
  loadError: "Couldn't load this chat.",
  rowType: 'group_comment',
  // The group endpoint names its list `comments`; renamed here, it reaches the reducers in the
  // same form as a conversation's page.
  async fetchPage(...request) {
    const { data } = await fetchGroupComments(...request);
    return { messages: data.comments, hasMore: data.has_more };
  },
  post: postGroupComment,
  react: toggleCommentReaction,
  edit: editGroupComment,
  remove: deleteGroupComment,
};
