/*
 * Gathers the messaging routes, desk calls, room, listeners and seed into the one record that the
 * service takes for an area.
 */
import type { Room } from '../../core/rooms';
import type { Area } from '../../service';
import { messagingControl } from './control';
import { conversationRoutes } from './conversationRoutes';
import { messageRoutes } from './messageRoutes';
import { rivalChatListeners } from './rivalChat';
import { safetyRoutes } from './safety';
import { seedMessaging } from './seed';

const conversationRoom: Room = {
  kind: 'conversation',
  idField: 'conversationId',
  typingIdField: 'conversation_id',
  // Null lets the player in. An unknown id gives the same 'not_member' as a conversation that the
  // player isn't part of.
  refusal: (service, playerId, id) =>
    service.world.messaging.conversations.get(id)?.participants.has(playerId) ? null : 'not_member',
};

/** Conversations and the chats of groups. */
export const messagingArea: Area = {
  routes: [conversationRoutes, messageRoutes, safetyRoutes],
  control: [messagingControl],
  rooms: [conversationRoom],
  listeners: rivalChatListeners,
  seed: seedMessaging,
};
