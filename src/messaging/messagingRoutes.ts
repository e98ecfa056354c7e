/**
 * Gives the messaging paths; ids are encoded, so "a/b" stays one segment.
 */
export const MESSAGES_ROUTE = '/user/messages';
export const NEW_CONVERSATION_ROUTE = '/user/messages/new';

export function conversationRoute(id: string): string {
  return `${MESSAGES_ROUTE}/${encodeURIComponent(id)}`;
}
