/*
 * Keeps one conversation's record current and offers adding, changing and removing members, and
 * leaving. The store is the source: loads and answers write to it, and the selector brings the
 * result back to the screen. Every action clears the shared actionError first and sets it again on
 * failure. Adding and leaving can check after a failure whether the server did the work anyway, by
 * loading the record again.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { messageOf } from '@/core/api/messageOf';
import { selectAuthToken } from '@/core/auth/authSlice';
import { compareNames } from '@/core/text/compareNames';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import type { ConversationParticipant } from '@/messaging/chatTypes';
import { removeConversation, upsertConversation } from '@/messaging/conversationsSlice';
import { loadConversation } from '@/messaging/loadConversations';
import {
  addConversationMembers,
  leaveConversation,
  type MemberAction,
  modifyConversationMember,
} from '@/messaging/messagingApi';
import { MESSAGES_ROUTE } from '@/messaging/messagingRoutes';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { askFirst } from './askFirst';

export type ConversationInfo = ReturnType<typeof useConversationInfo>;

/** A conversation's record, and what its members and admins can do with it. */
export function useConversationInfo(conversationId: string) {
  const { dispatch, getState } = useAppStore();
  const whenInFront = useWhenInFront();
  const token = useAppSelector(selectAuthToken) || '';
  const held = useAppSelector((state) => state.conversations.byId[conversationId]);
  // The last one that the store held: after leaving, it has none while the screen still slides away.
  const [conversation, setConversation] = useState(held);
  // Setting state while rendering makes React render again at once with the new record. The
  // comparison stops that from looping, and the test for held keeps the last record when the store
  // drops its own.
  if (held && held !== conversation) setConversation(held);
  const [actionError, setActionError] = useState<string | null>(null);
  const [isAdding, setAdding] = useState(false);

  // The failure comes back as a value and is thrown here, so that useLoad and the rechecks see a
  // rejection. Members are read through getState because held still belongs to the render that
  // made this function.
  async function fetchMembers() {
    const failure = await dispatch(loadConversation(conversationId, token));
    if (failure) throw failure;
    return { data: getState().conversations.byId[conversationId]?.participants ?? [] };
  }

  const load = useLoad(fetchMembers, [conversationId], { fallback: "Couldn't load this conversation." });

  // An answer without a conversation leaves the store as it is.
  function take({ data }: Awaited<ReturnType<typeof addConversationMembers>>): void {
    if (data.conversation) dispatch(upsertConversation(data.conversation));
  }

  const add = useAction(
    async (userIds: readonly string[]) => {
      setActionError(null);
      take(await addConversationMembers(conversationId, userIds, token));
      setAdding(false);
    },
    {
      fallback: "Couldn't add members.",
      async recheck(userIds) {
        const { data: members } = await fetchMembers();
        // All the requested people must be members; if one is missing, the recheck gives false and
        // the sheet stays open. Otherwise it hands back the step that closes it.
        const areIn = userIds.every((id) => members.some(({ user_id }) => user_id === id));
        return areIn && (() => setAdding(false));
      },
      onFailure: (_failure, text) => setActionError(text),
    },
  );

  // The record goes from the store at once, but the navigation waits until whenInFront runs it.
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
        // A load that succeeds means the user is still in the group. A 403 or 404 means they are
        // out; any other failure proves nothing and counts as still in.
        const isOut = await fetchMembers().then(
          () => false,
          ({ http_status }: ApiFailure) => http_status === 403 || http_status === 404,
        );
        return isOut && leaveScreen;
      },
      onFailure: (_failure, text) => setActionError(text),
    },
  );

  const isGroup = conversation?.type === 'group';
  // The default community cannot be left, and as canManage builds on this, not even its admins get
  // the manage actions.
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
      // The failure handler is the second argument of then, so it sees only a failed request, not
      // an error thrown by take. Without a message from the server, a failed promotion reads
      // "Couldn't promote member."
      await change.then(take, (failure: ApiFailure) => {
        throw { ...failure, message: messageOf(failure) ?? `Couldn't ${action} member.` } satisfies ApiFailure;
      });
    },
    /** Loads the record, and tells whether it shows the change. */
    async isChanged(userId: string, action: MemberAction) {
      const member = (await fetchMembers()).data.find(({ user_id }) => user_id === userId);
      // For a promotion the member must now be an admin, for a demotion not. Someone no longer in
      // the list therefore passes as demoted and as removed, but not as promoted.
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

/**
 * With an admin as a and a plain member as b the difference is 0 - 1 = -1, which puts the admin
 * first. Equal roles give 0 and fall through to the names, where a missing name counts as empty.
 */
function adminsThenNames(a: ConversationParticipant, b: ConversationParticipant): number {
  return (
    Number(b.role === 'admin') - Number(a.role === 'admin') || compareNames(a.display_name ?? '', b.display_name ?? '')
  );
}
