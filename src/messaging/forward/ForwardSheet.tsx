/*
 * Lets the user pick conversations and then sends each of them a copy of one message. The picks,
 * the caption and the sending live in useForward, while the step and the search text live here, so
 * going back from the second step finds them all as they were. Both steps read the same rows,
 * which carry each conversation's title and whether it is picked. A send that reaches every
 * conversation ends in onClose; any other leaves the sheet open with an error and the missed
 * conversations still picked.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { selectUserId } from '@/core/auth/userId';
import { counted } from '@/core/text/counted';
import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import { Icon } from '@/kit/controls/Icon';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { SearchField } from '@/kit/controls/SearchField';
import { TextField } from '@/kit/controls/TextField';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { space } from '@/kit/theme/tokens';
import { ConversationAvatar } from '@/messaging/ConversationAvatar';
import { conversationSubtitle, conversationTitle } from '@/messaging/conversationTexts';
import { PickRow } from '@/messaging/people/PickRow';
import { PickSheet } from '@/messaging/people/PickSheet';
import { useConversations } from '@/messaging/useConversations';
import { useAppSelector } from '@/store/hooks';

import { attachmentSummary, type ForwardPayload, useForward } from './useForward';

/** Sends a copy of a message to other conversations: pick them, then review. Mount it anew for each message. */
export function ForwardSheet({ payload, onClose }: { readonly payload: ForwardPayload; readonly onClose: () => void }) {
  const myId = useAppSelector(selectUserId);
  const { conversations } = useConversations();
  const { selected, toggle, caption, setCaption, send } = useForward(payload, onClose);
  const [step, setStep] = useState<'pick' | 'compose'>('pick');
  // The second tap of a double tap on "Next" would send the message.
  useDoubleTapShield(step);
  const [search, setSearch] = useState('');
  // The subtitle falls back to "Direct message" when it comes out empty, and since the search
  // reads it too, such rows can be found by typing "direct".
  const rows = conversations.map((conversation) => ({
    conversation,
    title: conversationTitle(conversation, myId),
    subtitle: conversationSubtitle(conversation, myId) || 'Direct message',
    isPicked: selected.includes(conversation.id),
  }));
  const count = selected.length;

  if (step === 'compose') {
    // Names are taken from all the rows and not from the searched ones, so a pick that the current
    // search hides is still listed. They come in the order of the conversation list, not in the
    // order of picking.
    const receivers = rows.filter(({ isPicked }) => isPicked).map(({ title }) => title);
    return (
      <PickSheet
        title="Send"
        onClose={onClose}
        leading={
          <IconButton
            icon="chevron-back"
            label="Back to choosing people"
            size={36}
            filled
            onPress={() => setStep('pick')}
          />
        }
        error={send.error}
        button={{
          label: `Send to ${counted(count, 'chat')}`,
          icon: 'send',
          busy: send.busy,
          onPress: send.run,
        }}
      >
        <View style={styles.review}>
          <AppText variant="overline" muted>
            Sending to
          </AppText>
          <AppText variant="strong" numberOfLines={2}>
            {receivers.join(', ')}
          </AppText>
          <AppText variant="overline" muted style={styles.section}>
            Message
          </AppText>
          <Preview {...payload} />
          {payload.attachments?.length ? (
            <TextField
              multiline
              accessibilityLabel="Caption"
              placeholder="Add a caption (optional)"
              value={caption}
              onChangeText={setCaption}
            />
          ) : null}
        </View>
      </PickSheet>
    );
  }

  const wanted = search.trim().toLowerCase();
  // An empty search matches every row, because every string includes the empty one. The line break
  // keeps a match from running across the two texts: with title "Ann" and subtitle "Lee", "annl"
  // finds nothing, though it would in "AnnLee".
  const shown = rows.filter(({ title, subtitle }) => `${title}\n${subtitle}`.toLowerCase().includes(wanted));
  // Tells a search without matches from an empty list. A search of spaces alone is trimmed to
  // nothing and counts as no search.
  const none = wanted ? 'No conversations match that.' : 'You have no conversations to forward to yet.';
  return (
    <PickSheet
      title="Forward to"
      onClose={onClose}
      error={send.error}
      search={<SearchField placeholder="Search people and groups" value={search} onChangeText={setSearch} />}
      note={shown.length === 0 ? none : null}
      button={{
        label: count > 0 ? `Next · ${count} selected` : 'Choose at least one',
        disabled: count === 0,
        onPress: () => setStep('compose'),
      }}
    >
      {shown.map(({ conversation, ...row }) => (
        <PickRow
          key={conversation.id}
          {...row}
          label={`Forward to ${row.title}`}
          picture={<ConversationAvatar conversation={conversation} myId={myId} size={40} />}
          onPress={() => toggle(conversation.id)}
        />
      ))}
    </PickSheet>
  );
}

/**
 * Shows the file summary, the text, or both. With files and no text only the summary appears;
 * "(empty message)" is left for a payload that has neither. A missing attachment list and an empty
 * one give the same empty summary.
 */
function Preview({ message, attachments }: ForwardPayload) {
  const files = attachmentSummary(attachments ?? []);
  return (
    <Card padding={space.md}>
      {files ? (
        <Row gap={space.xs}>
          <Icon name="attach" size={18} color="accent" />
          <AppText variant="label">{files}</AppText>
        </Row>
      ) : null}
      {message || !files ? <AppText numberOfLines={4}>{message || '(empty message)'}</AppText> : null}
    </Card>
  );
}

const styles = StyleSheet.create({ review: { gap: space.sm, paddingTop: space.sm }, section: { marginTop: space.sm } });
