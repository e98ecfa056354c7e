import { counted } from '@/core/text/counted';

import type { Conversation } from './chatTypes';

/** In a direct conversation, the player on the other side. */
export function otherParticipant({ type, participants }: Conversation, myId: string) {
  return type === 'direct' ? participants?.find(({ user_id }) => user_id !== myId) : undefined;
}

export function conversationTitle(conversation: Conversation, myId: string): string {
  if (conversation.type !== 'direct') return conversation.name || 'Group';
  const other = otherParticipant(conversation, myId);
  return other?.display_name || other?.username || 'Direct message';
}

/** A group's size, or the other player's handle; empty when that player has none. */
export function conversationSubtitle(conversation: Conversation, myId: string): string {
  if (conversation.type !== 'direct') return memberCountText(conversation.participants?.length ?? 0);
  const username = otherParticipant(conversation, myId)?.username;
  return username ? `@${username}` : '';
}

export function memberCountText(count: number): string {
  return counted(count, 'member');
}
