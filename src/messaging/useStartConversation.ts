import { useState } from 'react';

import { createSendOrFind } from '@/core/api/sendOrFind';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useAppSelector, useAppStore } from '@/store/hooks';

import type { Conversation } from './chatTypes';
import { upsertConversation } from './conversationsSlice';
import { createConversation, fetchConversations, type NewConversation } from './messagingApi';

/** Opens chats with other players. */
export function useStartConversation() {
  const store = useAppStore();
  const token = useAppSelector(selectAuthToken) || '';
  const [groups] = useState(createSendOrFind<Conversation>);

  const create = async (body: NewConversation) => (await createConversation(body, token)).data;

  async function openGroup(userIds: readonly string[], name?: string): Promise<Conversation> {
    const known = store.getState().conversations.byId;
    return groups.run({
      key: JSON.stringify([[...userIds].sort(), name]),
      send: () => create({ type: 'group', participant_user_ids: userIds, name }),
      load: async () => (await fetchConversations(token)).data.conversations,
      isMade: (chat) =>
        chat.type === 'group' &&
        !known[chat.id] &&
        (!name || chat.name === name) &&
        chat.participants?.length === userIds.length + 1 &&
        userIds.every((id) => chat.participants?.some(({ user_id }) => user_id === id)),
    });
  }

  /** One player gets a direct chat, the one that is there already if there is one; several get a new group. */
  return async (userIds: readonly string[], name?: string): Promise<string> => {
    const isGroup = userIds.length > 1;
    const chat = await (isGroup ? openGroup(userIds, name) : create({ type: 'direct', participant_user_ids: userIds }));
    store.dispatch(upsertConversation(chat));
    return chat.id;
  };
}
