import { router } from 'expo-router';
import { useState } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { compareNames } from '@/core/text/compareNames';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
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
import { personName } from '@/messaging/people/PickRow';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

type Answer = { readonly data: { readonly conversation?: Conversation | null } };

/** A conversation's record, and what its members and admins can do with it. */
export function useConversationInfo(conversationId: string) {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) || '';
  const held = useAppSelector((state) => state.conversations.byId[conversationId]);
  // Its own copy: after leaving, the store has none while the screen still slides away.
  const [conversation, setConversation] = useState(held);
  const [actionError, setActionError] = useState<string | null>(null);
  const [busyIds, setBusyIds] = useState<readonly string[]>([]);
  const [isAdding, setAdding] = useState(false);

  function take(answer: Answer): Answer {
    const { conversation: fresh } = answer.data;
    if (fresh) {
      setConversation(fresh);
      dispatch(upsertConversation(fresh));
    }
    return answer;
  }

  const load = useLoad(() => fetchConversation(conversationId, token).then(take), [conversationId], {
    fallback: "Couldn't load this conversation.",
  });

  async function modify(userId: string, action: MemberAction) {
    setActionError(null);
    setBusyIds((ids) => [...ids, userId]);
    await modifyConversationMember(conversationId, userId, action, token).then(take, (failure) =>
      setActionError(messageOf(failure) ?? `Couldn't ${action} member.`),
    );
    setBusyIds((ids) => ids.filter((id) => id !== userId));
  }

  const add = useAction(
    async (userIds: readonly string[]) => {
      setActionError(null);
      take(await addConversationMembers(conversationId, userIds, token));
      setAdding(false);
    },
    { fallback: "Couldn't add members.", onFailure: (_failure, text) => setActionError(text) },
  );

  const leave = useAction(
    async () => {
      setActionError(null);
      await leaveConversation(conversationId, token);
      dispatch(removeConversation({ conversationId }));
      router.dismissTo(MESSAGES_ROUTE);
    },
    { fallback: "Couldn't leave the group.", onFailure: (_failure, text) => setActionError(text) },
  );

  const isGroup = conversation?.type === 'group';
  const canLeave = isGroup && !conversation.is_default_community;
  return {
    conversation,
    load,
    actionError,
    members: isGroup ? [...(conversation.participants ?? [])].sort(adminsThenNames) : [],
    canLeave,
    canManage: canLeave && conversation.my_role === 'admin',
    busyIds,
    isAdding,
    setAdding,
    add,
    isLeaving: leave.busy,
    changeMember(member: ConversationParticipant, action: MemberAction) {
      const run = () => void modify(member.user_id, action);
      if (action === 'promote') return run();
      const name = personName(member);
      ask(
        'Are you sure?',
        action === 'demote' ? `Remove admin rights from ${name}?` : `Remove ${name} from this group?`,
        'Confirm',
        run,
      );
    },
    askToLeave: () =>
      ask(
        'Leave this group?',
        'You will stop receiving messages from this group. You can be added back by an admin.',
        'Leave',
        leave.run,
      ),
  };
}

function ask(title: string, question: string, yes: string, onPress: () => void): void {
  Alert.alert(title, question, [
    { text: 'Cancel', style: 'cancel' },
    { text: yes, style: 'destructive', onPress },
  ]);
}

function adminsThenNames(a: ConversationParticipant, b: ConversationParticipant): number {
  return (
    Number(b.role === 'admin') - Number(a.role === 'admin') || compareNames(a.display_name ?? '', b.display_name ?? '')
  );
}
