import { useEffect, useEffectEvent, useRef } from 'react';

import type { LoadHow } from '@/core/api/latestLoad';
import { selectAuthToken } from '@/core/auth/authSlice';
import { ProcessStatusEnum } from '@/core/enums';
import { useSocket } from '@/core/socket/useSocket';
import { backOff } from '@/core/time/backOff';
import { catchUpBadges, loadConversationBadges } from '@/messaging/loadConversations';
import { selectUnsureMarks } from '@/messaging/selectConversations';
import { useUnsentMessages } from '@/messaging/thread/useUnsentMessages';
import { useConversationEvents } from '@/messaging/useConversationEvents';
import { loadUnreadCount } from '@/notifications/loadUnreadCount';
import { subscribeForeground } from '@/platform/appState';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/rootReducer';

/**
 * Reloads the counts of the bell and of the messages whenever live events may have been missed, until that succeeds: a badge
 * shows no error, so nobody would press Retry.
 */
export function UnreadBadgesSync() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectReadyToken);
  const { status } = useSocket();
  const lastStatus = useRef(status);
  const unsureMarks = useAppSelector(selectUnsureMarks);
  const areStale = useAppSelector(
    ({ conversations, notifications }) => notifications.isCountStale || conversations.listError !== null,
  );
  useConversationEvents();
  useUnsentMessages();

  const refresh = useEffectEvent((loadBadges = catchUpBadges, how?: LoadHow) => {
    void dispatch(loadUnreadCount(token, how));
    void dispatch(loadBadges(token, how));
  });
  const countAgain = useEffectEvent(() => void dispatch(catchUpBadges(token)));

  useEffect(() => {
    if (!token) return undefined;
    refresh(loadConversationBadges);
    return subscribeForeground((isBack) => void (isBack && refresh(catchUpBadges, 'freshen')));
  }, [token]);

  useEffect(() => {
    const isFirst = lastStatus.current === 'connecting';
    if (status === 'connected' && lastStatus.current !== status)
      refresh(isFirst ? loadConversationBadges : catchUpBadges);
    lastStatus.current = status;
  }, [status]);

  useEffect(() => (areStale ? backOff(() => refresh()) : undefined), [areStale]);

  useEffect(() => {
    if (unsureMarks) countAgain();
  }, [unsureMarks]);

  return null;
}

function selectReadyToken(state: RootState): string {
  const { isLoggedIn, storeInitStatus } = state.auth;
  return (isLoggedIn && storeInitStatus === ProcessStatusEnum.COMPLETED && selectAuthToken(state)) || '';
}
