import type { UnknownAction } from '@reduxjs/toolkit';

import { isFinalRefusal } from '@/core/api/failures';
import { withLoadRetry } from '@/core/api/loadRetry';
import { messageOf } from '@/core/api/messageOf';
import { validRows } from '@/core/api/schemas';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { cacheGet, cacheSet } from '@/core/device/appCache';
import { ProcessStatusEnum } from '@/core/enums';
import { byTime, isServerRow, mergePage, oldestCursor } from '@/messaging/chatRows';
import { type ChatRow, chatRow } from '@/messaging/chatTypes';
import type { HistoryCursor } from '@/messaging/messagingApi';

import { inTurn } from './inTurn';
import type { ThreadContext } from './threadAdapters';
import type { FetchedPage } from './threadReducers';

/** A reader of older rows keeps their place unless more new ones were missed. */
const MAX_MISSED_ROWS = 500;

/**
 * By thread and for each running load, what has happened to stored rows since its request left. A load can outlast its
 * screen, and the thread be open again when the answer comes.
 */
const loadsByThread = new Map<string, Set<UnknownAction[]>>();

/** How a thread gets its rows from the service. None of these operations rejects. */
export function threadHistory({ adapter, threadId, token, read, dispatch }: ThreadContext) {
  const { actions } = adapter;
  const cacheKey = adapter.cachePrefix + threadId;
  // Loads run one at a time, so that an older answer never lands on top of a newer one.
  const queue = inTurn();
  const changesDuringLoads = loadsByThread.get(cacheKey) ?? new Set();
  loadsByThread.set(cacheKey, changesDuringLoads);

  function dispatchChange(change: UnknownAction): void {
    dispatch(change);
    for (const changes of changesDuringLoads) changes.push(change);
  }

  /** A slow page doesn't know what happened since it was asked for. So `show` applies those changes again, after the page. */
  const keepingChanges = (load: (show: (page: UnknownAction) => void) => Promise<void>) => async () => {
    const changes: UnknownAction[] = [];
    changesDuringLoads.add(changes);
    await load((page) => [page, ...changes].forEach(dispatch)).finally(() => changesDuringLoads.delete(changes));
  };

  const loadNewest = keepingChanges(async (show) => {
    const epoch = sessionEpoch();
    try {
      const page = await fetchPages(reachesReader);
      show(actions.setMessageHistory({ threadId, ...page }));
      void cacheSet(cacheKey, page.messages, epoch);
    } catch (failure) {
      const saved = read().messages.some(isServerRow) ? null : (await cacheGet(cacheKey))?.value;
      const messages = validRows(chatRow, Array.isArray(saved) ? saved : []);
      if (messages.length > 0) show(actions.setMessageHistory({ threadId, messages, hasMore: false }));
      dispatch(actions.markStale({ threadId, error: messageOf(failure) ?? adapter.loadError }));
      throw failure;
    }
  });

  /** The newest page, or the one before `cursor`, with those before it until they are enough or none is left. */
  async function fetchPages(
    isEnough: (rows: readonly ChatRow[]) => boolean,
    cursor?: HistoryCursor,
    later: readonly ChatRow[] = [],
  ): Promise<FetchedPage> {
    const page = await adapter.fetchPage(threadId, token, cursor);
    const messages = mergePage(later, page.messages);
    const next = oldestCursor(messages);
    if (!page.hasMore || !next || next.before_id === cursor?.before_id || isEnough(messages))
      return { messages, hasMore: page.hasMore };
    return fetchPages(isEnough, next, messages);
  }

  /** A reader of older rows needs all from the oldest held one on. After a great many new ones they lose their place. */
  function reachesReader(rows: readonly ChatRow[]): boolean {
    const { readersBack, messages } = read();
    const oldest = messages.find(isServerRow);
    if (readersBack === 0 || !oldest || rows.length > messages.length + MAX_MISSED_ROWS) return true;
    return rows.some((row) => byTime(row, oldest) <= 0);
  }

  /**
   * Brings whatever was missed: new rows, and changes to those that are held. Resolves with true when the service refuses
   * to show the thread.
   */
  async function catchUp(): Promise<boolean> {
    if (!threadId || !token) return false;
    return withLoadRetry(() => queue(loadNewest)).then(() => false, isFinalRefusal);
  }

  function showLoading(): void {
    dispatch(actions.setMessageStreamStatus({ threadId, status: ProcessStatusEnum.PROCESSING }));
  }

  async function refresh(): Promise<void> {
    showLoading();
    await catchUp();
  }

  /** Brings at least one row that the screen shows, if there is one. */
  const loadOlder = (isShown: (row: ChatRow) => boolean) =>
    keepingChanges(async (show) => {
      const { messages, hasMore, loadingOlder } = read();
      const cursor = oldestCursor(messages);
      if (loadingOlder || !hasMore || !cursor) return;
      dispatch(actions.setLoadingOlder({ threadId, loading: true }));
      const page = await fetchPages((rows) => rows.some(isShown), cursor).catch(() => null);
      if (page) show(actions.prependOlderMessages({ threadId, ...page, beforeId: cursor.before_id }));
      else dispatch(actions.setLoadingOlder({ threadId, loading: false }));
    })();

  return {
    showLoading,
    refresh,
    catchUp,
    /** Keeps the rows of a reader who has left the newest one, until the returned function is called. */
    keepPlace() {
      dispatch(actions.countReadersBack({ threadId, change: 1 }));
      return () => dispatch(actions.countReadersBack({ threadId, change: -1 }));
    },
    loadOlder,
    dispatchChange,
  };
}
