import { createSelector } from '@reduxjs/toolkit';
import { useEffect } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { timeOf } from '@/core/time/durations';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/rootReducer';

import type { Conversation } from './chatTypes';
import { upsertConversation } from './conversationsSlice';
import { loadConversations } from './loadConversations';
import { createConversation, type NewConversation } from './messagingApi';
import { useConversationEvents } from './useConversationEvents';

/** The held conversations, the one with the latest message first. */
const selectConversations = createSelector(
  ({ conversations }: RootState) => conversations.byId,
  (byId) => Object.values(byId).sort((a, b) => newerFirst(a, b, 'last_message_at') || newerFirst(a, b, 'created')),
);

/** The player's conversations: loaded on mount and kept current while mounted. */
export function useConversations() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) || '';
  const conversations = useAppSelector(selectConversations);
  const status = useAppSelector((state) => state.conversations.listStatus);
  const error = useAppSelector((state) => state.conversations.listError);

  useConversationEvents();
  useEffect(() => void dispatch(loadConversations(token)), [dispatch, token]);

  async function create(body: NewConversation): Promise<Conversation | null> {
    if (!token || !body.participant_user_ids[0]) return null;
    const { conversation } = (await createConversation(body, token)).data;
    if (conversation) dispatch(upsertConversation(conversation));
    return conversation ?? null;
  }

  return {
    conversations,
    status,
    error,
    refresh: () => dispatch(loadConversations(token)),
    /** The service answers with the existing conversation when there is one. */
    createOrOpenDirect: (userId: string) => create({ type: 'direct', participant_user_ids: [userId] }),
    createGroup: (userIds: readonly string[], name?: string) =>
      create({ type: 'group', participant_user_ids: userIds, name }),
  };
}

function newerFirst(a: Conversation, b: Conversation, field: 'last_message_at' | 'created'): number {
  return (timeOf(b[field]) ?? 0) - (timeOf(a[field]) ?? 0);
}
