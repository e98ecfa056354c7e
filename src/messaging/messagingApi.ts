/*
 * Describes the messaging requests, one function for each, and keeps no state. Every function
 * hands `callApi` a method, a path, the token and a fallback error text, and most add a valibot
 * schema for the answer. Conversation messages and group comments are two parallel families: their
 * routes differ, but they share the row schema, the reaction schema and the error texts, so a
 * change to one of these affects both kinds of chat.
 */
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { lenient, rowsOf, under } from '@/core/api/schemas';

import {
  type ChatPostBody,
  chatRow,
  type Conversation,
  conversation,
  discoveredUser,
  reactionChange,
} from './chatTypes';

/** Asks for the page before a row; without it the newest page comes. */
export type HistoryCursor = { readonly before: string; readonly before_id: string };

export type NewConversation = {
  readonly type: Conversation['type'];
  readonly participant_user_ids: readonly string[];
  readonly name?: string;
};

/**
 * Goes into the body of `modifyConversationMember`, which uses one route for all three.
 */
export type MemberAction = 'promote' | 'demote' | 'remove';

/**
 * The record may be null or absent in a valid answer, so a caller has to test for it before
 * storing it, as `loadConversation` does.
 */
const oneConversation = v.object({ conversation: v.nullish(conversation) });
/**
 * A null or absent list is read as an empty one, so callers can go through it without a test.
 */
const conversationList = v.object({ conversations: v.nullish(rowsOf(conversation), []) });
/**
 * Shared by the message page and the comment page, with the same empty default as above.
 */
const rows = v.nullish(rowsOf(chatRow), []);
/**
 * A value that isn't a boolean reads as false, so a malformed flag doesn't cost the page its rows.
 */
const hasMore = v.fallback(v.boolean(), false);
const messagePage = v.object({ messages: rows, has_more: hasMore });
const commentPage = v.object({ comments: rows, has_more: hasMore });
const postAsOptions = v.object({ labels: lenient(v.array(v.string())) });
const foundUsers = v.object({ users: v.nullish(rowsOf(discoveredUser), []) });

const CONVERSATIONS = '/v1/conversations';
const MESSAGES = '/v1/conversation-messages';
const COMMENTS = '/v1/comments';

const SEND_ERROR = "Couldn't send your message. Try again.";
const REACTION_ERROR = "Couldn't update your reaction.";
const EDIT_ERROR = "Couldn't edit your message.";
const DELETE_ERROR = "Couldn't delete your message.";

export const fetchConversations = (token: string) =>
  callApi('GET', CONVERSATIONS, {
    token,
    schema: conversationList,
    fallback: "Couldn't load your messages. Try again in a moment.",
  });

/**
 * Reads the record through `conversation` itself, not through the nullish `oneConversation` of the
 * other calls.
 */
export const createConversation = (body: NewConversation, token: string) =>
  callApi('POST', CONVERSATIONS, {
    token,
    body,
    schema: under('conversation', conversation),
    fallback: "Couldn't start that conversation. Try again.",
  });

export const fetchConversation = (id: string, token: string) =>
  callApi('GET', [CONVERSATIONS, id], { token, schema: oneConversation, fallback: "Couldn't load this conversation." });

/**
 * The cursor becomes the query as it is, so its field names are those the service receives. Its
 * type asks for both fields together: a timestamp without the row's id doesn't compile.
 */
export const fetchConversationMessages = (id: string, token: string, cursor?: HistoryCursor) =>
  callApi('GET', [CONVERSATIONS, id, 'messages'], {
    token,
    query: cursor,
    schema: messagePage,
    fallback: "Couldn't load messages. Try again in a moment.",
  });

/**
 * The answer is read as a bare row, whereas the history above has its rows under `messages`.
 */
export const postConversationMessage = (id: string, body: ChatPostBody, token: string) =>
  callApi('POST', [CONVERSATIONS, id, 'messages'], { token, body, schema: chatRow, fallback: SEND_ERROR });

export const fetchPostAsOptions = (token: string) =>
  callApi('GET', [CONVERSATIONS, 'post-as'], {
    token,
    schema: postAsOptions,
    fallback: "Couldn't load posting options.",
  });

/**
 * The id is an upper bound, so one request covers all rows up to it. `markReadUpTo` awaits this
 * call before it changes the store, so after a failure the unread state stays.
 */
export const markConversationRead = (id: string, token: string, upToMessageId: string) =>
  callApi('POST', [CONVERSATIONS, id, 'read'], {
    token,
    body: { up_to_message_id: upToMessageId },
    fallback: "Couldn't mark as read.",
  });

export const markConversationDelivered = (id: string, token: string, upToMessageId: string) =>
  callApi('POST', [CONVERSATIONS, id, 'delivered'], {
    token,
    body: { up_to_message_id: upToMessageId },
    fallback: "Couldn't confirm delivery.",
  });

/**
 * Takes several ids in one request. The answer is read as the conversation's record, which may be
 * null.
 */
export const addConversationMembers = (id: string, userIds: readonly string[], token: string) =>
  callApi('POST', [CONVERSATIONS, id, 'members'], {
    token,
    body: { user_ids: userIds },
    schema: oneConversation,
    fallback: "Couldn't add members.",
  });

/**
 * The method is DELETE for a promotion too. Only `action` in the body tells the three cases apart,
 * so the body must not be dropped.
 */
export const modifyConversationMember = (id: string, userId: string, action: MemberAction, token: string) =>
  callApi('DELETE', [CONVERSATIONS, id, 'members', userId], {
    token,
    body: { action },
    schema: oneConversation,
    fallback: "Couldn't update this member.",
  });

export const leaveConversation = (id: string, token: string) =>
  callApi('POST', [CONVERSATIONS, id, 'leave'], { token, fallback: "Couldn't leave this conversation." });

/**
 * The request names the emoji but not whether to add or remove it, so sending it again is not a
 * plain repeat.
 */
export const toggleConversationReaction = (messageId: string, emoji: string, token: string) =>
  callApi('POST', [MESSAGES, messageId, 'reactions'], {
    token,
    body: { emoji },
    schema: reactionChange,
    fallback: REACTION_ERROR,
  });

export const editConversationMessage = (messageId: string, message: string, token: string) =>
  callApi('PATCH', [MESSAGES, messageId], { token, body: { message }, fallback: EDIT_ERROR });

export const deleteConversationMessage = (messageId: string, token: string) =>
  callApi('DELETE', [MESSAGES, messageId], { token, fallback: DELETE_ERROR });

/**
 * The group counterpart of `fetchConversationMessages`: same cursor and same rows, but they arrive
 * under `comments`.
 */
export const fetchGroupComments = (groupId: string, token: string, cursor?: HistoryCursor) =>
  callApi('GET', ['/v1/groups', groupId, 'comments'], {
    token,
    query: cursor,
    schema: commentPage,
    fallback: "Couldn't load this chat. Try again in a moment.",
  });

export const postGroupComment = (groupId: string, body: ChatPostBody, token: string) =>
  callApi('POST', ['/v1/groups', groupId, 'comments'], { token, body, schema: chatRow, fallback: SEND_ERROR });

export const toggleCommentReaction = (commentId: string, emoji: string, token: string) =>
  callApi('POST', [COMMENTS, commentId, 'reactions'], {
    token,
    body: { emoji },
    schema: reactionChange,
    fallback: REACTION_ERROR,
  });

export const editGroupComment = (commentId: string, message: string, token: string) =>
  callApi('PATCH', [COMMENTS, commentId], { token, body: { message }, fallback: EDIT_ERROR });

/**
 * Returns an answer that names the deleted comment even if the service sent no data.
 */
export async function deleteGroupComment(commentId: string, token: string) {
  const options = { token, optionalData: true, fallback: DELETE_ERROR };
  const answer = await callApi<object>('DELETE', [COMMENTS, commentId], options);
  // Spreading undefined adds nothing, so for comment "7" an answer without data becomes {
  // comment_id: "7" }. The service's fields come last, so a `comment_id` of its own wins.
  return { ...answer, data: { comment_id: commentId, ...answer.data } };
}

/**
 * `limit` is the number of users asked for, 20 unless the caller says otherwise; the text travels
 * as `q`.
 */
export const discoverUsers = (token: string, query: string, limit = 20) =>
  callApi('GET', '/v1/users/discover', {
    token,
    query: { q: query, limit },
    schema: foundUsers,
    fallback: "Couldn't search users.",
  });
