import { callApi } from '@/core/api/callApi';

import type {
  ChatPostBody,
  Conversation,
  ConversationMessage,
  DiscoveredUser,
  GroupComment,
  ReactionSummary,
} from './chatTypes';

/** `since` asks for the rows after a time; `before` with `before_id` for the page before a row. */
export type HistoryCursor = {
  readonly since?: string | null;
  readonly before?: string | null;
  readonly before_id?: string | null;
  readonly limit?: number;
};

export type NewConversation = {
  readonly type: Conversation['type'];
  readonly participant_user_ids: readonly string[];
  readonly name?: string;
};

export type MemberAction = 'promote' | 'demote' | 'remove';

/** The `action` is "removed" when the user's reaction was taken away. */
type ReactionChange = { readonly action: string; readonly reaction_summary: ReactionSummary };
type OneConversation = { readonly conversation?: Conversation };

const CONVERSATIONS = '/v1/conversations';
const MESSAGES = '/v1/conversation-messages';
const COMMENTS = '/v1/comments';

const SEND_ERROR = "Couldn't send your message. Try again.";
const REACTION_ERROR = "Couldn't update your reaction.";
const EDIT_ERROR = "Couldn't edit your message.";
const DELETE_ERROR = "Couldn't delete your message.";

export const fetchConversations = (token: string) =>
  callApi<{ readonly conversations?: readonly Conversation[] }>('GET', CONVERSATIONS, {
    token,
    fallback: "Couldn't load your messages. Try again in a moment.",
  });

export const createConversation = (body: NewConversation, token: string) =>
  callApi<OneConversation>('POST', CONVERSATIONS, {
    token,
    body,
    fallback: "Couldn't start that conversation. Try again.",
  });

export const fetchConversation = (id: string, token: string) =>
  callApi<OneConversation>('GET', [CONVERSATIONS, id], { token, fallback: "Couldn't load this conversation." });

export const fetchConversationMessages = (id: string, token: string, cursor?: HistoryCursor) =>
  callApi<{ readonly messages?: readonly ConversationMessage[]; readonly has_more?: boolean }>(
    'GET',
    [CONVERSATIONS, id, 'messages'],
    { token, query: historyQuery(cursor), fallback: "Couldn't load messages. Try again in a moment." },
  );

export const postConversationMessage = (id: string, body: ChatPostBody, token: string) =>
  callApi<ConversationMessage>('POST', [CONVERSATIONS, id, 'messages'], { token, body, fallback: SEND_ERROR });

export const fetchPostAsOptions = (token: string) =>
  callApi<{ readonly labels?: readonly string[] }>('GET', [CONVERSATIONS, 'post-as'], {
    token,
    fallback: "Couldn't load posting options.",
  });

export const markConversationRead = (id: string, token: string, upToMessageId?: string) =>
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

export const addConversationMembers = (id: string, userIds: readonly string[], token: string) =>
  callApi<OneConversation>('POST', [CONVERSATIONS, id, 'members'], {
    token,
    body: { user_ids: userIds },
    fallback: "Couldn't add members.",
  });

export const modifyConversationMember = (id: string, userId: string, action: MemberAction, token: string) =>
  callApi<OneConversation>('DELETE', [CONVERSATIONS, id, 'members', userId], {
    token,
    body: { action },
    fallback: "Couldn't update this member.",
  });

export const leaveConversation = (id: string, token: string) =>
  callApi('POST', [CONVERSATIONS, id, 'leave'], { token, fallback: "Couldn't leave this conversation." });

export const toggleConversationReaction = (messageId: string, emoji: string, token: string) =>
  callApi<ReactionChange & { readonly message_id: string }>('POST', [MESSAGES, messageId, 'reactions'], {
    token,
    body: { emoji },
    fallback: REACTION_ERROR,
  });

export const editConversationMessage = (messageId: string, message: string, token: string) =>
  callApi('PATCH', [MESSAGES, messageId], { token, body: { message }, fallback: EDIT_ERROR });

export const deleteConversationMessage = (messageId: string, token: string) =>
  callApi('DELETE', [MESSAGES, messageId], { token, fallback: DELETE_ERROR });

export const fetchGroupComments = (groupId: string, token: string, cursor?: HistoryCursor) =>
  callApi<{ readonly comments?: readonly GroupComment[]; readonly has_more?: boolean }>(
    'GET',
    ['/v1/groups', groupId, 'comments'],
    { token, query: historyQuery(cursor), fallback: "Couldn't load this chat. Try again in a moment." },
  );

export const postGroupComment = (groupId: string, body: ChatPostBody, token: string) =>
  callApi<GroupComment>('POST', ['/v1/groups', groupId, 'comments'], { token, body, fallback: SEND_ERROR });

export const toggleCommentReaction = (commentId: string, emoji: string, token: string) =>
  callApi<ReactionChange & { readonly comment_id: string }>('POST', [COMMENTS, commentId, 'reactions'], {
    token,
    body: { emoji },
    fallback: REACTION_ERROR,
  });

export const editGroupComment = (commentId: string, message: string, token: string) =>
  callApi('PATCH', [COMMENTS, commentId], { token, body: { message }, fallback: EDIT_ERROR });

export async function deleteGroupComment(commentId: string, token: string) {
  const options = { token, optionalData: true, fallback: DELETE_ERROR };
  const answer = await callApi<object>('DELETE', [COMMENTS, commentId], options);
  return { ...answer, data: { comment_id: commentId, ...answer.data } };
}

export const discoverUsers = (token: string, query: string, limit = 20) =>
  callApi<{ readonly users?: readonly DiscoveredUser[] }>('GET', '/v1/users/discover', {
    token,
    query: { q: query, limit },
    fallback: "Couldn't search users.",
  });

function historyQuery({ since, before, before_id, limit }: HistoryCursor = {}) {
  return { since, before, before_id, limit: limit || null };
}
