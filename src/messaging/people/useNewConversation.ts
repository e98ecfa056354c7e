import { router } from 'expo-router';
import { useState } from 'react';

import { useAction } from '@/kit/data/useAction';
import { MAX_GROUP_NAME } from '@/messaging/chatTypes';
import { conversationRoute } from '@/messaging/messagingRoutes';
import { useConversations } from '@/messaging/useConversations';

import { usePeoplePicker } from './usePeoplePicker';

/** One picked player makes a direct chat; two or more make a group. */
export function useNewConversation() {
  const people = usePeoplePicker();
  const { createOrOpenDirect, createGroup } = useConversations();
  const [groupName, setGroupName] = useState('');
  const ids = people.picked.map(({ id }) => id);
  const isGroup = ids.length > 1;

  const create = useAction(
    async () => {
      const name = groupName.trim().slice(0, MAX_GROUP_NAME) || undefined;
      const made = await (isGroup ? createGroup(ids, name) : createOrOpenDirect(ids[0] ?? ''));
      if (!made?.id) throw new Error("Couldn't start the conversation. Try again.");
      router.replace(conversationRoute(made.id));
    },
    { fallback: "Couldn't start the conversation." },
  );

  const directLabel = ids.length === 1 ? 'Start direct chat' : 'Pick at least one person';
  return {
    people,
    isGroup,
    groupName,
    setGroupName,
    create,
    createLabel: isGroup ? `Create group · ${ids.length}` : directLabel,
  };
}
