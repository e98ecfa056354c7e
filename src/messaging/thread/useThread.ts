import { useEffect, useMemo, useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { selectUserId } from '@/core/auth/userId';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { AppStore } from '@/store/makeStore';

import type { ThreadAdapter, ThreadContext } from './threadAdapters';
import { threadChanges } from './threadChanges';
import { threadHistory } from './threadHistory';
import { threadOutbox } from './threadOutbox';
import { EMPTY_THREAD } from './threadReducers';
import { useChatCatchUp } from './useChatCatchUp';
import { useTypingTracker } from './useTyping';

/** What the thread screen needs; `useConversation` and `useGroupChat` each give one. */
export type ThreadController = ReturnType<typeof useThread> & { readonly notifyTyping: (isTyping: boolean) => void };

/** Keeps one thread loaded and complete, and sends into it. The caller joins its room and hands the events to `live`. */
export function useThread(adapter: ThreadAdapter, threadId: string) {
  const store = useAppStore();
  const token = useAppSelector(selectAuthToken) || '';
  const myId = useAppSelector(selectUserId);
  const state = useAppSelector((root) => adapter.threadsOf(root)[threadId] ?? EMPTY_THREAD);
  // Not for speed: the operations hold their queues, and a new set loads the thread again.
  const operations = useMemo(
    () => openThread(store, { adapter, threadId, token, myId }),
    [store, adapter, threadId, token, myId],
  );

  // The same chat may also lie below, with its reader at another row.
  const [isReadBack, setReadBack] = useState(false);
  useEffect(() => (isReadBack ? operations.keepPlace() : undefined), [isReadBack, operations]);

  useEffect(() => operations.showLoading(), [operations]);
  const hasFailed = state.stale || state.error !== null;
  const { isBehind, onJoin } = useChatCatchUp(operations.catchUp, hasFailed);

  return {
    ...state,
    ...operations,
    ...useTypingTracker(myId),
    token,
    myId,
    rowType: adapter.rowType,
    /** What came while nobody listened is still being loaded, or that has failed. */
    mayLackRows: isBehind || hasFailed,
    /** The reader has scrolled away from the newest row. */
    isReadBack,
    setReadBack,
    /** Call it each time the room is joined: a row stored since the last page arrived as neither page nor event. */
    onJoin,
  };
}

/** What can be done in one thread, whether its screen is open or not. */
export function openThread(store: AppStore, thread: Omit<ThreadContext, 'read' | 'dispatch'>) {
  const hasSessionEnded = watchSession();
  const context: ThreadContext = {
    ...thread,
    read: () => (!hasSessionEnded() && thread.adapter.threadsOf(store.getState())[thread.threadId]) || EMPTY_THREAD,
    dispatch: (action) => void (hasSessionEnded() || store.dispatch(action)),
  };
  const { dispatchChange, ...history } = threadHistory(context);
  return { ...history, ...threadOutbox(context, dispatchChange), ...threadChanges(context, dispatchChange) };
}
