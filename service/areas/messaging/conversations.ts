import { isoTime } from '../../core/clock';
import { newId } from '../../core/ids';
import { isOnline, pushToPlayer, removeFromRoom } from '../../core/rooms';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import type { StoredConversation } from './records';
import { newThread, shownMessages, tellThread } from './threads';
import { conversationView } from './views';

type Terms = Pick<StoredConversation, 'type'> &
  Partial<Pick<StoredConversation, 'name' | 'community'>> & { id?: string };

/** The first player of a group that players make is its admin. */
export function openConversation(service: Service, terms: Terms, playerIds: readonly string[]): StoredConversation {
  const { id = newId(), type, name = '', community = null } = terms;
  const thread = newThread('conversation', id);
  const conversation = { thread, type, name, community, createdAt: service.clock.now(), participants: new Map() };
  service.world.messaging.conversations.set(id, conversation);
  addParticipants(conversation, playerIds);
  if (type === 'group' && !community) keepAnAdmin(conversation);
  tellParticipants(service, conversation);
  return conversation;
}

export function directBetween(service: Service, a: string, b: string): StoredConversation | undefined {
  return [...service.world.messaging.conversations.values()].find(
    ({ type, participants }) => type === 'direct' && participants.has(a) && participants.has(b),
  );
}

/** The player's conversations. Whoever has signed up since the seed joins their country's community here. */
export function conversationsOf(service: Service, { user }: Player): StoredConversation[] {
  const all = [...service.world.messaging.conversations.values()];
  const community = all.find((each) => each.community === (user.country_code === 'GH' ? 'GH' : 'NG'));
  if (community) addParticipants(community, [user.id]);
  return all.filter(({ participants }) => participants.has(user.id));
}

/** What was written before a player joined does not count as unread. */
export function addParticipants({ thread, participants }: StoredConversation, playerIds: readonly string[]): void {
  const last = thread.messages.at(-1);
  const read = last ? { messageId: last.id, at: last.createdAt } : null;
  for (const id of playerIds)
    if (!participants.has(id)) participants.set(id, { role: 'member', read, delivered: read });
}

export function removeParticipant(service: Service, conversation: StoredConversation, playerId: string): void {
  const { id } = conversation.thread;
  conversation.participants.delete(playerId);
  keepAnAdmin(conversation);
  removeFromRoom(service, 'conversation', id, playerId);
  pushToPlayer(service, playerId, 'user:conversation-updated', { kind: 'left', conversation_id: id });
}

/** Sends each participant the record as they see it. */
export function tellParticipants(service: Service, conversation: StoredConversation): void {
  if (!service.world.live) return;
  for (const playerId of conversation.participants.keys()) {
    // A record lists every member, so one for each of them would take the service minutes in a large community.
    if (!isOnline(service, playerId)) continue;
    pushToPlayer(service, playerId, 'user:conversation-updated', {
      kind: 'updated',
      conversation_id: conversation.thread.id,
      conversation: conversationView(service, conversation, playerId),
    });
  }
}

/** Moves a player's read or delivered mark forward, to the newest message unless one is named. */
export function markUpTo(
  service: Service,
  conversation: StoredConversation,
  playerId: string,
  mark: 'read' | 'delivered',
  messageId?: string,
): void {
  const { thread, participants } = conversation;
  const participant = participants.get(playerId);
  const message = shownMessages(thread).findLast(({ id }) => !messageId || id <= messageId);
  if (!participant || !message || message.id <= (participant[mark]?.messageId ?? '')) return;
  const at = service.clock.now();
  participant[mark] = { messageId: message.id, at };
  tellThread(service, thread, mark, {
    user_id: playerId,
    [`last_${mark}_at`]: isoTime(at),
    [`last_${mark}_message_id`]: message.id,
  });
}

/** A group without an admin is handed to its longest-standing member. */
function keepAnAdmin({ participants }: StoredConversation): void {
  const all = [...participants.values()];
  if (all[0] && all.every(({ role }) => role !== 'admin')) all[0].role = 'admin';
}
