/*
 * Draws round avatars for chats. `ConversationAvatar` chooses the picture or icon from the
 * conversation, and `ChatAvatar` passes it to `AvatarImage` with an icon badge of the same size as
 * the fallback.
 */
import { StyleSheet } from 'react-native';

import { AvatarImage } from '@/account/AvatarImage';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { radius } from '@/kit/theme/tokens';

import type { Conversation } from './chatTypes';
import { otherParticipant } from './conversationTexts';

type Props = { readonly uri?: string | null; readonly icon?: IconName; readonly size: number };

/** A picture in a circle, or an icon where there is none. */
export function ChatAvatar({ uri, icon = 'person', size }: Props) {
  return (
    <AvatarImage uri={uri} size={size} style={styles.round} fallback={<IconBadge icon={icon} size={size} round />} />
  );
}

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
      <ChatAvatar icon={conversation.is_default_community ? 'planet-outline' : 'people-circle-outline'} size={size} />
    );
  }
  // A conversation that is still null also ends up here: `uri` is then null, so the person icon
  // stands in.
  return (
    <ChatAvatar
      uri={conversation && otherParticipant(conversation, myId)?.avatar}
      icon="person-circle-outline"
      size={size}
    />
  );
}

/**
 * A radius of 999 is more than half the side of any avatar under 1998 points, which makes the
 * square a circle.
 */
const styles = StyleSheet.create({ round: { borderRadius: radius.round } });
