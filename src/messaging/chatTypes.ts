import * as v from 'valibot';

import {
  finiteNumber,
  idOrEmpty,
  idText,
  lenient,
  optionalFlag,
  optionalId,
  optionalNumber,
  optionalText,
  orNull,
  requiredText,
  rowsOf,
  textOrEmpty,
} from '@/core/api/schemas';

/** The longest message, in UTF-16 code units. */
export const MAX_MESSAGE_LENGTH = 1000;
export const MAX_ATTACHMENTS = 10;
export const MAX_GROUP_NAME = 80;

/** `start` is at the "@" and `end` just past the username, in UTF-16 code units of the message. */
export type MentionEntity = v.InferOutput<typeof mentionEntity>;
export const mentionEntity = v.object({
  type: v.literal('mention'),
  user_id: idText,
  username_at_send: v.string(),
  start: finiteNumber,
  end: finiteNumber,
});

export type MessageAttachment = v.InferOutput<typeof messageAttachment>;
export const messageAttachment = v.object({
  kind: v.fallback(v.picklist(['image', 'video', 'audio', 'file']), 'file'),
  url: v.string(),
  name: optionalText,
  mime: optionalText,
  /** In bytes. */
  size: optionalNumber,
  width: optionalNumber,
  height: optionalNumber,
  duration: optionalNumber,
  thumb_url: optionalText,
});

export type MessageModeration = v.InferOutput<typeof messageModeration>;
const messageModeration = v.object({
  /** The row's content is hidden and `label` shows in its place. Malformed, it costs the row, which may be hidden. */
  removed: v.nullish(v.boolean()),
  label: optionalText,
  can_appeal: optionalFlag,
  appeal: lenient(v.picklist(['pending', 'rejected'])),
});

/** How many users reacted with each emoji. */
export type ReactionSummary = v.InferOutput<typeof reactionSummary>;
const reactionSummary = v.record(v.string(), finiteNumber);

/** The fields of a row that a moderator's decision replaces. */
export type RowContent = v.InferOutput<typeof rowContent>;
export const rowContent = v.object({
  /** May be empty when the row has attachments. */
  message: textOrEmpty,
  entities: orNull(rowsOf(mentionEntity)),
  attachments: orNull(rowsOf(messageAttachment)),
  moderation: v.nullish(messageModeration),
});

export const chatRow = v.object({
  ...rowContent.entries,
  /** The local id on an optimistic row. */
  id: idText,
  user_id: idOrEmpty,
  /** Two rows with the same hash are copies of one row. The local id on an optimistic row. */
  unique_hash: requiredText,
  /** On a stored row: the local id under which the sender's app posted it. */
  client_message_id: optionalText,
  client_sent_at: optionalText,
  created: v.string(),
  reply_to_id: optionalId,
  reply_to_snapshot: orNull(v.object({ user_id: optionalId, message_excerpt: optionalText })),
  /** The official name under which a staff member posted. */
  author_label: optionalText,
  /** A post by the service itself; the kind "needs_players" calls players to a game. */
  system_post: lenient(v.object({ kind: v.string(), invite_code: optionalText })),
  reaction_summary: lenient(reactionSummary),
  /** Empty, or the viewer's one emoji. */
  your_reactions: lenient(v.array(v.string())),
  is_edited: optionalFlag,
});

/** One row of a thread, from the service or made by the app while it is being sent. */
export type ChatRow = v.InferOutput<typeof chatRow> & {
  // Only on optimistic rows; no request carries these.
  readonly _local_id?: string;
  readonly _status?: 'sending' | 'failed';
  readonly _send_error?: string;
  /** The service said no, so the row is not sent again until the player asks. */
  readonly _refused?: boolean;
};

/** @public */
export type ConversationMessage = ChatRow & { readonly conversation_id: string };
/** @public */
export type GroupComment = ChatRow & { readonly group_id: string };

export type ChatPostBody = {
  readonly message: string;
  /** The service stores one row for each id, however often it is posted. */
  readonly client_message_id?: string;
  readonly client_sent_at: string;
  readonly reply_to_id?: string | null;
  readonly post_as?: string;
  readonly entities?: readonly MentionEntity[];
  readonly attachments?: readonly MessageAttachment[];
};

export type MessagePreview = v.InferOutput<typeof messagePreview>;
export const messagePreview = v.object({ message: textOrEmpty, created: optionalText });

export type ConversationParticipant = v.InferOutput<typeof conversationParticipant>;
const conversationParticipant = v.object({
  user_id: idText,
  display_name: optionalText,
  username: optionalText,
  avatar: optionalText,
  role: optionalText,
  elite: optionalFlag,
  last_read_message_id: optionalId,
  last_delivered_message_id: optionalId,
});

export type Conversation = v.InferOutput<typeof conversation>;
export const conversation = v.object({
  id: idText,
  type: v.fallback(v.picklist(['direct', 'group']), 'group'),
  name: optionalText,
  participants: orNull(rowsOf(conversationParticipant)),
  /** An "admin" may add and manage members. */
  my_role: optionalText,
  is_default_community: optionalFlag,
  /** "NG", "GH" or "GLOBAL"; absent counts as "GLOBAL". */
  community_scope: optionalText,
  /** Members may read; only staff may post. */
  locked: optionalFlag,
  last_message: orNull(messagePreview),
  last_message_at: optionalText,
  created: optionalText,
  my_unread_count: lenient(finiteNumber),
});

export type DiscoveredUser = v.InferOutput<typeof discoveredUser>;
export const discoveredUser = v.object({
  id: idText,
  display_name: optionalText,
  username: optionalText,
  avatar: optionalText,
});

/** What became of a reaction. The `action` is "removed" when it was taken away. */
export type ReactionChange = v.InferOutput<typeof reactionChange>;
export const reactionChange = v.object({ action: textOrEmpty, reaction_summary: v.nullish(reactionSummary, {}) });
