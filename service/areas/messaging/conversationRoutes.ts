/*
 * Serves the calls with which a signed-in player lists, opens, marks, manages and leaves
 * conversations, and finds people to talk to. Each call on a single conversation first passes
 * through asMember or asAdmin, which refuse outsiders before anything changes. The changes
 * themselves are made by the functions in conversations, and after a change of members the routes
 * call tellParticipants, so that open apps get the new record.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import * as v from 'valibot';

import { type DiscoveredUser, MAX_GROUP_NAME } from '../../../src/messaging/chatTypes';
import { playerById } from '../../core/players';
import { bodyOf, paramOf, queryOf, textOrEmpty } from '../../http/input';
import { pageOf } from '../../http/paging';
import { Refusal } from '../../http/refusal';
import { signedIn } from '../../http/sessions';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import {
  addParticipants,
  conversationsOf,
  directBetween,
  markUpTo,
  openConversation,
  removeParticipant,
  tellParticipants,
} from './conversations';
import type { StoredConversation } from './records';
import { blockedBy, checkNotBlocked, labelsOf } from './standing';
import { conversationView, personView } from './views';

const ONE = '/v1/conversations/:id';

const playerIds = v.array(v.string());
/**
 * The name is trimmed before its length is checked, so spaces around it don't count towards the
 * limit.
 */
const newConversation = v.object({
  type: v.picklist(['direct', 'group']),
  participant_user_ids: playerIds,
  name: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(MAX_GROUP_NAME))),
});
const memberAction = v.object({ action: v.picklist(['promote', 'demote', 'remove']) });
const upTo = v.object({ up_to_message_id: v.optional(v.string()) });

/** Conversations, their members and their read marks. */
export function conversationRoutes(api: FastifyInstance, service: Service): void {
  // The view is made for one viewer, so the player passed in must be the one who is asking.
  const answer = (conversation: StoredConversation, { user }: Player) => ({
    conversation: conversationView(service, conversation, user.id),
  });

  api.get('/v1/conversations', async (request) => {
    const player = signedIn(service, request);
    return { conversations: conversationsOf(service, player).map((each) => answer(each, player).conversation) };
  });

  api.get('/v1/conversations/post-as', async (request) => ({ labels: labelsOf(signedIn(service, request)) }));

  api.post('/v1/conversations', async (request) => {
    const player = signedIn(service, request);
    const { type, participant_user_ids, name } = bodyOf(request, newConversation);
    const others = invitees(service, player, participant_user_ids);
    // The caller and repeated ids are already gone from others, so naming oneself or the same
    // friend twice doesn't trip this.
    if (type === 'direct' && others.length > 1) throw new Refusal(422, 'A direct chat is for two players.');
    // Two players share one direct chat: asking again returns the existing one, with its messages,
    // instead of opening a second.
    const existing = type === 'direct' ? directBetween(service, player.user.id, others[0] ?? '') : undefined;
    return answer(existing ?? openConversation(service, { type, name }, [player.user.id, ...others]), player);
  });

  api.get(ONE, async (request) => answer(...asMember(service, request)));

  // The mark is both the last part of the path and the name of the participant's field, so one
  // handler serves the two. Without a message id it goes up to the newest message.
  for (const mark of ['read', 'delivered'] as const) {
    api.post(`${ONE}/${mark}`, async (request) => {
      const [conversation, player] = asMember(service, request);
      markUpTo(service, conversation, player.user.id, mark, bodyOf(request, upTo).up_to_message_id);
      return {};
    });
  }

  api.post(`${ONE}/members`, async (request) => {
    const [conversation, player] = asAdmin(service, request);
    addParticipants(
      conversation,
      invitees(service, player, bodyOf(request, v.object({ user_ids: playerIds })).user_ids),
    );
    // Runs after the newcomers are added, so they get the record too. Players who were already
    // members keep their role and marks.
    tellParticipants(service, conversation);
    return answer(conversation, player);
  });

  api.delete(`${ONE}/members/:userId`, async (request) => {
    const [conversation, player] = asAdmin(service, request);
    const { action } = bodyOf(request, memberAction);
    const userId = paramOf(request, 'userId');
    const member = conversation.participants.get(userId);
    if (!member) throw new Refusal(404, 'This player is not in the group.');
    // Since admins can't remove or demote themselves here, the one who acts remains an admin, and
    // the group can't lose its last one through this call.
    if (userId === player.user.id) throw new Refusal(422, 'Another admin must do this for you.');
    // The removed player is told by removeParticipant itself, because tellParticipants reaches
    // only those who are still members.
    if (action === 'remove') removeParticipant(service, conversation, userId);
    else member.role = action === 'promote' ? 'admin' : 'member';
    tellParticipants(service, conversation);
    return answer(conversation, player);
  });

  api.post(`${ONE}/leave`, async (request) => {
    const [conversation, player] = asMember(service, request);
    // Leaving a community wouldn't last anyway: conversationsOf adds players to their country's
    // community again whenever it runs.
    if (conversation.type === 'direct' || conversation.community) throw new Refusal(422, "You can't leave this chat.");
    removeParticipant(service, conversation, player.user.id);
    tellParticipants(service, conversation);
    return {};
  });

  api.get('/v1/users/discover', async (request): Promise<{ users: DiscoveredUser[] }> => {
    const me = signedIn(service, request).user.id;
    const wanted = queryOf(request, v.object({ q: textOrEmpty }))
      .q.toLowerCase()
      .replace(/^@/, '');
    // A block in either direction hides the two from each other. The line break between name and
    // username stops a match from running across both: "Jo An" and "nadia" don't match "ann". An
    // empty query matches everyone.
    const found = [...service.world.players.values()]
      .map(personView)
      .filter(({ id }) => id !== me && !blockedBy(service, me).has(id) && !blockedBy(service, id).has(me))
      .filter(({ display_name, username }) => `${display_name}\n${username}`.toLowerCase().includes(wanted));
    return { users: pageOf(request, found, 20) };
  });
}

/**
 * Searching the player's own conversations gives the same 404 for a chat that doesn't exist and
 * for one they aren't in. The pair is in the order that answer takes its arguments.
 */
function asMember(service: Service, request: FastifyRequest): [StoredConversation, Player] {
  const player = signedIn(service, request);
  const conversation = conversationsOf(service, player).find(({ thread }) => thread.id === paramOf(request, 'id'));
  if (!conversation) throw new Refusal(404, 'This chat was not found.');
  return [conversation, player];
}

/**
 * Outsiders get the 404 of asMember first, so only members ever see the 403.
 */
function asAdmin(service: Service, request: FastifyRequest): [StoredConversation, Player] {
  const [conversation, player] = asMember(service, request);
  if (conversation.participants.get(player.user.id)?.role !== 'admin')
    throw new Refusal(403, 'Only an admin can do this.');
  return [conversation, player];
}

/** The other players, each once. Nobody can be pulled into a chat by a player whom they have blocked. */
function invitees(service: Service, player: Player, ids: readonly string[]): string[] {
  const others = [...new Set(ids)].filter((id) => playerById(service, id) !== player);
  if (others.length === 0) throw new Refusal(422, 'Pick at least one person.');
  // Comes before anyone is added or a conversation is opened, so a refusal leaves nothing half
  // done.
  checkNotBlocked(service, player, others);
  return others;
}
