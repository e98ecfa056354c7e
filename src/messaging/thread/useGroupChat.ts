/*
 * Connects the shared thread to the socket of a tournament group: incoming events go to the
 * thread's live handlers, and outgoing typing passes through the throttle. The thread is made
 * first because the socket hook needs its handlers.
 */
import { useGroupSocket } from '@/tournaments/useGroupSocket';

import { groupChatAdapter } from './threadAdapters';
import { type ThreadController, useThread } from './useThread';
import { useTypingSignals } from './useTyping';

/** The chat of a tournament group. It has no read marks and no receipts. */
export function useGroupChat(groupId: string): ThreadController {
  const thread = useThread(groupChatAdapter, groupId);
  const { sendTyping } = useGroupSocket(groupId, {
    onCommentAdded: thread.live.onAdded,
    onReactionChanged: thread.live.onReacted,
    onCommentEdited: thread.live.onEdited,
    onCommentDeleted: thread.live.onDeleted,
    onCommentModerated: thread.live.onModerated,
    onTyping: thread.noteTyping,
    onJoin: thread.onJoin,
  });
  return { ...thread, notifyTyping: useTypingSignals(sendTyping) };
}
