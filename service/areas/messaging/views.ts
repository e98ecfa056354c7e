/*
 * Turns stored messages, conversations and players into the shapes that the app receives.
 * `contentView` and `previewOf` both check for a moderator's removal first, and the larger views
 * build on them, so removed text gets into neither a row, a quote nor a chat's last message. Apart
 * from the set that `blockedBy` may create, the views only read the records.
 */
import type {
  ChatRow,
  Conversation,
  DiscoveredUser,
  MessagePreview,
  ReactionSummary,
  RowContent,
} from '../../../src/messaging/chatTypes';
import { isoTime } from '../../core/clock';
import { playerById } from '../../core/players';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import type { Message, StoredConversation } from './records';
import { blockedBy } from './standing';
import { shownMessages } from './threads';

const EXCERPT_LENGTH = 140;
const FILE_PREVIEWS = { image: '📷 Photo', video: '🎬 Video', audio: '🎵 Audio', file: '📎 File' } as const;

/** `origin` completes the addresses of the seed's pictures, which lie on the content host. */
export function rowView(service: Service, message: Message, viewerId: string | null, origin = ''): ChatRow {
  const { id, thread, reactions } = message;
  // Looked up each time the row is shown, so the quote follows the original: an edit changes it,
  // and a deletion or removal turns it into null.
  const original = service.world.messaging.messages.get(message.replyToId ?? '');
  // With no viewer the row names no reaction as the reader's own, while the summary still counts
  // them all.
  const own = viewerId && reactions.get(viewerId);
  return {
    ...contentView(message, origin),
    [`${thread.kind}_id`]: thread.id,
    id,
    unique_hash: id,
    user_id: message.authorId,
    client_message_id: message.clientId,
    client_sent_at: message.clientSentAt,
    created: isoTime(message.createdAt),
    reply_to_id: message.replyToId,
    reply_to_snapshot:
      original && !original.isDeleted && !original.moderation?.removed
        ? { user_id: original.authorId, message_excerpt: previewOf(original).message.slice(0, EXCERPT_LENGTH) }
        : null,
    author_label: message.label,
    system_post: message.systemPost,
    reaction_summary: reactionSummary(message),
    your_reactions: own ? [own] : [],
    is_edited: message.editedAt !== null,
  };
}

/** What a moderator removed never leaves the service. */
export function contentView({ text, entities, attachments, moderation }: Message, origin = ''): RowContent {
  if (moderation?.removed) return { message: '', entities: null, attachments: null, moderation };
  // Only addresses that begin with a slash get the origin. They are changed in a copy, so the
  // stored attachment keeps its short form.
  const files = attachments.map((file) => (file.url.startsWith('/') ? { ...file, url: origin + file.url } : file));
  return { message: text, entities: [...entities], attachments: files, moderation };
}

export function reactionSummary({ reactions }: Message): ReactionSummary {
  const counts = new Map<string, number>();
  // Each player has one emoji, so the counts add up to the number of players who reacted: 🔥, 👍 and
  // 🔥 give two 🔥 and one 👍.
  for (const emoji of reactions.values()) counts.set(emoji, (counts.get(emoji) ?? 0) + 1);
  return Object.fromEntries(counts);
}

export function previewOf({ text, attachments, moderation, createdAt }: Message): MessagePreview {
  // Text goes before files, and the first file stands for the rest: two pictures without text read
  // '📷 Photo'.
  const message = moderation?.removed ? 'Message removed' : text || FILE_PREVIEWS[attachments[0]?.kind ?? 'file'];
  return { message, created: isoTime(createdAt) };
}

export function conversationView(service: Service, stored: StoredConversation, viewerId: string): Conversation {
  const { thread, participants, community } = stored;
  const blocked = blockedBy(service, viewerId);
  // In a group chat, messages from players whom the viewer has blocked count neither as the last
  // message nor as unread. A direct chat keeps them.
  const messages = shownMessages(thread).filter(({ authorId }) => stored.type === 'direct' || !blocked.has(authorId));
  const last = messages.at(-1);
  // The viewer's read mark sets the unread count, which takes others' messages with a greater id,
  // compared as text. With the mark at the first of four messages and one of the later three their
  // own, two are unread.
  const me = participants.get(viewerId);
  return {
    id: thread.id,
    type: stored.type,
    name: stored.name,
    participants: [...participants].map(([playerId, { role, read, delivered }]) => {
      const player = playerById(service, playerId);
      // The id is taken out of the person because a participant carries it as `user_id`.
      const { id, ...person } = personView(player);
      return {
        ...person,
        user_id: id,
        role,
        elite: player.isElite,
        last_read_message_id: read?.messageId,
        last_delivered_message_id: delivered?.messageId,
      };
    }),
    my_role: me?.role,
    is_default_community: community !== null,
    community_scope: community,
    locked: thread.isLocked,
    last_message: last && previewOf(last),
    last_message_at: last && isoTime(last.createdAt),
    created: isoTime(stored.createdAt),
    my_unread_count: messages.filter(({ id, authorId }) => authorId !== viewerId && id > (me?.read?.messageId ?? ''))
      .length,
  };
}

export function personView({ user }: Player): DiscoveredUser {
  // A player with neither name is shown by username, since the trimmed text is then empty.
  const display_name = `${user.first_name} ${user.last_name}`.trim() || user.username;
  return { id: user.id, display_name, username: user.username, avatar: user.avatar };
}
