/*
 * Turns what the player does with a message row into calls on the thread, on the composer or on
 * the one open sheet. Replying, editing and deleting go to `composing`; reactions, reviews and
 * failed rows go to `thread`; the others set `sheet`. The handlers are built anew in each render
 * and then put in `actionsRef`, so a row must read the ref when the gesture happens and not keep a
 * handler from earlier.
 */
import { useLayoutEffect, useRef, useState } from 'react';

import { isRefusal } from '@/core/api/failures';
import { messageOf } from '@/core/api/messageOf';
import { useAction } from '@/kit/data/useAction';
import { Alert } from '@/kit/messages/Alert';
import type { ChatRow } from '@/messaging/chatTypes';
import type { SheetUser } from '@/messaging/profile/UserProfileSheet';
import type { ReportTarget } from '@/messaging/safety/chatSafetyTypes';
import type { ThreadController } from '@/messaging/thread/useThread';

import { type MemberMap, memberName } from './chatMembers';
import type { Composing } from './useComposing';

/** The one sheet that is open over the thread. */
export type ThreadSheet =
  | { readonly kind: 'emoji'; readonly reactTo: ChatRow | null }
  | { readonly kind: 'forward'; readonly row: ChatRow }
  | { readonly kind: 'report'; readonly target: ReportTarget }
  | { readonly kind: 'profile'; readonly user: SheetUser };

export type RowActions = Readonly<
  Record<
    'reply' | 'pickReaction' | 'forward' | 'edit' | 'remove' | 'report' | 'askReview' | 'retry' | 'discard',
    (row: ChatRow) => void
  >
> & {
  readonly react: (row: ChatRow, emoji: string) => void;
  readonly openAuthor: (userId: string) => void;
};

/**
 * What a row's gestures and menu do. The actions come in a holder that never changes, so a keystroke redraws no row and
 * a row drawn long ago still reaches the current handlers.
 */
export function useRowActions(
  thread: ThreadController,
  composing: Composing,
  members: MemberMap,
  focusField: () => void,
) {
  const [sheet, setSheet] = useState<ThreadSheet | null>(null);

  const review = useAction(
    async (row: ChatRow) => {
      const answer = await thread.askReview(row);
      // An empty answer shows no alert.
      if (answer) Alert.alert('Review requested', answer);
    },
    {
      onFailure(failure) {
        // Only a refusal gets the title that says nothing was sent. After other failures the title
        // leaves the outcome open.
        const title = isRefusal(failure) ? 'Review not sent' : 'Review not confirmed';
        Alert.alert(title, messageOf(failure) ?? "Couldn't request a review. Try again.");
      },
    },
  );

  const actions: RowActions = {
    reply(row) {
      composing.setReplyTo(row);
      focusField();
    },
    edit(row) {
      composing.startEditing(row);
      focusField();
    },
    // Nothing is deleted until the player confirms.
    remove: (row) =>
      Alert.alert('Delete message', 'This removes the message for everyone. This cannot be undone.', [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive', onPress: () => composing.deleteRow(row) },
      ]),
    // A reaction that fails is dropped without an alert.
    react: (row, emoji) => void thread.toggleReaction(row.id, emoji).catch(() => undefined),
    pickReaction: (row) => setSheet({ kind: 'emoji', reactTo: row }),
    forward: (row) => setSheet({ kind: 'forward', row }),
    report({ id, user_id }) {
      // An author who is not among the members still can be reported, under a general name.
      const authorName = members.has(user_id) ? `@${memberName(members, user_id)}` : 'this player';
      setSheet({ kind: 'report', target: { type: thread.rowType, id, authorId: user_id, authorName } });
    },
    openAuthor(id) {
      const member = members.get(id);
      // For someone who is not in `members` the sheet opens all the same, without username and
      // avatar.
      const user = { id, name: memberName(members, id), username: member?.username, avatar: member?.avatar_url };
      setSheet({ kind: 'profile', user });
    },
    askReview: (row) => void review.run(row),
    retry: (row) => void thread.retryFailed(row.id),
    discard: (row) => thread.dismissFailed(row.id),
  };

  const actionsRef = useRef(actions);
  // Without a dependency list this runs after every render, and before the screen is painted, so
  // no gesture on the new picture meets the handlers of the old one. Writing the ref while
  // rendering could expose handlers of a render that React then throws away.
  useLayoutEffect(() => {
    actionsRef.current = actions;
  });

  return { actionsRef, react: actions.react, sheet, setSheet };
}
