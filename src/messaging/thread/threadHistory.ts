import type { UnknownAction } from '@reduxjs/toolkit';

import { withLoadRetry } from '@/core/api/loadRetry';
import { messageOf } from '@/core/api/messageOf';
import { validRows } from '@/core/api/schemas';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { cacheGet, cacheSet } from '@/core/device/appCache';
import { ProcessStatusEnum } from '@/core/enums';
import { isServerRow, newestServerRow, oldestCursor } from '@/messaging/chatRows';
import { type ChatRow, chatRow } from '@/messaging/chatTypes';

import { inTurn } from './inTurn';
import type { ThreadContext } from './threadAdapters';

/**
 * By thread and for each running load, the changes to rows since its request left. A load can outlast its screen, and the
 * thread be open again when the answer comes.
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

  /** A slow page holds rows as they were before an edit, a removal or a delete, so those are applied again after it. */
  const keepingChanges = (load: () => Promise<void>) => async () => {
    const changes: UnknownAction[] = [];
    changesDuringLoads.add(changes);
    try {
      await load();
    } finally {
      changesDuringLoads.delete(changes);
      for (const change of changes) dispatch(change);
    }
  };

  const loadNewest = keepingChanges(async () => {
    const epoch = sessionEpoch();
    const heldUntil = newestServerRow(read().messages);
    try {
      const page = await adapter.fetchPage(threadId, token);
      dispatch(actions.setMessageHistory({ threadId, ...page, heldUntil }));
      void cacheSet(cacheKey, page.messages, epoch);
    } catch (failure) {
      await showWhatIsLeft(messageOf(failure) ?? adapter.loadError);
      throw failure;
    }
  });

  async function showWhatIsLeft(error: string): Promise<void> {
    if (read().messages.some(isServerRow)) return dispatch(actions.markStale({ threadId }));
    const saved = (await cacheGet(cacheKey))?.value;
    const messages = validRows(chatRow, Array.isArray(saved) ? saved : []);
    if (messages.length > 0) dispatch(actions.showSavedMessages({ threadId, messages }));
    else dispatch(actions.setMessageStreamStatus({ threadId, status: ProcessStatusEnum.COMPLETED, error }));
  }

  /** Brings whatever was missed: new rows, and changes to those that are held. */
  async function catchUp(): Promise<void> {
    if (threadId && token) await withLoadRetry(() => queue(loadNewest)).catch(() => undefined);
  }

  function refresh(): Promise<void> {
    dispatch(actions.setMessageStreamStatus({ threadId, status: ProcessStatusEnum.PROCESSING }));
    return catchUp();
  }

  /** Pages on until a page brings a row that the screen shows, none is left, or a load fails. */
  async function loadOlder(isShown: (row: ChatRow) => boolean): Promise<void> {
    const { messages, hasMore, loadingOlder } = read();
    const cursor = oldestCursor(messages);
    if (loadingOlder || !hasMore || !cursor) return;
    dispatch(actions.setLoadingOlder({ threadId, loading: true }));
    const page = await adapter.fetchPage(threadId, token, cursor).catch(() => null);
    if (!page) return dispatch(actions.setLoadingOlder({ threadId, loading: false }));
    dispatch(actions.prependOlderMessages({ threadId, ...page, beforeId: cursor.before_id }));
    const hasMoved = oldestCursor(read().messages)?.before_id !== cursor.before_id;
    if (hasMoved && !page.messages.some(isShown)) await loadOlder(isShown);
  }

  /** Call it when the reader leaves the newest row, and when they are back. */
  function setReadBack(isReadBack: boolean): void {
    dispatch(actions.setReadBack({ threadId, isReadBack }));
    if (!isReadBack && read().isBehind) void catchUp();
  }

  return {
    refresh,
    catchUp,
    setReadBack,
    loadOlder: (isShown: (row: ChatRow) => boolean) => keepingChanges(() => loadOlder(isShown))(),
    dispatchChange,
  };
}
