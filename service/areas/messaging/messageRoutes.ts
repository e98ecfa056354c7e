/*
 * Serves reading, posting, reacting, editing and deleting for both kinds of thread, with WORDS
 * supplying the path and field names of each. A call finds its thread or message on behalf of the
 * signed-in player, then checks the right to write where that matters, and only then changes the
 * record. New posts and reactions are handed to the functions in messages; edits and deletions are
 * made here and announced through tellChange.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import {
  type ChatRow,
  MAX_ATTACHMENTS,
  MAX_MESSAGE_LENGTH,
  mentionEntity,
  messageAttachment,
  type ReactionChange,
} from '../../../src/messaging/chatTypes';
import { isoTime } from '../../core/clock';
import { bodyOf, filledText, paramOf, queryOf } from '../../http/input';
import { originOf } from '../../http/origin';
import { fieldRefusal, Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Service } from '../../service';
import { postMessage, tellChange, toggleReaction } from './messages';
import type { Thread } from './records';
import { answerSoon } from './rivalChat';
import { checkMayWrite, labelsOf } from './standing';
import { messageFor, shownMessages, threadFor, WORDS } from './threads';
import { rowView } from './views';

const PAGE_SIZE = 30;

const text = v.pipe(v.string(), v.maxLength(MAX_MESSAGE_LENGTH, 'This message is too long.'));
const webFile = v.object({ ...messageAttachment.entries, url: v.pipe(v.string(), v.regex(/^https?:\/\//i)) });
const newMessage = v.object({
  message: text,
  client_message_id: v.optional(filledText),
  client_sent_at: v.optional(v.string()),
  reply_to_id: v.nullish(v.string()),
  post_as: v.optional(filledText),
  entities: v.optional(v.array(mentionEntity)),
  attachments: v.optional(v.pipe(v.array(webFile), v.maxLength(MAX_ATTACHMENTS))),
});
/**
 * Date.parse gives NaN for text it can't read, and finite turns that into a refusal. The time
 * 1970-01-01T00:00:01Z becomes 1000. One that is left out stays undefined.
 */
const time = v.optional(v.pipe(v.string(), v.transform(Date.parse), v.finite()));
const cursor = v.object({ since: time, before: time });
/**
 * The length counts UTF-16 units, not visible signs, and a single joined emoji can take up many of
 * them.
 */
const reaction = v.object({ emoji: v.pipe(filledText, v.maxLength(32)) });

/** The messages of conversations and the comments of tournament groups: the same calls under two sets of names. */
export function messageRoutes(api: FastifyInstance, service: Service): void {
  for (const kind of ['conversation', 'group'] as const) {
    threadRoutes(api, service, kind);
    rowRoutes(api, service, kind);
  }
}

function threadRoutes(api: FastifyInstance, service: Service, kind: Thread['kind']): void {
  const { threads, list } = WORDS[kind];

  api.get(`${threads}/:id/${list}`, async (request) => {
    const { id } = signedIn(service, request).user;
    const { since = -Infinity, before = Infinity } = queryOf(request, cursor);
    const thread = threadFor(service, id, kind, paramOf(request, 'id'));
    // Both bounds are exclusive. Times within a thread strictly rise, so paging by time neither
    // skips nor repeats a message. Of 45 messages the newest 30 are served with has_more true;
    // asking for those before the 16th gives the other 15 with has_more false.
    const wanted = shownMessages(thread).filter(({ createdAt }) => createdAt > since && createdAt < before);
    const page = wanted.slice(-PAGE_SIZE).map((message) => rowView(service, message, id, originOf(request)));
    return { [list]: page, has_more: wanted.length > PAGE_SIZE };
  });

  api.post(`${threads}/:id/${list}`, async (request): Promise<ChatRow> => {
    const player = signedIn(service, request);
    const { id } = player.user;
    const thread = threadFor(service, id, kind, paramOf(request, 'id'));
    const post = bodyOf(request, newMessage);
    // Before every other check: a repeat learns that its message was stored, also after a mute or a lock.
    const first = thread.messages.find(
      ({ authorId, clientId }) => authorId === id && clientId === post.client_message_id,
    );
    // A post without a client_message_id can't match an earlier one, since that is stored as null
    // but is undefined here. The repeat of a deleted message is refused rather than stored anew.
    if (first?.isDeleted) throw new Refusal(410, 'This message was deleted.');
    if (first) return rowView(service, first, id);

    checkMayWrite(service, player, thread);
    // Attachments may go without words, but blank text alone is refused.
    if (!post.message.trim() && !post.attachments?.length) throw fieldRefusal('message', 'Write something first.');
    if (post.post_as && !labelsOf(player).includes(post.post_as))
      throw new Refusal(403, "You can't post under this name.");
    const message = postMessage(service, thread, player, post);
    // Called from this route and not from postMessage, so messages posted from the control desk
    // don't pass through it.
    answerSoon(service, message);
    return rowView(service, message, id);
  });
}

function rowRoutes(api: FastifyInstance, service: Service, kind: Thread['kind']): void {
  const path = `${WORDS[kind].rows}/:id`;

  // Finds the message as the signed-in player, and refuses another author's message when the call
  // is for the owner alone.
  function named(request: FastifyRequest, { mustBeOwn }: { mustBeOwn: boolean }) {
    const player = signedIn(service, request);
    const message = messageFor(service, player.user.id, kind, paramOf(request, 'id'));
    if (mustBeOwn && message.authorId !== player.user.id) throw new Refusal(403, 'This is not your message.');
    return { player, message };
  }

  api.post(`${path}/reactions`, async (request): Promise<ReactionChange> => {
    const { player, message } = named(request, { mustBeOwn: false });
    // A reaction needs the same right to write in the thread as a message does.
    checkMayWrite(service, player, message.thread);
    return toggleReaction(service, message, player.user.id, bodyOf(request, reaction).emoji);
  });

  api.patch(path, async (request) => {
    const { player, message } = named(request, { mustBeOwn: true });
    checkMayWrite(service, player, message.thread);
    if (message.moderation?.removed) throw new Refusal(409, "A removed message can't be edited.");
    // An edit must leave some text, even when the message has attachments.
    message.text = bodyOf(request, v.object({ message: v.pipe(text, filledText) })).message;
    // Mentions point at places in the old text by start and end, so they would mark the wrong
    // words in the new one.
    message.entities = [];
    message.editedAt = service.clock.now();
    tellChange(service, message, 'edited', { message: message.text, edited_at: isoTime(message.editedAt) });
    return {};
  });

  api.delete(path, async (request) => {
    // There is no checkMayWrite here, so authors can take back their words also when they may no
    // longer write.
    const { message } = named(request, { mustBeOwn: true });
    // The record stays in the map. New ids are counted from the map's size, so taking one out
    // would give a later message an id already in use.
    message.isDeleted = true;
    tellChange(service, message, 'deleted');
    return {};
  });
}
