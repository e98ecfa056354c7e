/*
 * Stores messages and their changes and tells everyone concerned. storeMessage writes the record
 * and updates the room and the lists, and postMessage adds notices on top of it. Reactions and
 * moderation change a stored message and then announce the result. The room hears of every such
 * change through tellThread, while previews and notices pass over members who have blocked the
 * author.
 */
import type { ChatPostBody, ChatRow, MessageModeration } from '../../../src/messaging/chatTypes';
import { pushToPlayer } from '../../core/rooms';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { notify } from '../notifications/notify';
import { tellParticipants } from './conversations';
import type { Message, Thread } from './records';
import { blockedBy } from './standing';
import { conversationOf, memberIds, namedAs, tellThread, WORDS } from './threads';
import { contentView, previewOf, reactionSummary, rowView } from './views';

/**
 * Only code inside the service can set system_post: the route's schema for new messages doesn't
 * list it, so a client's value is dropped.
 */
export type Post = Partial<ChatPostBody> & Pick<ChatRow, 'message' | 'system_post'>;

/** Stores a message and tells the room and every member's list. The caller has checked that the author may write. */
export function storeMessage(service: Service, thread: Thread, author: Player, post: Post): Message {
  const { messages } = service.world.messaging;
  const members = memberIds(service, thread);
  // Ids count upwards in hex at a fixed width, so the 26th ends in 1a and comparing ids as text
  // gives their order, which markUpTo relies on. Times strictly rise within a thread: if the last
  // message is at 1000 and the clock still says 1000, the new one gets 1001.
  const message: Message = {
    id: (messages.size + 1).toString(16).padStart(24, '0'),
    thread,
    authorId: author.user.id,
    createdAt: Math.max(service.clock.now(), (thread.messages.at(-1)?.createdAt ?? 0) + 1),
    clientId: post.client_message_id ?? null,
    clientSentAt: post.client_sent_at ?? null,
    // A reply would otherwise quote a message from a chat that its readers are not in.
    replyToId: thread.messages.find(({ id }) => id === post.reply_to_id)?.id ?? null,
    label: post.post_as ?? null,
    systemPost: post.system_post,
    attachments: post.attachments ?? [],
    reactions: new Map(),
    text: post.message,
    entities: (post.entities ?? []).filter(
      ({ user_id, username_at_send, start, end }) =>
        members.includes(user_id) && post.message.slice(start, end) === `@${username_at_send}`,
    ),
    editedAt: null,
    moderation: null,
    isDeleted: false,
  };
  messages.set(message.id, message);
  thread.messages.push(message);

  // One row goes to the whole room, so it is made for no viewer in particular.
  tellRow(service, message, 'added', rowView(service, message, null));
  if (thread.kind === 'conversation') {
    const preview = { conversation_id: thread.id, sender_user_id: message.authorId, preview: previewOf(message) };
    // The author is in this audience too, so their own list also gets the preview.
    for (const id of audienceOf(service, message))
      pushToPlayer(service, id, 'user:conversation-message-preview', preview);
  }
  return message;
}

/** Stores a message and notifies the other members, except those who have blocked its author. */
export function postMessage(service: Service, thread: Thread, author: Player, post: Post): Message {
  const message = storeMessage(service, thread, author, post);
  // A label stands in for the author's name in the title, and an empty username falls back to 'A
  // player'.
  const { kind, title, ...source } = noticeOf(service, thread, message.label ?? (author.user.username || 'A player'));
  for (const id of audienceOf(service, message)) {
    if (id === message.authorId) continue;
    const isMentioned = message.entities.some(({ user_id }) => user_id === id);
    // A post under a label goes out without the author's picture, in keeping with the title, which
    // doesn't name them either.
    const actor = author.user.avatar && !message.label ? { avatar_url: author.user.avatar } : null;
    notify(service, id, {
      ...source,
      category: 'social',
      kind: isMentioned ? 'mention' : kind,
      title,
      body: previewOf(message).message,
      actor,
    });
  }
  return message;
}

/** The same emoji again takes the reaction away; another replaces it. */
export function toggleReaction(service: Service, message: Message, playerId: string, emoji: string) {
  // The map holds one emoji for each player. Going from a heart to a star overwrites the heart and
  // is reported as 'added'; the summary, made afterwards, shows that the heart is gone.
  const action = message.reactions.get(playerId) === emoji ? 'removed' : 'added';
  if (action === 'removed') message.reactions.delete(playerId);
  else message.reactions.set(playerId, emoji);
  const change = { ...namedAs(message), action, reaction_summary: reactionSummary(message) };
  tellThread(service, message.thread, 'reaction-changed', { ...change, emoji, actor_user_id: playerId });
  return change;
}

/**
 * Null takes the moderation away. The record is set before contentView runs, so the room gets the
 * content as it now stands.
 */
export function moderateMessage(service: Service, message: Message, moderation: MessageModeration | null): void {
  message.moderation = moderation;
  tellChange(service, message, 'moderated', contentView(message));
}

/** Tells the room, and the lists too, whose preview or unread count may have changed. */
export function tellChange(
  service: Service,
  message: Message,
  change: 'edited' | 'deleted' | 'moderated',
  data: object = {},
): void {
  tellRow(service, message, change, { ...namedAs(message), ...data });
  // A tournament group has no conversation, so there the room alone is told.
  const conversation = conversationOf(service, message.thread);
  if (conversation) tellParticipants(service, conversation);
}

function tellRow(service: Service, { thread }: Message, event: string, data: object): void {
  tellThread(service, thread, `${WORDS[thread.kind].row}-${event}`, data);
}

/**
 * Looks one way only: members who have blocked the author are left out, but those whom the author
 * has blocked stay in.
 */
function audienceOf(service: Service, { thread, authorId }: Message): string[] {
  return memberIds(service, thread).filter((id) => !blockedBy(service, id).has(authorId));
}

/**
 * Chooses the notice's title, link and source by the kind of chat. A direct message is titled with
 * the author's name alone. A group without a name reads like "Ada in Group".
 */
function noticeOf(service: Service, thread: Thread, author: string) {
  const conversation = conversationOf(service, thread);
  // Having no conversation marks the thread as a tournament group's, whose id is also the group's
  // own.
  if (!conversation) {
    const title = `${author} in ${service.world.tournaments.groups.get(thread.id)?.offer.name}`;
    const deep_link = `/user/tournaments/group/${thread.id}/chat`;
    return { kind: 'group_message', title, deep_link, source_kind: 'tournament_group', source_id: thread.id } as const;
  }
  const source = {
    deep_link: `/user/messages/${thread.id}`,
    source_kind: 'conversation',
    source_id: thread.id,
  } as const;
  if (conversation.type === 'direct') return { ...source, kind: 'dm_message', title: author };
  return { ...source, kind: 'conversation_group_message', title: `${author} in ${conversation.name || 'Group'}` };
}
