/*
 * Joins a thread's messages, composer and sheets into one screen, whatever kind of chat the caller
 * passes in. Messages are filtered by blocked authors and reversed for the inverted list; the same
 * filter goes along when older pages are requested. Row actions and the composer share the
 * composing object, and the sheets share a single slot, so one replaces another. When no row can
 * be shown but older ones exist, the screen itself asks for them, as the list isn't mounted then.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, type FlatList, StyleSheet, type TextInput, View } from 'react-native';

import { ProcessStatusEnum } from '@/core/enums';
import { focusAfterSheet } from '@/kit/controls/FocusInput';
import { Screen } from '@/kit/controls/Screen';
import { EmptyState } from '@/kit/data/EmptyState';
import type { LoadState } from '@/kit/data/useLoad';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ChatRow } from '@/messaging/chatTypes';
import { ForwardSheet } from '@/messaging/forward/ForwardSheet';
import type { ReceiptState } from '@/messaging/kit/bubbleProps';
import { type SheetUser, UserProfileSheet } from '@/messaging/profile/UserProfileSheet';
import { ReportSheet } from '@/messaging/safety/ReportSheet';
import { useChatSafety } from '@/messaging/safety/useChatSafety';
import type { ThreadController } from '@/messaging/thread/useThread';

import { buildMemberMap, type ChatMember, memberName, mentionCandidates } from './chatMembers';
import { LazyEmojiKeyboard } from './LazyEmojiKeyboard';
import { MentionPicker } from './MentionPicker';
import { MessageList } from './MessageList';
import { ThreadFoot } from './ThreadFoot';
import { TypingIndicator } from './TypingIndicator';
import { useComposing } from './useComposing';
import { useRowActions } from './useRowActions';

type Props = {
  readonly thread: ThreadController;
  /**
   * May be null or undefined while the record or snapshot is loading. Names then come from the
   * fallback, and there is nobody to suggest for a mention.
   */
  readonly members: readonly ChatMember[] | null | undefined;
  readonly renderHeader: (openProfile: (user: SheetUser) => void) => ReactNode;
  /** The load of what is known about the chat. It shares the messages' banner. */
  readonly about: Pick<LoadState, 'error' | 'retry'> | null;
  /**
   * Left out, it hides the rows of blocked people. A direct chat sets it, since there the blocked
   * person may be the only other author.
   */
  readonly showsBlocked?: boolean;
  readonly isLocked?: boolean | null;
  /**
   * Left out, no row gets a receipt. The list calls it for the player's own rows only.
   */
  readonly receiptOf?: (row: ChatRow) => ReceiptState;
};

/**
 * Shown only if the player isn't muted: a mute message takes precedence over it.
 */
const LOCKED = 'This chat is locked by a moderator. You can read it, but only our team can post for now.';
const STALE = "Couldn't refresh · showing saved messages";

/** The screen of every chat between players. */
export function ThreadScreen({ thread, members, renderHeader, about, showsBlocked, isLocked, receiptOf }: Props) {
  const { colors } = useAppTheme();
  const { blockedIds, mutedMessage } = useChatSafety();
  const listRef = useRef<FlatList<ChatRow>>(null);
  const inputRef = useRef<TextInput>(null);

  const memberMap = buildMemberMap(members ?? []);
  // Offset 0 is the newest row because the list is inverted. In an empty chat the list isn't
  // mounted, so the ref is null and the scroll is skipped.
  const composing = useComposing(thread, () => listRef.current?.scrollToOffset({ offset: 0 }));
  const { actionsRef, react, sheet, setSheet } = useRowActions(thread, composing, memberMap, () =>
    focusAfterSheet(inputRef),
  );
  const { draft } = composing;
  // A sheet's request can end after the player has closed it and opened another.
  const close = () => setSheet((open) => (open === sheet ? null : open));

  const { messages, status } = thread;
  // Also passed to the thread when it loads older rows, so both sides go by the same idea of a
  // visible row.
  const isShown = ({ user_id }: ChatRow) => showsBlocked || !blockedIds.includes(user_id);
  // The filter returns a new array, so reversing in place leaves the thread's own messages
  // untouched. With messages a, b, c, oldest first, and b's author blocked, the rows are c, a.
  const rows = messages.filter(isShown).reverse();
  const loadOlder = () => thread.loadOlder(isShown);
  const isLoading = status === ProcessStatusEnum.PROCESSING;
  // The load error stays above live and just-sent rows, which would otherwise look like the whole history.
  const loadError = isLoading ? null : thread.error;
  // An actual error wins over the stale notice, and either wins over an error of the chat's info
  // in the banner.
  const threadError = loadError ?? (thread.stale ? STALE : null);

  // The list asks for older rows by itself, but it is there only once there is a row to show.
  const needsOlder = rows.length === 0 && thread.hasMore;
  // Tells "not searched yet" from "searched, and still no row". Until the first search ends the
  // spinner shows; after that an empty result with older rows left offers Retry. It is never set
  // back while the screen is mounted.
  const [hasLooked, setLooked] = useState(false);
  // As an effect event it calls the latest loadOlder, which is a new function on each render. As a
  // dependency, that function would start a search again and again.
  const findRow = useEffectEvent(() => void loadOlder().then(() => setLooked(true)));
  useEffect(() => {
    // Runs when the need arises, not on each render while it lasts. After a search that found
    // nothing, the next one is up to the Retry button.
    if (needsOlder) findRow();
  }, [needsOlder]);

  return (
    <Screen header={renderHeader((user) => setSheet({ kind: 'profile', user }))}>
      <ErrorBanner
        error={threadError ?? about?.error}
        onRetry={() => {
          // The banner shows one text, but both loads may have failed, so each is retried on its
          // own condition. The stale notice counts as a reason to refresh the thread.
          if (about?.error) void about.retry();
          if (threadError) void thread.refresh();
        }}
        dismissible={rows.length > 0}
        style={styles.banner}
      />
      {rows.length > 0 ? (
        <MessageList
          rows={rows}
          members={memberMap}
          myId={thread.myId}
          receiptOf={receiptOf}
          hasMore={thread.hasMore}
          loadingOlder={thread.loadingOlder}
          loadOlder={loadOlder}
          onReadBack={thread.setReadBack}
          actionsRef={actionsRef}
          listRef={listRef}
        />
      ) : (
        <View style={styles.centre}>
          {(isLoading && messages.length === 0) || thread.loadingOlder || (needsOlder && !hasLooked) ? (
            <ActivityIndicator size="large" color={colors.accent} aria-label="Loading" />
          ) : needsOlder ? (
            <EmptyState
              icon="cloud-offline-outline"
              title="Couldn't load earlier messages"
              actions={[{ label: 'Retry', onPress: () => void loadOlder() }]}
            />
          ) : loadError ? null : (
            <EmptyState icon="chatbubbles-outline" title="No messages yet — say hi!" />
          )}
        </View>
      )}
      {draft.query ? (
        <MentionPicker
          members={mentionCandidates(members ?? [], draft.query.prefix, thread.myId)}
          onPick={(candidate) => {
            draft.completeMention(candidate);
            // Brings the player back to the input, to go on typing after the completed mention.
            inputRef.current?.focus();
          }}
        />
      ) : null}
      <TypingIndicator names={thread.typingUserIds.map((id) => memberName(memberMap, id))} />
      <ThreadFoot
        composing={composing}
        members={memberMap}
        notice={mutedMessage || (isLocked ? LOCKED : null)}
        inputRef={inputRef}
        onEmojiPress={() => setSheet({ kind: 'emoji', reactTo: null })}
      />

      {sheet?.kind === 'emoji' ? (
        <LazyEmojiKeyboard
          onClose={close}
          onPick={(emoji) => (sheet.reactTo ? react(sheet.reactTo, emoji) : draft.insertEmoji(emoji))}
        />
      ) : null}
      {sheet?.kind === 'forward' ? <ForwardSheet payload={sheet.row} onClose={close} /> : null}
      <ReportSheet target={sheet?.kind === 'report' ? sheet.target : null} onClose={close} />
      <UserProfileSheet user={sheet?.kind === 'profile' ? sheet.user : null} onClose={close} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  banner: { marginHorizontal: space.gutter, marginBottom: space.sm },
  centre: { flex: 1, justifyContent: 'center' },
});
