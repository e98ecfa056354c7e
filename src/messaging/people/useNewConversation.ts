/*
 * Holds what the new conversation screen needs: the people picker, the group name and the action
 * that creates the chat. The picks decide between direct chat and group on each render; the action
 * passes their ids on, waits for the conversation's id and then replaces this screen with the
 * chat.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { SAFE_TO_REPEAT } from '@/core/api/doubts';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { MAX_GROUP_NAME } from '@/messaging/chatTypes';
import { conversationRoute } from '@/messaging/messagingRoutes';
import { useStartConversation } from '@/messaging/useStartConversation';

import { usePeoplePicker } from './usePeoplePicker';

/** One picked player makes a direct chat; two or more make a group. */
export function useNewConversation() {
  const people = usePeoplePicker();
  const startConversation = useStartConversation();
  const whenInFront = useWhenInFront();
  const [groupName, setGroupName] = useState('');
  const ids = people.picked.map(({ id }) => id);
  const isGroup = ids.length > 1;

  const create = useAction(
    async () => {
      // Trimming comes first, so leading spaces don't use up the length limit.
      const name = groupName.trim().slice(0, MAX_GROUP_NAME);
      // A blank name, or one typed before the picks fell back to one, is sent as undefined.
      const id = await startConversation(ids, (isGroup && name) || undefined);
      // Replacing keeps this form out of the way when the player goes back from the chat.
      whenInFront(() => router.replace(conversationRoute(id)));
    },
    { unconfirmed: SAFE_TO_REPEAT, fallback: "Couldn't start the conversation." },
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
