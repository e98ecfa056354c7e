import type { Dispatch } from '@reduxjs/toolkit';

import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { withLoadRetry } from '@/core/api/loadRetry';

import { fetchUnreadCount } from './notificationsApi';
import { setUnreadCount, type NotificationsState, unreadCountFailed } from './notificationsSlice';
import { allMarksSent } from './readMarks';

type GetState = () => { readonly notifications: NotificationsState };

export const latestUnreadCount = createLatestLoad<Awaited<ReturnType<typeof fetchUnreadCount>>>();

/** A thunk that puts the service's unread total on the badges. It never rejects: a failure marks the total as stale. */
export const loadUnreadCount =
  (token: string, how: LoadHow = 'reload') =>
  async (dispatch: Dispatch, getState: GetState) => {
    if (!token) return;
    const failure = await latestUnreadCount[how]({
      async send() {
        // A total can't be corrected by marks that the service may or may not have counted.
        await allMarksSent();
        return withLoadRetry(() => fetchUnreadCount(token));
      },
      held: () => getState().notifications.unreadCount,
      take: ({ data }) => dispatch(setUnreadCount(data.unread_count)),
    });
    if (failure) dispatch(unreadCountFailed());
  };
