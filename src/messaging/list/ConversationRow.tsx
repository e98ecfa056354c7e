/*
 * Draws one line of the conversation list, and the grey lines that stand in for it during loading.
 * The row keeps no state: title, preview and unread look are worked out from the conversation on
 * each render, the age comes from the clock, and a press pushes the conversation's route. The
 * skeleton uses the same row styles and avatar size as the real row, so a layout change to these
 * reaches both.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { AppText } from '@/kit/controls/AppText';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { UnreadPill } from '@/kit/controls/UnreadPill';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { radius, space } from '@/kit/theme/tokens';
import type { Conversation } from '@/messaging/chatTypes';
import { ConversationAvatar } from '@/messaging/ConversationAvatar';
import { conversationSubtitle, conversationTitle } from '@/messaging/conversationTexts';
import { conversationRoute } from '@/messaging/messagingRoutes';
import { formatRelativeShort } from '@/messaging/text/timeLabels';

const AVATAR = 48;
const SKELETON_ROWS = 6;

export function ConversationRow({
  conversation,
  myId,
}: {
  readonly conversation: Conversation;
  readonly myId: string;
}) {
  // A conversation without a count is treated as read, so the weight, the colours and the pill
  // below work from a number.
  const { id, is_default_community, last_message, last_message_at, my_unread_count = 0 } = conversation;
  const title = conversationTitle(conversation, myId);
  // Any last message wins over the subtitle, even one with an empty text. The no-break space
  // further down then stands in for the empty preview, so the line keeps its height.
  const preview = last_message ? last_message.message : conversationSubtitle(conversation, myId);
  const isUnread = my_unread_count > 0;
  // The age is computed inside the clock's callback, not once per conversation, so it moves on
  // while the record stays the same: "now" becomes "5m" five minutes after the last message.
  const age = useClock((nowMs) => formatRelativeShort(last_message_at, nowMs));
  return (
    <Touchable
      label={`Open conversation with ${title}`}
      onPress={() => router.push(conversationRoute(id))}
      style={styles.row}
    >
      <ConversationAvatar conversation={conversation} myId={myId} size={AVATAR} />
      <View style={styles.lines}>
        <Row>
          <AppText variant="strong" numberOfLines={1} style={styles.fill}>
            {is_default_community ? `🌍 ${title}` : title}
          </AppText>
          <AppText variant="caption" color={isUnread ? 'accent' : 'mutedText'}>
            {age}
          </AppText>
        </Row>
        <Row gap={0}>
          <AppText muted={!isUnread} weight={isUnread ? 'medium' : 'regular'} numberOfLines={1} style={styles.fill}>
            {preview || '\u00a0'}
          </AppText>
          <UnreadPill count={my_unread_count} />
        </Row>
      </View>
    </Touchable>
  );
}

/**
 * The wrapper is one accessible element, so a screen reader meets a single "Loading" and not the
 * separate blocks. The index can serve as the key because these rows are never reordered.
 */
export function ConversationsSkeleton() {
  return (
    <View accessible role="progressbar" aria-label="Loading">
      {Array.from({ length: SKELETON_ROWS }, (_, index) => (
        <View key={index} style={styles.row}>
          <ShimmerBlock style={{ width: AVATAR, height: AVATAR, borderRadius: radius.round }} />
          <View style={[styles.lines, { gap: space.sm }]}>
            <Row justify="space-between">
              <ShimmerBlock style={{ width: 120, height: 14, borderRadius: radius.round }} />
              <ShimmerBlock style={{ width: 30, height: 10, borderRadius: radius.round }} />
            </Row>
            <ShimmerBlock style={{ width: '70%', height: 12, borderRadius: radius.round }} />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * `lines` and `fill` take the width that is left, so a long title or preview is cut to one line
 * while the age and the pill keep their place.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: 10 },
  lines: { flex: 1, gap: 2 },
  fill: { flex: 1 },
});
