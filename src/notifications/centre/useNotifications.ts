import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { selectAuthToken } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { useReconnect } from '@/core/socket/useSocket';
import { useOnFocus } from '@/kit/data/useOnFocus';
import { latestUnreadCount, loadUnreadCount } from '@/notifications/loadUnreadCount';
import {
  fetchNotifications,
  markAllNotificationsRead,
  markNotificationRead,
  type NotificationQuery,
} from '@/notifications/notificationsApi';
import { notificationsSlice } from '@/notifications/notificationsSlice';
import type { AppNotification, NotificationCategory } from '@/notifications/notificationTypes';
import { sendMark, withMarks } from '@/notifications/readMarks';
import { useAppSelector, useAppStore } from '@/store/hooks';

export type NotificationFilter = { readonly category?: NotificationCategory; readonly unreadOnly?: boolean };

const PAGE_SIZE = 30;
const { actions } = notificationsSlice;
const latestPage = createLatestLoad<readonly AppNotification[]>();
/**
 * What the held rows are a list of, so that they can be continued. Not a screen's own: a mark can be answered when the
 * list is open anew with another filter.
 */
const listed: { query: NotificationQuery | null } = { query: null };

/** The player's notifications, page by page. They live in the store, so the list opens with what it showed last. */
export function useNotifications({ category, unreadOnly = false }: NotificationFilter = {}) {
  const { dispatch, getState } = useAppStore();
  const token = useAppSelector(selectAuthToken) ?? '';
  const { byId, ids, unreadCount, loading, loadError, hasMore } = useAppSelector((state) => state.notifications);
  /** The latest `catchUp`. An older page that is asked for during it waits, or it would take its place. */
  const caughtUp = useRef<Promise<unknown> | null>(null);
  const [loadingMore, setLoadingMore] = useState(false);

  const refreshUnread = () => dispatch(loadUnreadCount(token));

  /** Loads one page. A first page drops an older one that is on its way. */
  const loadPage = (how: LoadHow, query: NotificationQuery, take: (page: readonly AppNotification[]) => void) =>
    latestPage[how]({
      key: JSON.stringify(query),
      send: async () => (await fetchNotifications(token, query)).data.notifications,
      held: () => getState().notifications.byId,
      take: (page) => take(withMarks(page)),
    });

  async function refresh(extra?: NotificationQuery): Promise<void> {
    if (!token) return;
    const query = { category, unread: unreadOnly || undefined, limit: PAGE_SIZE, ...extra };
    dispatch(actions.setLoading(true));
    void refreshUnread();
    const failure = await loadPage('reload', query, (page) => {
      listed.query = query;
      dispatch(actions.setNotifications(page));
    });
    if (failure) dispatch(actions.setLoadError(failure.message ?? "Couldn't load notifications."));
  }

  /** Brings in what came while no live event could arrive, without a spinner. */
  async function catchUp(how: LoadHow = 'reload'): Promise<void> {
    const query = listed.query;
    if (!query || !token) return refresh();
    caughtUp.current = loadPage(how, query, (page) => dispatch(actions.renewFirstPage(page)));
    await caughtUp.current;
  }
  useOnFocus((isReturn) => void (isReturn && catchUp('freshen')));
  useReconnect(() => catchUp());

  async function loadMore(extra?: NotificationQuery): Promise<void> {
    await caughtUp.current;
    const { oldestCreated: before, hasMore, loading: isReplacing } = getState().notifications;
    if (!before || !hasMore || isReplacing || !listed.query) return;
    setLoadingMore(true);
    const query = { ...listed.query, before, ...extra };
    await loadPage('ensure', query, (page) => dispatch(actions.appendNotifications(page)));
    setLoadingMore(false);
  }

  async function markRead(id: string): Promise<void> {
    const before = getState().notifications.byId[id];
    if (!token || !before) return;
    const hasSessionEnded = watchSession();
    dispatch(actions.markRead({ id, isRead: true }));
    const isSaved = await saveMark((row) => row.id === id, markNotificationRead(id, token));
    if (isSaved || hasSessionEnded()) return;
    dispatch(actions.markRead({ id, isRead: before.is_read }));
    // Only the answer may have been lost, or the row may have left the list meanwhile.
    void refreshUnread();
    if (listed.query) void catchUp();
  }

  async function markAllRead(): Promise<void> {
    if (!token) return;
    const { ids, byId } = getState().notifications;
    const newest = byId[ids[0] ?? '']?.created ?? '';
    dispatch(actions.markAllRead());
    const hasSessionEnded = watchSession();
    const isSaved = await saveMark(({ created }) => created <= newest, markAllNotificationsRead(token));
    const { unreadCount, loading: isReloading } = getState().notifications;
    // Only the service knows which of those that came meanwhile it has marked too.
    if ((isSaved && unreadCount === 0) || hasSessionEnded()) return;
    // A first page that is on its way brings the true marks anyway.
    void (listed.query && !isReloading ? refresh(listed.query) : refreshUnread());
  }

  const loadFirstPage = useEffectEvent((filter: NotificationQuery) => {
    listed.query = null;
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
  };
}

async function saveMark(...mark: Parameters<typeof sendMark>): Promise<boolean> {
  const isSaved = await sendMark(...mark);
  // What was asked for before the service had the mark may lack it.
  latestPage.outdate();
  latestUnreadCount.outdate();
  return isSaved;
}
