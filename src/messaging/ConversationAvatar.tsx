/*
 * Chooses a conversation's avatar and draws it with `IconAvatar`: one of two icons for a group,
 * otherwise the other participant's picture.
 */
import { IconAvatar } from '@/account/IconAvatar';

import type { Conversation } from './chatTypes';
import { otherParticipant } from './conversationTexts';

export function ConversationAvatar({
  conversation,
  myId,
  size,
}: {
  readonly conversation: Conversation | null;
  readonly myId: string;
  readonly size: number;
}) {
  if (conversation?.type === 'group') {
    return (
      <IconAvatar icon={conversation.is_default_community ? 'planet-outline' : 'people-circle-outline'} size={size} />
    );
  }
  // Reached for a direct conversation and for null, which gives no `uri` and leaves the person
  // icon.
  return (
    <IconAvatar
      uri={conversation && otherParticipant(conversation, myId)?.avatar}
      icon="person-circle-outline"
      size={size}
    />
  );
}
