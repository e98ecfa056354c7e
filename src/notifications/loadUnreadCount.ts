import type { Dispatch } from '@reduxjs/toolkit';

import { latestAnswer } from '@/core/api/latestAnswer';

import { fetchUnreadCount } from './notificationsApi';
import { setUnreadCount, type NotificationsState } from './notificationsSlice';

type GetState = () => { readonly notifications: NotificationsState };

const beginLoad = latestAnswer();

/** A thunk that puts the service's unread total on the badges. It never rejects: after a failure they stay as they are. */
export const loadUnreadCount = (token: string) => async (dispatch: Dispatch, getState: GetState) => {
  if (!token) return;
  const isLatest = beginLoad();
  const held = () => getState().notifications.unreadCount;
  for (;;) {
    const before = held();
    const answer = await fetchUnreadCount(token).catch(() => null);
    if (!answer || !isLatest()) return;
    // A live notification or a read mark moved the count meanwhile, and this answer may not know of it: ask again.
    if (held() !== before) continue;
    dispatch(setUnreadCount(answer.data.unread_count));
    return;
  }
};
