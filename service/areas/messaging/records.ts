import type { ChatRow, MentionEntity, MessageAttachment, MessageModeration } from '../../../src/messaging/chatTypes';
import type { ReportRequest } from '../../../src/messaging/safety/chatSafetyTypes';

export type Message = {
  /** Later messages have greater ids of the same length: the app compares them as text. */
  readonly id: string;
  readonly thread: Thread;
  readonly authorId: string;
  /** Grows strictly within a thread, so a time alone is a place in it. */
  readonly createdAt: number;
  readonly clientId: string | null;
  readonly clientSentAt: string | null;
  readonly replyToId: string | null;
  readonly label: string | null;
  readonly systemPost: ChatRow['system_post'];
  readonly attachments: readonly MessageAttachment[];
  /** Each player's one emoji. */
  readonly reactions: Map<string, string>;
  text: string;
  entities: readonly MentionEntity[];
  editedAt: number | null;
  moderation: MessageModeration | null;
  /** A deleted message is kept, so that a late repeat of its post can't bring it back. */
  isDeleted: boolean;
};

/** The messages of a conversation or of a tournament group, whose id it shares. */
export type Thread = {
  readonly kind: 'conversation' | 'group';
  readonly id: string;
  /** Oldest first. */
  readonly messages: Message[];
  isLocked: boolean;
};

type Mark = { readonly messageId: string; readonly at: number };

type Participant = { role: 'admin' | 'member'; read: Mark | null; delivered: Mark | null };

export type StoredConversation = {
  readonly thread: Thread;
  readonly type: 'direct' | 'group';
  readonly name: string;
  /** The country whose players all belong to it; null for a conversation that players made. */
  readonly community: 'NG' | 'GH' | null;
  readonly createdAt: number;
  /** By player id, in the order of joining. */
  readonly participants: Map<string, Participant>;
};

/** What this area keeps, as `service.world.messaging`. */
export type MessagingRecords = {
  readonly conversations: Map<string, StoredConversation>;
  /** By group id. */
  readonly groupThreads: Map<string, Thread>;
  /** The messages of all threads, by message id. */
  readonly messages: Map<string, Message>;
  /** By player id, the players whom they have blocked. */
  readonly blocks: Map<string, Set<string>>;
  /** By player id, when their mute ends. */
  readonly mutes: Map<string, number>;
  readonly reports: (ReportRequest & { readonly reporterId: string })[];
  /** Whether a rival who is written to answers. */
  rivalsAnswer: boolean;
};

export const newMessagingRecords = (): MessagingRecords => ({
  conversations: new Map(),
  groupThreads: new Map(),
  messages: new Map(),
  blocks: new Map(),
  mutes: new Map(),
  reports: [],
  rivalsAnswer: true,
});
