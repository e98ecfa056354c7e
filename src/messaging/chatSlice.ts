/*
 * Holds the threads of tournament groups in the store, with reducers built by `threadReducers`.
 * Its row test accepts every row, whereas `conversationsSlice` excludes rows with an
 * `author_label`.
 */
import { createSlice } from '@reduxjs/toolkit';

import { threadReducers, type Threads } from './thread/threadReducers';

type ChatState = { byGroup: Threads };

const initialState: ChatState = { byGroup: {} };

/** The chats of tournament groups. */
const chatSlice = createSlice({
  name: 'chat',
  initialState,
  reducers: threadReducers(
    (state: ChatState) => state.byGroup,
    () => true,
  ),
});

export const chatActions = chatSlice.actions;
export const chatReducer = chatSlice.reducer;
