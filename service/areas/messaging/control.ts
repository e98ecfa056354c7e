/*
 * Registers the calls by which a desk or a test hand acts on chats without signing in as a player.
 * Posting, reading and moderating go through the same functions as the players' own calls, so
 * rooms and lists are told in the same way. Locks, mutes, staff marks and the rivals' switch are
 * written straight into the shared records.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { MINUTE_MS } from '../../../src/core/time/durations';
import { namedPlayer } from '../../core/players';
import { bodyOf, paramOf } from '../../http/input';
import { Refusal } from '../../http/refusal';
import type { Service } from '../../service';
import { markUpTo } from './conversations';
import { moderateMessage, postMessage } from './messages';
import type { Thread } from './records';
import { conversationOf, findThread, shownMessages, tellThread } from './threads';
import { rowView } from './views';

const REMOVED = { removed: true, label: 'Removed by a moderator' } as const;
/**
 * Each decision is the whole moderation record that the message gets, not a change to the old one.
 * Restore is null because a message without a record counts as not moderated.
 */
const DECISIONS = {
  remove: { ...REMOVED, can_appeal: true },
  reject_appeal: { ...REMOVED, can_appeal: false, appeal: 'rejected' },
  restore: null,
} as const;

const posts = v.object({ email: v.string(), messages: v.array(v.string()) });
const decision = v.object({ decision: v.optional(v.picklist(['remove', 'reject_appeal', 'restore']), 'remove') });
const mute = v.object({ email: v.string(), minutes: v.optional(v.number(), 60) });
const DONE = { done: true };

/** The moderators' desk, and other players' hands. A chat's id is that of its conversation or tournament group. */
export function messagingControl(control: FastifyInstance, service: Service): void {
  control.get('/chats/:id/messages', async (request) =>
    shownMessages(threadIn(service, request)).map((message) => rowView(service, message, null)),
  );

  control.post('/chats/:id/messages', async (request) => {
    const { email, messages } = bodyOf(request, posts);
    // Posts in the order given, each message with its own notices. checkMayWrite isn't called on
    // this path, so a lock or a mute doesn't stop these posts.
    for (const message of messages)
      postMessage(service, threadIn(service, request), namedPlayer(service, email), { message });
    return DONE;
  });

  /** Every member reads the newest message. */
  control.post('/chats/:id/read', async (request) => {
    const conversation = conversationOf(service, threadIn(service, request));
    // A Map's forEach passes the value first and the key second, so id is the player's. A
    // tournament group has no conversation, and the call then does nothing.
    conversation?.participants.forEach((_member, id) => markUpTo(service, conversation, id, 'read'));
    return DONE;
  });

  control.post('/chats/:id/lock', async (request) => {
    const thread = threadIn(service, request);
    // Leaving locked out of the body locks the chat; unlocking takes an explicit false.
    thread.isLocked = bodyOf(request, v.object({ locked: v.optional(v.boolean(), true) })).locked;
    tellThread(service, thread, thread.kind === 'group' ? 'chat-locked' : 'locked');
    return DONE;
  });

  control.post('/chat-messages/:id/moderate', async (request) => {
    const message = service.world.messaging.messages.get(paramOf(request, 'id'));
    if (!message) throw new Refusal(404, 'There is no such message.');
    moderateMessage(service, message, DECISIONS[bodyOf(request, decision).decision]);
    return DONE;
  });

  /** Zero minutes end a mute. */
  control.post('/chat-mutes', async (request) => {
    const { email, minutes } = bodyOf(request, mute);
    // The map holds the moment when the mute ends, and a new mute replaces the old one. With 60
    // minutes that is the present time plus 3,600,000 ms.
    service.world.messaging.mutes.set(namedPlayer(service, email).user.id, service.clock.now() + minutes * MINUTE_MS);
    return DONE;
  });

  /** Puts a player on the staff, who may post under an official name and in a locked chat. */
  control.post('/chat-staff', async (request) => {
    namedPlayer(service, bodyOf(request, v.object({ email: v.string() })).email).user.is_staff = 'Yes';
    return DONE;
  });

  control.get('/chat-reports', async () => service.world.messaging.reports);

  control.post('/chat-rivals', async (request) => {
    service.world.messaging.rivalsAnswer = bodyOf(request, v.object({ answering: v.boolean() })).answering;
    return DONE;
  });
}

function threadIn(service: Service, request: FastifyRequest): Thread {
  const id = paramOf(request, 'id');
  // Both kinds share one path, so the id is tried as a conversation first and as a group second.
  const thread = findThread(service, 'conversation', id) ?? findThread(service, 'group', id);
  if (!thread) throw new Refusal(404, 'There is no such chat.');
  return thread;
}
