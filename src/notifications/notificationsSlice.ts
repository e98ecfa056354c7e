import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

import type { AppNotification, NotificationPrefs } from './notificationTypes';

export type NotificationsState = {
  byId: Record<string, AppNotification>;
  /** Newest first. */
  ids: string[];
  /** The service's total, moved by live notifications and read marks. Pages leave it alone: they hold only a share. */
  unreadCount: number;
  /** The service was last asked for that total in vain. */
  isCountStale: boolean;
  prefs: NotificationPrefs | null;
  /** A first page is on its way. */
  loading: boolean;
  loadError: string | null;
  /** The cursor of the next older page. */
  oldestCreated: string | null;
  hasMore: boolean;
};

const initialState: NotificationsState = {
  byId: {},
  ids: [],
  unreadCount: 0,
  isCountStale: false,
  prefs: null,
  loading: false,
  loadError: null,
  oldestCreated: null,
  hasMore: true,
};

export const notificationsSlice = createSlice({
  name: 'notifications',
  initialState,
  reducers: {
    setLoading(state, { payload }: PayloadAction<boolean>) {
      state.loading = payload;
    },
    setLoadError(state, { payload }: PayloadAction<string | null>) {
      state.loadError = payload;
      state.loading = false;
    },
    setNotifications(state, { payload }: PayloadAction<readonly AppNotification[]>) {
      Object.assign(state, { byId: {}, ids: [], loading: false, loadError: null, hasMore: true });
      // Backwards, so that rows of the same moment keep the service's order.
      addPage(state, [...payload].reverse());
    },
    /** The first page again. Where it leads on to the held rows, those after it stay, and so does the reader's place. */
    renewFirstPage(state, { payload }: PayloadAction<readonly AppNotification[]>) {
      const last = state.ids.indexOf(payload.at(-1)?.id ?? '');
      const rest = last < 0 ? [] : state.ids.slice(last + 1).flatMap((id) => state.byId[id] ?? []);
      const hasMore = rest.length === 0 || state.hasMore;
      Object.assign(state, { byId: {}, ids: [], loading: false, loadError: null, hasMore });
      addPage(state, [...payload, ...rest].reverse());
    },
    appendNotifications(state, { payload }: PayloadAction<readonly AppNotification[] | null>) {
      addPage(state, payload ?? []);
      state.hasMore = Boolean(payload?.length);
    },
    /** Counts a notification once, however often it is handed over. */
    receiveNotification(state, { payload }: PayloadAction<AppNotification>) {
      const held = state.byId[payload.id];
      moveCount(state, held?.is_read ?? true, payload.is_read);
      if (held) state.byId[payload.id] = payload;
      else insert(state, payload);
    },
    markRead(state, { payload: { id, isRead } }: PayloadAction<{ readonly id: string; readonly isRead: boolean }>) {
      const held = state.byId[id];
      if (!held) return;
      moveCount(state, held.is_read, isRead);
      held.is_read = isRead;
    },
    markAllRead(state) {
      for (const held of Object.values(state.byId)) held.is_read = true;
      state.unreadCount = 0;
    },
    setUnreadCount(state, { payload }: PayloadAction<number | null | undefined>) {
      state.unreadCount = Math.max(0, payload || 0);
      state.isCountStale = false;
    },
    unreadCountFailed(state) {
      state.isCountStale = true;
    },
    setPrefs(state, { payload }: PayloadAction<NotificationPrefs | null>) {
      state.prefs = payload;
    },
  },
});

export const { receiveNotification, setUnreadCount, unreadCountFailed, setPrefs } = notificationsSlice.actions;
/** @public */
export const { setLoading, setLoadError, setNotifications, appendNotifications, markRead, markAllRead } =
  notificationsSlice.actions;
export const notificationsReducer = notificationsSlice.reducer;

function addPage(state: NotificationsState, page: readonly AppNotification[]): void {
  for (const item of page) if (!state.byId[item.id]) insert(state, item);
  state.oldestCreated = state.byId[state.ids.at(-1) ?? '']?.created || null;
}

/** Ahead of the first held notification that is as old or older. */
function insert({ byId, ids }: NotificationsState, item: AppNotification): void {
  const place = ids.findIndex((id) => (byId[id]?.created ?? '') <= item.created);
  ids.splice(place < 0 ? ids.length : place, 0, item.id);
  byId[item.id] = item;
}

function moveCount(state: NotificationsState, wasRead: boolean, isRead: boolean): void {
  state.unreadCount = Math.max(0, state.unreadCount + Number(wasRead) - Number(isRead));
}
