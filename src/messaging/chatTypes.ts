/** One row of a thread, from the service or made by the app while it is being sent. */
export type ChatRow = {
  /** The local id on an optimistic row. */
  readonly id: string;
  readonly user_id: string;
  /** May be empty when the row has attachments. */
  readonly message: string;
  /** Two rows with the same hash are copies of one row. The local id on an optimistic row. */
  readonly unique_hash: string;
  /** On a stored row: the local id under which the sender's app posted it. */
  readonly client_message_id?: string | null;
  readonly client_sent_at?: string | null;
  readonly created: string;
  readonly reply_to_id?: string | null;
  readonly reply_to_snapshot?: { readonly user_id: string; readonly message_excerpt: string } | null;
  /** The official name under which a staff member posted. */
  readonly author_label?: string | null;
  /** A post by the service itself; the kind "needs_players" calls players to a game. */
  readonly system_post?: { readonly kind: string; readonly invite_code?: string };
  readonly entities?: readonly MentionEntity[] | null;
  readonly attachments?: readonly MessageAttachment[] | null;
  readonly reaction_summary?: ReactionSummary;
  /** Empty, or the viewer's one emoji. */
  readonly your_reactions?: readonly string[];
  readonly is_edited?: boolean;
  readonly edited_at?: string | null;
  readonly moderation?: MessageModeration | null;

  // Only on optimistic rows; no request carries these.
  readonly _local_id?: string;
  readonly _status?: 'sending' | 'failed';
  readonly _send_error?: string;
  readonly _retry_text?: string;
  readonly _retry_entities?: readonly MentionEntity[];
  readonly _retry_reply_to_id?: string | null;
  readonly _retry_post_as?: string | null;
};

export type ConversationMessage = ChatRow & { readonly conversation_id: string };
export type GroupComment = ChatRow & { readonly group_id: string };

/** How many users reacted with each emoji. */
export type ReactionSummary = Readonly<Record<string, number>>;

/** `start` is at the "@" and `end` just past the username, in UTF-16 code units of the message. */
export type MentionEntity = {
  readonly type: 'mention';
  readonly user_id: string;
  readonly username_at_send: string;
  readonly start: number;
  readonly end: number;
};

export type MessageAttachment = {
  readonly kind: 'image' | 'video' | 'audio' | 'file';
  readonly url: string;
  readonly name: string | null;
  readonly mime: string;
  /** In bytes. */
  readonly size: number | null;
  readonly width: number | null;
  readonly height: number | null;
  readonly duration: number | null;
  readonly thumb_url: string | null;
};

export type MessageModeration = {
  /** The row's content is hidden and `label` shows in its place. */
  readonly removed: boolean;
  readonly label: string;
  readonly can_appeal: boolean;
  readonly appeal?: 'pending' | 'rejected';
};

export type ChatPostBody = {
  readonly message: string;
  /** Absent on forwards and invite posts, which have no optimistic row. */
  readonly client_message_id?: string;
  readonly client_sent_at: string;
  readonly reply_to_id?: string | null;
  readonly post_as?: string;
  readonly entities?: readonly MentionEntity[];
  readonly attachments?: readonly MessageAttachment[];
};

export type Conversation = {
  readonly id: string;
  readonly type: 'direct' | 'group';
  readonly name?: string;
  readonly participants?: readonly ConversationParticipant[];
  readonly participant_ids?: readonly string[];
  /** An "admin" may add and manage members. */
  readonly my_role?: string;
  readonly is_default_community?: boolean;
  /** Absent counts as "GLOBAL". */
  readonly community_scope?: 'NG' | 'GH' | 'GLOBAL';
  /** Members may read; only staff may post. */
  readonly locked?: boolean;
  readonly last_message?: MessagePreview | null;
  readonly last_message_at?: string | null;
  readonly created?: string;
  readonly my_unread_count?: number;
};

export type ConversationParticipant = {
  readonly user_id: string;
  readonly display_name?: string;
  readonly username?: string;
  readonly avatar?: string;
  readonly role?: string;
  readonly elite?: boolean;
  readonly last_read_at?: string | null;
  readonly last_read_message_id?: string | null;
  readonly last_delivered_at?: string | null;
  readonly last_delivered_message_id?: string | null;
  readonly unread_count?: number;
};

export type MessagePreview = { readonly message: string; readonly created: string };

export type DiscoveredUser = {
  readonly id: string;
  readonly display_name?: string;
  readonly username?: string;
  readonly avatar?: string;
};
