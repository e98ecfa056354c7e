import { useEffect, useRef } from 'react';
import { FlatList, StyleSheet } from 'react-native';

import type { SupportTicket } from '@/account/support/supportTypes';
import { selectUserId } from '@/core/auth/userId';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { space } from '@/kit/theme/tokens';
import type { ChatRow } from '@/messaging/chatTypes';
import { AttachmentGallery } from '@/messaging/kit/AttachmentGallery';
import { MessageBubble } from '@/messaging/kit/MessageBubble';
import { useAppSelector } from '@/store/hooks';

import { SUPPORT_MEMBER, toSupportAttachments } from './threadRows';

/** `rows` are oldest first. */
type Props = { readonly ticket: SupportTicket; readonly rows: readonly ChatRow[] };

/** A ticket has no quoted replies and no reactions. */
const ignore = () => {};

/** The ticket's opening card and then its messages, resting on the newest. */
export function TicketConversation({ ticket, rows }: Props) {
  const myId = useAppSelector(selectUserId);
  const list = useRef<FlatList<ChatRow>>(null);
  const newestFirst = [...rows].reverse();
  const count = rows.length;
  useEffect(() => {
    if (count > 0) list.current?.scrollToOffset({ offset: 0 });
  }, [count]);

  return (
    <FlatList
      // A keyboard can then scroll a thread that has no control to focus.
      tabIndex={0}
      ref={list}
      inverted
      data={newestFirst}
      keyExtractor={(row) => row.id}
      renderItem={({ item, index }) => (
        <MessageBubble
          message={item}
          previous={newestFirst[index + 1]}
          isMine={item.user_id === myId}
          member={item.user_id === SUPPORT_MEMBER.user_id ? SUPPORT_MEMBER : undefined}
          onReply={ignore}
          onOpenPicker={ignore}
          onChipPress={ignore}
        />
      )}
      ListFooterComponent={<OpeningCard ticket={ticket} rows={rows} />}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    />
  );
}

function OpeningCard({ ticket, rows }: Props) {
  // The service may repeat the ticket's files in its first message.
  const showsFiles = ticket.screenshots.length > 0 && !rows.some((row) => row.attachments?.length);
  return (
    <Card>
      <AppText variant="overline" color="accent">
        {ticket.opened_by_staff ? 'From Brevanto' : ticket.category}
      </AppText>
      <AppText variant="strong">{ticket.subject}</AppText>
      <AppText selectable>{ticket.body}</AppText>
      {showsFiles ? <AttachmentGallery attachments={toSupportAttachments(ticket.screenshots)} /> : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  // The list is upside down, so its end is the top of the screen.
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingHorizontal: space.gutter, paddingVertical: space.md },
});
