/*
 * Finds threads and messages on behalf of a player and sends events to those in a thread's room.
 * Conversations and tournament groups keep their members in different places; `memberIds` hides
 * that, and the access checks rest on it. Routes go through `threadFor` and `messageFor`, which
 * either return something the player may see or throw a 404.
 */
import { pushToRoom } from '../../core/rooms';
import { Refusal } from '../../http/refusal';
import type { Service } from '../../service';
import type { Message, StoredConversation, Thread } from './records';

/** The two kinds of thread behave alike and differ in what the API calls things. */
export const WORDS = {
  conversation: {
    threads: '/v1/conversations',
    rows: '/v1/conversation-messages',
    list: 'messages',
    row: 'message',
  },
  group: { threads: '/v1/groups', rows: '/v1/comments', list: 'comments', row: 'comment' },
} as const;

/** Every conversation and every tournament group has a thread. */
export function findThread(service: Service, kind: Thread['kind'], id: string): Thread | undefined {
  const { conversations, groupThreads } = service.world.messaging;
  if (kind === 'conversation') return conversations.get(id)?.thread;
  // A group's thread is made when it is first asked for. The check against the tournaments comes
  // first, so an unknown id leaves no empty thread behind.
  if (service.world.tournaments.groups.has(id) && !groupThreads.has(id)) groupThreads.set(id, newThread(kind, id));
  return groupThreads.get(id);
}

export function newThread(kind: Thread['kind'], id: string): Thread {
  return { kind, id, messages: [], isLocked: false };
}

/**
 * Undefined for a group's thread, which callers use to tell the two kinds apart.
 */
export function conversationOf(service: Service, { kind, id }: Thread): StoredConversation | undefined {
  return kind === 'conversation' ? service.world.messaging.conversations.get(id) : undefined;
}

/**
 * Read afresh on each call, so joining or leaving takes effect with the next check. A thread whose
 * group is unknown has no members.
 */
export function memberIds(service: Service, thread: Thread): string[] {
  const conversation = conversationOf(service, thread);
  if (conversation) return [...conversation.participants.keys()];
  return service.world.tournaments.groups.get(thread.id)?.members.map(({ playerId }) => playerId) ?? [];
}

/** An outsider gets the same answer as for a thread that does not exist. */
export function threadFor(service: Service, playerId: string, kind: Thread['kind'], id: string): Thread {
  const thread = findThread(service, kind, id);
  if (!thread || !memberIds(service, thread).includes(playerId)) throw new Refusal(404, 'This chat was not found.');
  return thread;
}

export function messageFor(service: Service, playerId: string, kind: Thread['kind'], id: string): Message {
  const message = service.world.messaging.messages.get(id);
  // A missing message fails the first comparison, as undefined is no kind. One that a moderator
  // removed is still found, or its author could not appeal.
  if (message?.thread.kind !== kind || message.isDeleted || !memberIds(service, message.thread).includes(playerId)) {
    throw new Refusal(404, 'This message was not found.');
  }
  return message;
}

/**
 * Leaves out deleted messages only. Those that a moderator removed keep their place, and the views
 * empty them.
 */
export function shownMessages(thread: Thread): Message[] {
  return thread.messages.filter(({ isDeleted }) => !isDeleted);
}

/**
 * The kind names the room, the event and the id field: 'typing' in a conversation goes out as
 * `conversation:typing` with a `conversation_id`.
 */
export function tellThread(service: Service, { kind, id }: Thread, event: string, data: object = {}): void {
  pushToRoom(service, kind, id, `${kind}:${event}`, { [`${kind}_id`]: id, ...data });
}

/** The field by which an answer or an event names a message. */
export function namedAs({ thread, id }: Message): Record<string, string> {
  return { [`${WORDS[thread.kind].row}_id`]: id };
}
