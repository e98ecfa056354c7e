import { router } from 'expo-router';
import { useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { compareNames } from '@/core/text/compareNames';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import type { Conversation, ConversationParticipant } from '@/messaging/chatTypes';
import { removeConversation, upsertConversation } from '@/messaging/conversationsSlice';
import {
  addConversationMembers,
  fetchConversation,
  leaveConversation,
  type MemberAction,
  modifyConversationMember,
} from '@/messaging/messagingApi';
import { MESSAGES_ROUTE } from '@/messaging/messagingRoutes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { askFirst } from './askFirst';

type Answer = { readonly data: { readonly conversation?: Conversation | null } };

export type ConversationInfo = ReturnType<typeof useConversationInfo>;

/** A conversation's record, and what its members and admins can do with it. */
export function useConversationInfo(conversationId: string) {
  const dispatch = useAppDispatch();
  const whenInFront = useWhenInFront();
  const token = useAppSelector(selectAuthToken) || '';
  const held = useAppSelector((state) => state.conversations.byId[conversationId]);
  // Its own copy: after leaving, the store has none while the screen still slides away.
  const [conversation, setConversation] = useState(held);
  const [actionError, setActionError] = useState<string | null>(null);
  const [isAdding, setAdding] = useState(false);

  function take(answer: Answer): Answer {
    const { conversation: fresh } = answer.data;
    if (fresh) {
      setConversation(fresh);
      dispatch(upsertConversation(fresh));
    }
    return answer;
  }

  const fetch = () => fetchConversation(conversationId, token).then(take);
  const load = useLoad(fetch, [conversationId], { fallback: "Couldn't load this conversation." });

  const add = useAction(
    async (userIds: readonly string[]) => {
      setActionError(null);
      take(await addConversationMembers(conversationId, userIds, token));
      setAdding(false);
    },
    {
      fallback: "Couldn't add members.",
      async recheck(userIds) {
        const members = (await fetch()).data.conversation?.participants ?? [];
        const areIn = userIds.every((id) => members.some(({ user_id }) => user_id === id));
        return areIn && (() => setAdding(false));
      },
      onFailure: (_failure, text) => setActionError(text),
    },
  );

  function leaveScreen() {
    dispatch(removeConversation({ conversationId }));
    whenInFront(() => router.dismissTo(MESSAGES_ROUTE));
  }

  const leave = useAction(
    async () => {
      setActionError(null);
      await leaveConversation(conversationId, token);
      leaveScreen();
    },
    {
      fallback: "Couldn't leave the group.",
      async recheck() {
        const isOut = await fetch().then(
          () => false,
          ({ http_status }: ApiFailure) => http_status === 403 || http_status === 404,
        );
        return isOut && leaveScreen;
      },
      onFailure: (_failure, text) => setActionError(text),
    },
  );

  const isGroup = conversation?.type === 'group';
  const canLeave = isGroup && !conversation.is_default_community;
  return {
    conversation,
    load,
    actionError,
    setActionError,
    members: isGroup ? [...(conversation.participants ?? [])].sort(adminsThenNames) : [],
    canLeave,
    canManage: canLeave && conversation.my_role === 'admin',
    isAdding,
    setAdding,
    add,
    isLeaving: leave.busy,
    async changeMember(userId: string, action: MemberAction) {
      setActionError(null);
      const change = modifyConversationMember(conversationId, userId, action, token);
      await change.then(take, (failure: ApiFailure) => {
        throw { ...failure, message: messageOf(failure) ?? `Couldn't ${action} member.` } satisfies ApiFailure;
      });
    },
    /** Loads the record, and tells whether it shows the change. */
    async isChanged(userId: string, action: MemberAction) {
      const { conversation: fresh } = (await fetch()).data;
      const member = fresh?.participants?.find(({ user_id }) => user_id === userId);
      return action === 'remove' ? !member : (member?.role === 'admin') === (action === 'promote');
    },
    askToLeave: () =>
      askFirst(
        'Leave this group?',
        'You will stop receiving messages from this group. You can be added back by an admin.',
        'Leave',
        leave.run,
      ),
  };
}

function adminsThenNames(a: ConversationParticipant, b: ConversationParticipant): number {
  return (
    Number(b.role === 'admin') - Number(a.role === 'admin') || compareNames(a.display_name ?? '', b.display_name ?? '')
  );
}
