import type { Dispatch } from '@reduxjs/toolkit';

import { latestAnswer } from '@/core/api/latestAnswer';
import { messageOf } from '@/core/api/messageOf';
import { ProcessStatusEnum } from '@/core/enums';
import type { RootState } from '@/store/rootReducer';

import { setConversations, setListStatus } from './conversationsSlice';
import { fetchConversations } from './messagingApi';

const beginLoad = latestAnswer();

/** A thunk that replaces the held list with the service's. It never rejects: a failure goes to `listError`. */
export const loadConversations = (token: string) => async (dispatch: Dispatch, getState: () => RootState) => {
  if (!token) return;
  const { reads } = getState().conversations;
  const isLatest = beginLoad();
  dispatch(setListStatus({ status: ProcessStatusEnum.PROCESSING }));
  const outcome = await fetchConversations(token).then(
    ({ data }) => setConversations({ conversations: data.conversations, reads }),
    (failure) =>
      setListStatus({
        status: ProcessStatusEnum.COMPLETED,
        error: messageOf(failure) ?? "Couldn't load your messages.",
      }),
  );
  if (isLatest()) dispatch(outcome);
};
