import { useEffect, useEffectEvent, useRef } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { ProcessStatusEnum } from '@/core/enums';
import { useSocket } from '@/core/socket/useSocket';
import { catchUpBadges, loadConversationBadges } from '@/messaging/loadConversations';
import { useConversationEvents } from '@/messaging/useConversationEvents';
import { loadUnreadCount } from '@/notifications/loadUnreadCount';
import { subscribeForeground } from '@/platform/appState';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/rootReducer';

/** Reloads the counts of the bell and of the messages whenever live events may have been missed. */
export function UnreadBadgesSync() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectReadyToken);
  const { status } = useSocket();
  const lastStatus = useRef(status);
  /** The auth token of the refresh that is in flight. */
  const running = useRef('');
  useConversationEvents();

  const refresh = useEffectEvent(async (loadBadges = catchUpBadges) => {
    if (!token || running.current === token) return;
    running.current = token;
    await Promise.all([dispatch(loadUnreadCount(token)), dispatch(loadBadges(token))]);
    if (running.current === token) running.current = '';
  });

  useEffect(() => {
    if (!token) return undefined;
    void refresh(loadConversationBadges);
    return subscribeForeground((isBack) => void (isBack && refresh()));
  }, [token]);

  useEffect(() => {
    const isFirst = lastStatus.current === 'connecting';
    if (status === 'connected' && lastStatus.current !== status)
      void refresh(isFirst ? loadConversationBadges : catchUpBadges);
    lastStatus.current = status;
  }, [status]);

  return null;
}

function selectReadyToken(state: RootState): string {
  const { isLoggedIn, storeInitStatus } = state.auth;
  return (isLoggedIn && storeInitStatus === ProcessStatusEnum.COMPLETED && selectAuthToken(state)) || '';
}
