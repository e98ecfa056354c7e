import { createSelector } from '@reduxjs/toolkit';
import { useRef, useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { useReconnect } from '@/core/socket/useSocket';
import { timeOf } from '@/core/time/durations';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/rootReducer';

import type { Conversation } from './chatTypes';
import { loadConversations } from './loadConversations';
import { useConversationEvents } from './useConversationEvents';

/** The held conversations, the one with the latest message first. */
const selectConversations = createSelector(
  ({ conversations }: RootState) => conversations.byId,
  (byId) => Object.values(byId).sort((a, b) => newerFirst(a, b, 'last_message_at') || newerFirst(a, b, 'created')),
);

/** The rows of a list of conversations: loaded when they show, and kept current while mounted. */
export function useConversations() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) || '';
  const conversations = useAppSelector(selectConversations);
  const status = useAppSelector((state) => state.conversations.listStatus);
  const error = useAppSelector((state) => state.conversations.listError);
  useConversationEvents();

  // Events are lost while the connection is down. A list that another screen covers waits with its reload, which can be
  // megabytes.
  const [reconnections, setReconnections] = useState(0);
  const loadedAfter = useRef(-1);
  useReconnect(() => setReconnections((count) => count + 1));
  useWhileFocused(() => {
    if (!token || loadedAfter.current === reconnections) return;
    loadedAfter.current = reconnections;
    void dispatch(loadConversations(token));
  }, [token, reconnections]);

  return { conversations, status, error, refresh: () => dispatch(loadConversations(token)) };
}

function newerFirst(a: Conversation, b: Conversation, field: 'last_message_at' | 'created'): number {
  return (timeOf(b[field]) ?? 0) - (timeOf(a[field]) ?? 0);
}
