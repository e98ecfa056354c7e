/*
 * Builds a thread row from the outside in: a day heading where the date changes, a swipeable row,
 * the author's name at the start of a run, the bubble, its reactions, and a menu while it is open.
 * The previous message is needed just for the day heading and the run. A removed message keeps its
 * place and its time, but its content gives way to a notice, and the reply swipe and reactions go.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useClock } from '@/core/device/clock';
import { Pill } from '@/kit/controls/Pill';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { ChatRow } from '@/messaging/chatTypes';
import { formatDayLabel, isSameCalendarDay } from '@/messaging/text/timeLabels';

import { AttachmentGallery } from './AttachmentGallery';
import { AuthorLine } from './AuthorLine';
import { BubbleMeta } from './BubbleMeta';
import { type BubbleProps, invitesOf, isGrouped, sameBubbleProps } from './bubbleProps';
import { InviteLinkCard } from './InviteLinkCard';
import { menuEntries, MessageMenu } from './MessageMenu';
import { MessageRow } from './MessageRow';
import { MessageText } from './MessageText';
import { ReactionChips } from './ReactionChips';
import { RemovalNotice } from './RemovalNotice';
import { ReplyPreview } from './ReplyPreview';

/**
 * The top corner on the author's side is the sharper one: right for the viewer's own messages,
 * left for others.
 */
const CORNER = { round: 14, authorSide: 4 } as const;
/**
 * Keeps room for the quoted message when the reply itself is a word or two.
 */
const MIN_REPLY_WIDTH = 220;

/**
 * One row of a thread; the list around it gives the side margins. The compiler can't memoise it for a list, which
 * builds new actions for each row on every render.
 */
export const MessageBubble = memo(function MessageBubble(props: BubbleProps) {
  // `sameBubbleProps` decides whether new props redraw the row, so a change in a prop that it
  // doesn't compare won't show until something else redraws the row.
  const { message: row, previous, isMine } = props;
  // Kept per row, and the menu is mounted just while this is true.
  const [isMenuOpen, setMenuOpen] = useState(false);
  const isRemoved = row.moderation?.removed === true;
  // Also sets the space above the row: a new run gets `space.sm`, while messages within a run sit
  // 3 apart.
  const startsRun = !isGrouped(row, previous);
  // Worked out on each render, not on opening, because an empty list means that the row gets no
  // handler for opening a menu at all.
  const entries = menuEntries(props);

  return (
    <View style={startsRun ? styles.runStart : styles.inRun}>
      {isSameCalendarDay(previous?.created, row.created) ? null : <DayHeading created={row.created} />}
      <MessageRow
        isMine={isMine}
        onSwipe={isRemoved ? undefined : props.onReply}
        onOpenMenu={entries.length > 0 ? () => setMenuOpen(true) : undefined}
      >
        {startsRun && !isMine ? <AuthorLine row={row} member={props.member} onPress={props.onPressAuthor} /> : null}
        <Bubble {...props} />
        {isRemoved ? null : <ReactionChips row={row} onPress={props.onChipPress} />}
      </MessageRow>
      {isMenuOpen ? <MessageMenu entries={entries} onClose={() => setMenuOpen(false)} /> : null}
    </View>
  );
}, sameBubbleProps);

function DayHeading({ created }: Pick<ChatRow, 'created'>) {
  // The label depends on the present time as well as on `created`, so it is taken through the
  // clock hook instead of being computed directly.
  const day = useClock((nowMs) => formatDayLabel(created, nowMs));
  return day ? <Pill label={day} color="mutedText" textColor="onBackground" style={styles.day} /> : null;
}

function Bubble(props: BubbleProps) {
  const { message: row, isMine } = props;
  const { colors, dark } = useAppTheme();
  // Sets one top corner to 4 and leaves the other three at the bubble's 14. Others' bubbles have a
  // visible border; the viewer's own has a transparent one, so the border takes up the same width
  // in both.
  const surface = isMine
    ? {
        backgroundColor: dark ? colors.primarySurfaceStrong : colors.primarySurface,
        borderColor: 'transparent',
        borderTopRightRadius: CORNER.authorSide,
      }
    : {
        backgroundColor: dark ? colors.cardSurface : colors.surface,
        borderColor: colors.cardBorder,
        borderTopLeftRadius: CORNER.authorSide,
      };
  // Either field is enough, so a reply with just an id or just a snapshot still gets its preview.
  const isReply = Boolean(row.reply_to_id || row.reply_to_snapshot);

  // The tests end in `: null` rather than using `&&`: an empty attachment list would otherwise
  // render its length, 0, outside a Text, which React Native rejects. BubbleMeta stands outside
  // the removal test and gets a receipt just for the viewer's own messages.
  return (
    <View style={[styles.bubble, surface, isReply && styles.reply]}>
      {row.moderation?.removed ? (
        <RemovalNotice moderation={row.moderation} isMine={isMine} onAskReview={props.onAskReview} />
      ) : (
        <>
          {isReply ? (
            <ReplyPreview row={row} isMine={isMine} author={props.replyAuthor} onPress={props.onPressReplyPreview} />
          ) : null}
          {row.attachments?.length ? <AttachmentGallery attachments={row.attachments} /> : null}
          {row.message ? <MessageText text={row.message} entities={row.entities} /> : null}
          {invitesOf(row).map((invite) => (
            <InviteLinkCard key={invite.code} {...invite} />
          ))}
        </>
      )}
      <BubbleMeta
        row={row}
        receipt={isMine ? props.receipt : undefined}
        onRetry={props.onRetryFailed}
        onDismiss={props.onDismissFailed}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  runStart: { paddingTop: space.sm },
  inRun: { paddingTop: 3 },
  day: { alignSelf: 'center', marginTop: space.xs, marginBottom: space.md, pointerEvents: 'none' },
  bubble: {
    maxWidth: '100%',
    gap: space.xs,
    paddingHorizontal: 10,
    paddingTop: space.sm,
    paddingBottom: space.xs,
    borderRadius: CORNER.round,
    borderWidth: 1,
  },
  reply: { minWidth: MIN_REPLY_WIDTH },
});
