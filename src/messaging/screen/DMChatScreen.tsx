/*
 * Builds the screen of one conversation by feeding ThreadScreen, which draws the rows, composer
 * and sheets. The thread hook supplies the record and messages; this component derives from them
 * whether the chat is direct, which row counts as read, and whether receipts are shown. The header
 * is passed as a render function, because ThreadScreen owns the sheet that a tap on a direct
 * chat's title opens. Everything here must cope with a conversation that is still null.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { EliteBadge } from '@/account/EliteBadge';
import { AppText } from '@/kit/controls/AppText';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { newestServerRow } from '@/messaging/chatRows';
import type { Conversation } from '@/messaging/chatTypes';
import { ConversationAvatar } from '@/messaging/ConversationAvatar';
import { conversationSubtitle, conversationTitle, otherParticipant } from '@/messaging/conversationTexts';
import { conversationRoute, MESSAGES_ROUTE } from '@/messaging/messagingRoutes';
import type { SheetUser } from '@/messaging/profile/UserProfileSheet';
import { useConversation } from '@/messaging/thread/useConversation';

import { receiptsBy } from './receipts';
import { ThreadScreen } from './ThreadScreen';
import { useReadMarking } from './useReadMarking';

type HeaderProps = {
  /**
   * Null as long as no record is available. The title then reads "Conversation", there is no
   * subtitle, and a tap on the title does nothing.
   */
  readonly conversation: Conversation | null;
  readonly myId: string;
  /**
   * Comes from ThreadScreen, where it fills the one sheet slot, so a profile replaces whatever
   * sheet was open.
   */
  readonly openProfile: (user: SheetUser) => void;
};

/** A direct or group conversation. */
export function DMChatScreen({ conversationId }: { readonly conversationId: string }) {
  const thread = useConversation(conversationId);
  const { conversation, record, messages, myId } = thread;
  // False as well while the conversation is missing, so rows of blocked people stay hidden and no
  // receipts are drawn until the chat is known to be direct.
  const isDirect = conversation?.type === 'direct';
  // A mark covers every earlier row, also one that is missing here.
  const hasSeenAll = !thread.isReadBack && !thread.mayLackRows;
  // Undefined, and so nothing to mark, while the reader is scrolled up to older rows, rows may be
  // missing, or the conversation isn't known.
  const newest = conversation && hasSeenAll ? newestServerRow(messages) : undefined;
  // The player's own newest row needs no mark unless unread rows are still counted: own row with
  // count 0 gives false, own row with count 3 gives true, and another person's row gives true
  // whatever the count.
  useReadMarking(newest, newest?.user_id !== myId || Boolean(conversation?.my_unread_count), thread.markRead);
  return (
    <ThreadScreen
      thread={thread}
      members={conversation?.participants}
      renderHeader={(openProfile) => <Header conversation={conversation} myId={myId} openProfile={openProfile} />}
      about={conversation ? null : record}
      showsBlocked={isDirect}
      isLocked={conversation?.locked}
      receiptOf={isDirect ? receiptsBy(otherParticipant(conversation, myId)) : undefined}
    />
  );
}

function Header({ conversation, myId, openProfile }: HeaderProps) {
  const { colors } = useAppTheme();
  const back = useHierarchicalBack(MESSAGES_ROUTE);
  const other = conversation && otherParticipant(conversation, myId);
  const title = conversation ? conversationTitle(conversation, myId) : 'Conversation';
  const subtitle = conversation && conversationSubtitle(conversation, myId);

  function openInfo() {
    // A group has an info page of its own, while a direct chat shows the other person in a sheet.
    // If no other participant is found, neither branch runs.
    if (conversation?.type === 'group') router.push(`${conversationRoute(conversation.id)}/info`);
    else if (other) openProfile({ id: other.user_id, name: title, username: other.username, avatar: other.avatar });
  }

  return (
    <Row gap={space.md} style={[styles.header, { borderBottomColor: colors.cardBorder }]}>
      <IconButton icon="chevron-back" label="Back" size={40} filled onPress={back} />
      <Touchable label="Conversation info" onPress={openInfo} style={styles.about}>
        <ConversationAvatar conversation={conversation} myId={myId} size={40} />
        <View style={styles.texts}>
          <AppText variant="strong" size={16} numberOfLines={1}>
            {title}
          </AppText>
          {subtitle ? (
            <AppText variant="caption" muted numberOfLines={1}>
              {subtitle}
              <EliteBadge on={other?.elite} />
            </AppText>
          ) : null}
        </View>
      </Touchable>
    </Row>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 60, paddingHorizontal: space.gutter, borderBottomWidth: 1 },
  about: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
});
