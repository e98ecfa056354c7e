import { useRef, useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { useReconnect } from '@/core/socket/useSocket';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { loadConversations } from './loadConversations';
import { selectConversations } from './selectConversations';

/** The rows of a list of conversations, loaded when they show. */
export function useConversations() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) || '';
  const conversations = useAppSelector(selectConversations);
  const status = useAppSelector((state) => state.conversations.listStatus);
  const error = useAppSelector((state) => state.conversations.listError);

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
