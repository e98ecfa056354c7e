import type { Dispatch } from '@reduxjs/toolkit';

import type { ApiFailure } from '@/core/api/apiTypes';
import { createLatestLoad, type LoadHow } from '@/core/api/latestLoad';
import { withLoadRetry } from '@/core/api/loadRetry';
import { selectAuthToken } from '@/core/auth/authSlice';
import { watchSession } from '@/core/auth/sessionEpoch';
import { selectUserId } from '@/core/auth/userId';
import { elapsedSince, now } from '@/core/device/now';
import { ProcessStatusEnum } from '@/core/enums';
import type { RootState } from '@/store/rootReducer';

import type { Conversation } from './chatTypes';
import { applyReadReceipt, setConversation, setConversations, setListStatus } from './conversationsSlice';
import { fetchConversation, fetchConversations, markConversationRead } from './messagingApi';

type Thunk<Result = void> = (dispatch: Dispatch, getState: () => RootState) => Promise<Result>;

/**
 * The answer holds every member of every conversation, some 300 bytes each. For the badges alone it is loaded at most
 * so often: every five minutes for a community of 5,000, and at any time for an ordinary list.
 */
const BADGE_MS_A_MEMBER = 60;

const latestList = createLatestLoad<Awaited<ReturnType<typeof fetchConversations>>>();
/** When the newest list was asked for. */
let listAskedAt = 0;
let dueLoad: ReturnType<typeof setTimeout> | undefined;
/** By conversation: a chat and the info screen above it load the same record. */
const latestRecords = new Map<string, ReturnType<typeof createLatestLoad<Conversation | null | undefined>>>();

/**
 * A thunk that replaces the held list with the service's. It never rejects: a failure goes to `listError`. What live events
 * change meanwhile stands, so the answer needs no second request.
 */
export function loadConversations(token: string, how: LoadHow = 'reload'): Thunk {
  return async (dispatch, getState) => {
    if (!token) return;
    let before = getState().conversations;
    let leftAt = now();
    const failure = await latestList[how]({
      send() {
        dispatch(setListStatus({ status: ProcessStatusEnum.PROCESSING }));
        return withLoadRetry(() => {
          before = getState().conversations;
          leftAt = now();
          return fetchConversations(token);
        });
      },
      take({ data }) {
        listAskedAt = leftAt;
        const myUserId = selectUserId(getState());
        dispatch(setConversations({ conversations: data.conversations, before, myUserId }));
      },
    });
    if (!failure) return;
    const error = failure.message ?? "Couldn't load your messages.";
    dispatch(setListStatus({ status: ProcessStatusEnum.COMPLETED, error }));
  };
}

/** The same for the unread badges alone: a large list that was loaded a short while ago stays as it is. */
export function loadConversationBadges(token: string, how?: LoadHow): Thunk {
  return async (dispatch, getState) => {
    if (badgesDueInMs(getState()) <= 0) await loadConversations(token, how)(dispatch, getState);
  };
}

/** The same after live events may have been missed: what can't be loaded yet is loaded when it is due. */
export function catchUpBadges(token: string, how?: LoadHow): Thunk {
  return async (dispatch, getState) => {
    const askedAt = now();
    clearTimeout(dueLoad);
    const waitMs = badgesDueInMs(getState());
    if (waitMs <= 0) return loadConversations(token, how)(dispatch, getState);
    const hasSessionEnded = watchSession();
    dueLoad = setTimeout(() => {
      const isDone = listAskedAt > askedAt || hasSessionEnded();
      if (!isDone) void catchUpBadges(selectAuthToken(getState()) || '', how)(dispatch, getState);
    }, waitMs);
  };
}

function badgesDueInMs({ conversations }: RootState): number {
  const rows = Object.values(conversations.byId);
  const members = rows.reduce((sum, { participants }) => sum + (participants?.length ?? 0), 0);
  return members * BADGE_MS_A_MEMBER - elapsedSince(listAskedAt);
}

/** Marks a conversation read up to a row, on the service and here. */
export function markReadUpTo(conversationId: string, token: string, lastReadMessageId: string): Thunk {
  return async (dispatch, getState) => {
    await markConversationRead(conversationId, token, lastReadMessageId);
    const userId = selectUserId(getState());
    dispatch(applyReadReceipt({ conversationId, userId, myUserId: userId, lastReadMessageId }));
  };
}

/** A thunk that reloads one conversation's record. Resolves with the failure, or null. What changes meanwhile stands. */
export function loadConversation(id: string, token: string): Thunk<ApiFailure | null> {
  return async (dispatch, getState) => {
    if (!id || !token) return null;
    const latest = latestRecords.get(id) ?? createLatestLoad();
    latestRecords.set(id, latest);
    let before = getState().conversations;
    return latest.reload({
      async send() {
        before = getState().conversations;
        return (await fetchConversation(id, token)).data.conversation;
      },
      take(conversation) {
        if (conversation) dispatch(setConversation({ conversation, before }));
      },
    });
  };
}
