import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { latestAnswer } from '@/core/api/latestAnswer';
import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { useLiveNotifications } from '@/notifications/live/useLiveNotifications';
import { loadUnreadCount } from '@/notifications/loadUnreadCount';
import {
  fetchNotifications,
  markAllNotificationsRead,
  markNotificationRead,
  type NotificationQuery,
} from '@/notifications/notificationsApi';
import { notificationsSlice } from '@/notifications/notificationsSlice';
import type { NotificationCategory } from '@/notifications/notificationTypes';
import { useAppSelector, useAppStore } from '@/store/hooks';

export type NotificationFilter = { readonly category?: NotificationCategory; readonly unreadOnly?: boolean };

/** The filter whose first page is held, and whether that page still is the newest. */
type Listed = { readonly query: NotificationQuery; readonly isCurrent: () => boolean };

const PAGE_SIZE = 30;
const { actions } = notificationsSlice;
const beginFirstPage = latestAnswer();

/** The player's notifications, page by page. They live in the store, so the list opens with what it showed last. */
export function useNotifications({ category, unreadOnly = false }: NotificationFilter = {}) {
  const { dispatch, getState } = useAppStore();
  const token = useAppSelector(selectAuthToken) ?? '';
  const { byId, ids, unreadCount, loading, loadError, hasMore } = useAppSelector((state) => state.notifications);
  const listed = useRef<Listed | null>(null);
  const [loadingMore, setLoadingMore] = useState(false);
  useLiveNotifications();

  const refreshUnread = () => dispatch(loadUnreadCount(token));

  async function refresh(extra?: NotificationQuery): Promise<void> {
    if (!token) return;
    const query = { category, unread: unreadOnly || undefined, limit: PAGE_SIZE, ...extra };
    const isLatest = beginFirstPage();
    dispatch(actions.setLoading(true));
    void refreshUnread();
    const outcome = await fetchNotifications(token, query).then(
      ({ data }) => actions.setNotifications(data.notifications),
      (failure) => actions.setLoadError(messageOf(failure) ?? "Couldn't load notifications."),
    );
    if (!isLatest()) return;
    // After a failed refresh the rows held so far can still be continued.
    const held = actions.setNotifications.match(outcome) ? query : listed.current?.query;
    listed.current = held ? { query: held, isCurrent: isLatest } : null;
    dispatch(outcome);
  }

  async function loadMore(extra?: NotificationQuery): Promise<void> {
    const { oldestCreated: before, hasMore } = getState().notifications;
    const list = listed.current;
    if (!before || !hasMore || !list?.isCurrent()) return;
    setLoadingMore(true);
    const page = await fetchNotifications(token, { ...list.query, before, ...extra }).catch(() => null);
    setLoadingMore(false);
    if (page && list.isCurrent()) dispatch(actions.appendNotifications(page.data.notifications));
  }

  async function markRead(id: string): Promise<void> {
    const before = getState().notifications.byId[id];
    if (!token || !before) return;
    const hasLeft = watchSession();
    dispatch(actions.markRead({ id, isRead: true }));
    await markNotificationRead(id, token).catch(() => {
      if (hasLeft()) return;
      dispatch(actions.markRead({ id, isRead: before.is_read }));
      // Only the answer may have been lost, or the row may have left the list meanwhile.
      void refreshUnread();
    });
  }

  async function markAllRead(): Promise<void> {
    if (!token) return;
    dispatch(actions.markAllRead());
    const hasLeft = watchSession();
    await markAllNotificationsRead(token).catch(() => {
      if (hasLeft()) return;
      // The filter may have changed meanwhile. A first page that is on its way brings the true marks anyway.
      const list = listed.current;
      void (list?.isCurrent() ? refresh(list.query) : refreshUnread());
    });
  }

  const loadFirstPage = useEffectEvent((filter: NotificationQuery) => {
    listed.current = null;
    void refresh(filter);
  });
  // Before the first paint, which would otherwise claim that there are no notifications.
  useLayoutEffect(() => {
    if (token) loadFirstPage({ category, unread: unreadOnly || undefined });
  }, [token, category, unreadOnly]);

  const items = ids
    .flatMap((id) => byId[id] ?? [])
    .filter((item) => (!category || item.category === category) && !(unreadOnly && item.is_read));

  return {
    items,
    unreadCount,
    loading,
    loadError,
    hasMore,
    loadingMore,
    refresh,
    loadMore,
    markRead,
    markAllRead,
    refreshUnread,
  };
}
