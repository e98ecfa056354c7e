import { createSelector } from '@reduxjs/toolkit';
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { selectUserId } from '@/core/auth/userId';
import { useSocket } from '@/core/socket/useSocket';
import { backOff } from '@/core/time/backOff';
import { isOnline, subscribeNetwork } from '@/platform/network';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { conversationAdapter, groupChatAdapter } from './threadAdapters';
import { isWaiting } from './threadOutbox';
import { openThread } from './useThread';

const WAITS_MS = [1000, 30_000, 60_000, 120_000, 300_000] as const;

/**
 * Names the chats in which messages wait to be sent. It also changes when such a chat is opened or has loaded, which is a
 * reason to try again.
 */
const selectUnsent = createSelector([conversationAdapter.threadsOf, groupChatAdapter.threadsOf], (...areas) =>
  areas
    .flatMap((threads) => Object.entries(threads))
    .filter(([, thread]) => thread?.messages.some(isWaiting))
    .map(([id, thread]) => `${id} ${thread?.status}`)
    .join(),
);

/**
 * Sends what waits in any chat, open or not: soon after the connection is back, and at longer and longer intervals while
 * the service takes nothing. The signed-in area's layout does this for all screens.
 */
export function useUnsentMessages(): void {
  const store = useAppStore();
  const { status } = useSocket();
  const online = useSyncExternalStore(subscribeNetwork, isOnline);
  const unsent = useAppSelector(selectUnsent);

  const sendAll = useEffectEvent(() => {
    const state = store.getState();
    const session = { token: selectAuthToken(state) || '', myId: selectUserId(state) };
    for (const adapter of [conversationAdapter, groupChatAdapter])
      for (const [threadId, thread] of Object.entries(adapter.threadsOf(state)))
        // A post that is still running takes the others along. Behind one that hangs, each further try would hold up Send.
        if (!thread?.messages.some(({ _status }) => _status === 'sending'))
          void openThread(store, { adapter, threadId, ...session }).sendWaiting();
  });
  // Each change of it starts the waits over.
  const occasion = unsent && online ? `${status} ${unsent}` : '';
  useEffect(() => (occasion ? backOff(sendAll, WAITS_MS) : undefined), [occasion]);
}
