import { shallowEqual } from 'react-redux';

import { inviteCodesInText } from '@/core/links/appLinks';
import { compareNames } from '@/core/text/compareNames';
import { MINUTE_MS } from '@/core/time/durations';
import type { ChatRow } from '@/messaging/chatTypes';

export type BubbleMember = {
  readonly user_id: string;
  readonly username: string;
  readonly avatar_url?: string | null;
  readonly elite?: boolean | null;
};

export type ReceiptState = 'sent' | 'delivered' | 'read';

/**
 * A mounted bubble keeps the actions that it was last drawn with (see `sameBubbleProps`), so each must reach its
 * current handler when it is called.
 */
export type BubbleProps = {
  readonly message: ChatRow;
  /** The next older row, for grouping and day dividers. */
  readonly previous?: ChatRow;
  readonly isMine: boolean;
  readonly member?: BubbleMember;
  readonly replyAuthor?: string;
  readonly receipt?: ReceiptState;
  readonly onReply: () => void;
  readonly onOpenPicker: () => void;
  readonly onChipPress: (emoji: string) => void;
  readonly onPressReplyPreview?: () => void;
  readonly onEdit?: () => void;
  readonly onDelete?: () => void;
  readonly onForward?: () => void;
  readonly onReport?: () => void;
  readonly onAskReview?: () => void;
  readonly onRetryFailed?: () => void;
  readonly onDismissFailed?: () => void;
  readonly onPressAuthor?: (userId: string) => void;
};

const MAX_INVITE_CARDS = 2;

/** Any two actions count as equal, and members are compared by content: each receipt rebuilds the member list. */
export function sameBubbleProps(before: BubbleProps, after: BubbleProps): boolean {
  return Object.keys({ ...before, ...after }).every((key) => {
    const [a, b]: unknown[] = [Reflect.get(before, key), Reflect.get(after, key)];
    if (typeof a === 'function') return typeof b === 'function';
    return key === 'member' ? shallowEqual(a, b) : a === b;
  });
}

/** The row continues a run by the same author, so it needs no author line. */
export function isGrouped(row: ChatRow, previous: ChatRow | undefined): boolean {
  // An official post must never pass for its author's own words, nor the other way round.
  if (previous?.user_id !== row.user_id || (previous.author_label || '') !== (row.author_label || '')) return false;
  return Math.abs(Date.parse(row.created) - Date.parse(previous.created)) < MINUTE_MS;
}

/** The name of an author who is not among the known members. */
export function unknownUserName(userId: string): string {
  return `User ${userId.slice(0, 6)}`;
}

/** The invites that get a card under a row: an official call for players first, then those linked in the text. */
export function invitesOf({ author_label, system_post, message }: ChatRow) {
  const isCall = author_label && system_post?.kind === 'needs_players';
  const called = isCall ? system_post.invite_code?.toUpperCase() : undefined;
  return [...new Set([...(called ? [called] : []), ...inviteCodesInText(message)])]
    .slice(0, MAX_INVITE_CARDS)
    .map((code) => ({ code, fallbackLabel: code === called ? 'View game' : undefined }));
}

/** The viewer's own reaction first, then the most frequent. */
export function reactionsOf({ reaction_summary = {}, your_reactions = [] }: ChatRow) {
  return Object.entries(reaction_summary)
    .filter(([, count]) => count > 0)
    .map(([emoji, count]) => ({ emoji, count, isMine: your_reactions.includes(emoji) }))
    .sort((a, b) => Number(b.isMine) - Number(a.isMine) || b.count - a.count || compareNames(a.emoji, b.emoji));
}
