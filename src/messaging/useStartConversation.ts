import { createSendOrFind } from '@/core/api/sendOrFind';
import { selectAuthToken } from '@/core/auth/authSlice';
import { sessionUserId } from '@/core/auth/sessionEpoch';
import { useAppSelector, useAppStore } from '@/store/hooks';

import type { Conversation } from './chatTypes';
import { upsertConversation } from './conversationsSlice';
import { createConversation, fetchConversations, type NewConversation } from './messagingApi';

/** The key is the other players, and the name if the group got one. */
const groupChats = createSendOrFind<Conversation>({
  keepAs: 'group-chat',
  idOf: (chat) => chat.id,
  timeOf: (chat) => chat.created,
  isMade({ type, name, participants }, key) {
    const others = (participants ?? []).map(({ user_id }) => user_id).filter((id) => id !== sessionUserId());
    return type === 'group' && [groupKey(others), groupKey(others, name)].includes(key);
  },
});

const groupKey = (userIds: readonly string[], name?: string | null) => JSON.stringify([[...userIds].sort(), name]);

/** Opens chats with other players. */
export function useStartConversation() {
  const store = useAppStore();
  const token = useAppSelector(selectAuthToken) || '';
  const create = async (body: NewConversation) => (await createConversation(body, token)).data;

  async function openGroup(userIds: readonly string[], name?: string): Promise<Conversation> {
    const { made } = await groupChats.run({
      key: groupKey(userIds, name),
      send: () => create({ type: 'group', participant_user_ids: userIds, name }),
      load: async () => (await fetchConversations(token)).data.conversations,
      shown: Object.values(store.getState().conversations.byId),
    });
    return made;
  }

  /** One player gets a direct chat, the one that is there already if there is one; several get a new group. */
  return async (userIds: readonly string[], name?: string): Promise<string> => {
    const isGroup = userIds.length > 1;
    const chat = await (isGroup ? openGroup(userIds, name) : create({ type: 'direct', participant_user_ids: userIds }));
    store.dispatch(upsertConversation(chat));
    return chat.id;
  };
}
