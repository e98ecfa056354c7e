import type { Dispatch } from '@reduxjs/toolkit';

import type { ApiFailure } from '@/core/api/apiTypes';
import { createLatestLoad } from '@/core/api/latestLoad';
import { now } from '@/core/device/now';
import { ProcessStatusEnum } from '@/core/enums';
import type { RootState } from '@/store/rootReducer';

import type { Conversation } from './chatTypes';
import { setConversation, setConversations, setListStatus } from './conversationsSlice';
import { fetchConversation, fetchConversations } from './messagingApi';

type Thunk<Result = void> = (dispatch: Dispatch, getState: () => RootState) => Promise<Result>;

/**
 * The answer holds every member of every conversation, some 300 bytes each. For the badges alone it is loaded at most
 * so often: every five minutes for a community of 5,000, and at any time for an ordinary list.
 */
const BADGE_MS_A_MEMBER = 60;

const latestList = createLatestLoad<Awaited<ReturnType<typeof fetchConversations>>>();
let loadedAt = 0;
/** By conversation: a chat and the info screen above it load the same record. */
const latestRecords = new Map<string, ReturnType<typeof createLatestLoad<Conversation | null | undefined>>>();

/**
 * A thunk that replaces the held list with the service's. It never rejects: a failure goes to `listError`. What live events
 * change meanwhile stands, so the answer needs no second request.
 */
export function loadConversations(token: string): Thunk {
  return async (dispatch, getState) => {
    if (!token) return;
    dispatch(setListStatus({ status: ProcessStatusEnum.PROCESSING }));
    let before = getState().conversations;
    const failure = await latestList.reload({
      send() {
        before = getState().conversations;
        return fetchConversations(token);
      },
      take({ data }) {
        loadedAt = now();
        dispatch(setConversations({ conversations: data.conversations, before }));
      },
    });
    if (!failure) return;
    const error = failure.message ?? "Couldn't load your messages.";
    dispatch(setListStatus({ status: ProcessStatusEnum.COMPLETED, error }));
  };
}

/** The same for the unread badges, which a large list may leave out of date for some minutes. */
export function loadConversationBadges(token: string): Thunk {
  return async (dispatch, getState) => {
    const rows = Object.values(getState().conversations.byId);
    const members = rows.reduce((sum, { participants }) => sum + (participants?.length ?? 0), 0);
    if (now() - loadedAt >= members * BADGE_MS_A_MEMBER) await loadConversations(token)(dispatch, getState);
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
