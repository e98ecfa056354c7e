import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { FlatList, StyleSheet } from 'react-native';

import { space } from '@/kit/theme/tokens';
import { chatRowKey } from '@/messaging/chatRows';
import type { ChatRow } from '@/messaging/chatTypes';
import type { ReceiptState } from '@/messaging/kit/bubbleProps';
import { MessageBubble } from '@/messaging/kit/MessageBubble';

import { ChatCoachHint } from './ChatCoachHint';
import { type MemberMap, memberName } from './chatMembers';
import { OlderMessagesFooter } from './OlderMessagesFooter';
import type { RowActions } from './useRowActions';

type Props = {
  /** Newest first: the list is drawn upside down, so it opens at the newest row without scrolling. */
  readonly rows: readonly ChatRow[];
  readonly members: MemberMap;
  readonly myId: string;
  readonly receiptOf: ((row: ChatRow) => ReceiptState) | undefined;
  readonly hasMore: boolean;
  readonly loadingOlder: boolean;
  readonly loadOlder: () => Promise<void>;
  /** Hears whether the reader is away from the newest row. */
  readonly onReadBack: (isReadBack: boolean) => void;
  readonly actionsRef: RefObject<RowActions>;
  readonly listRef: RefObject<FlatList<ChatRow> | null>;
};

/** A new message leaves a reader of older ones where they are, unless they are this near the end, in points. */
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 } as const;

/** How often, and how soon, a jump to a row is tried again while the rows around it are rendered. */
const JUMP = { tries: 10, intervalMs: 100 } as const;

export function MessageList({
  rows,
  members,
  myId,
  receiptOf,
  hasMore,
  loadingOlder,
  loadOlder,
  onReadBack,
  actionsRef,
  listRef,
}: Props) {
  const tellReadBack = useEffectEvent(onReadBack);
  useEffect(() => () => tellReadBack(false), []);

  const jump = useRef({ rowId: '', triesLeft: 0 });

  // The bubbles keep the actions that they were drawn with, so the rows are read from the list when one is called.
  function jumpTo(rowId: string, triesLeft: number = JUMP.tries) {
    jump.current = { rowId, triesLeft };
    const index = Array.from(listRef.current?.props.data ?? []).findIndex(({ id }) => id === rowId);
    if (index < 0) void loadOlder();
    else listRef.current?.scrollToIndex({ index, viewPosition: 0.4 });
  }

  return (
    <FlatList
      ref={listRef}
      inverted
      data={rows}
      keyExtractor={chatRowKey}
      renderItem={({ item: row, index }) => {
        const isMine = row.user_id === myId && !row.author_label;
        const repliedTo = row.reply_to_snapshot?.user_id;
        const repliedId = row.reply_to_id;
        return (
          <MessageBubble
            message={row}
            previous={rows[index + 1]}
            isMine={isMine}
            member={members.get(row.user_id)}
            replyAuthor={repliedTo ? memberName(members, repliedTo) : undefined}
            receipt={isMine ? receiptOf?.(row) : undefined}
            onReply={() => actionsRef.current.reply(row)}
            onOpenPicker={() => actionsRef.current.pickReaction(row)}
            onChipPress={(emoji) => actionsRef.current.react(row, emoji)}
            onForward={() => actionsRef.current.forward(row)}
            onEdit={() => actionsRef.current.edit(row)}
            onDelete={() => actionsRef.current.remove(row)}
            onReport={() => actionsRef.current.report(row)}
            onAskReview={() => actionsRef.current.askReview(row)}
            onRetryFailed={() => actionsRef.current.retry(row)}
            onDismissFailed={() => actionsRef.current.discard(row)}
            onPressAuthor={(userId) => actionsRef.current.openAuthor(userId)}
            onPressReplyPreview={repliedId ? () => jumpTo(repliedId) : undefined}
          />
        );
      }}
      ListHeaderComponent={ChatCoachHint}
      ListFooterComponent={
        <OlderMessagesFooter loading={loadingOlder} hasMore={hasMore} loadOlder={() => void loadOlder()} />
      }
      onEndReached={() => void loadOlder()}
      onEndReachedThreshold={0.5}
      // A row that was never rendered has no measured position. The estimate brings it near, which renders it.
      onScrollToIndexFailed={({ index, averageItemLength }) => {
        listRef.current?.scrollToOffset({ offset: index * averageItemLength, animated: false });
        const { rowId, triesLeft } = jump.current;
        if (triesLeft > 0) setTimeout(() => listRef.current && jumpTo(rowId, triesLeft - 1), JUMP.intervalMs);
      }}
      maintainVisibleContentPosition={KEEP_PLACE}
      onScroll={({ nativeEvent }) => onReadBack(nativeEvent.contentOffset.y > KEEP_PLACE.autoscrollToTopThreshold)}
      initialNumToRender={14}
      windowSize={7}
      keyboardShouldPersistTaps="handled"
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  // Takes the room that is left. With its content's height as its basis it would squeeze the mention list.
  list: { flex: 1 },
  content: { paddingHorizontal: space.md, paddingVertical: space.sm },
});
