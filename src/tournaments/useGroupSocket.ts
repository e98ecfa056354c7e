import { useSocket } from '@/core/socket/useSocket';
import { useSocketRoom } from '@/core/socket/useSocketRoom';
import { isString } from '@/core/text/textUtils';

/** The payload is known to be a record of this group, and otherwise unchecked. */
type Handler = (payload: Readonly<Record<string, unknown>>) => void;

export type GroupSocketHandlers = {
  readonly onStateChanged?: Handler;
  readonly onMemberJoined?: Handler;
  readonly onMemberLeft?: Handler;
  readonly onSettled?: Handler;
  readonly onLeaderboardUpdated?: Handler;
  readonly onCommentAdded?: Handler;
  readonly onReactionChanged?: Handler;
  readonly onTyping?: (userId: string, isTyping: boolean) => void;
  readonly onCommentEdited?: Handler;
  readonly onCommentDeleted?: Handler;
  readonly onCommentModerated?: Handler;
  readonly onChatLocked?: Handler;
  readonly onSubscribeError?: (error: string) => void;
  /** The room's events arrive from now on: after the first subscription and after each later one. */
  readonly onJoin?: () => void;
  /** The room was joined again after a reconnection, so events may have been missed. */
  readonly onRejoin?: () => void;
};

/** Follows a group's room while the screen is mounted. The handlers may change on every render. */
export function useGroupSocket(groupId: string | null | undefined, handlers: GroupSocketHandlers) {
  const { socket, status } = useSocket();
  useSocketRoom(
    'group',
    groupId,
    {
      'group:state-changed': handlers.onStateChanged,
      'group:member-joined': handlers.onMemberJoined,
      'group:member-left': handlers.onMemberLeft,
      'group:settled': handlers.onSettled,
      'group:leaderboard-updated': handlers.onLeaderboardUpdated,
      'group:comment-added': handlers.onCommentAdded,
      'group:reaction-changed': handlers.onReactionChanged,
      'group:typing': ({ user_id, is_typing }) => isString(user_id) && handlers.onTyping?.(user_id, is_typing === true),
      'group:comment-edited': handlers.onCommentEdited,
      'group:comment-deleted': handlers.onCommentDeleted,
      'group:comment-moderated': handlers.onCommentModerated,
      'group:chat-locked': handlers.onChatLocked,
    },
    { onRefused: handlers.onSubscribeError, onJoin: handlers.onJoin, onRejoin: handlers.onRejoin },
  );

  /** Sends nothing while disconnected: the socket would queue the signal and deliver it when it is no longer true. */
  function sendTyping(is_typing: boolean): void {
    if (groupId && status === 'connected') socket?.emit('group:typing', { groupId, is_typing });
  }

  return { sendTyping };
}
