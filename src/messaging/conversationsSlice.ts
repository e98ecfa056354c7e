import { createSlice } from '@reduxjs/toolkit';

import { ProcessStatusEnum } from '@/core/enums';

const initialState = {
  byId: {},
  listStatus: ProcessStatusEnum.PROCESSING,
  listError: null,
  messagesByConversation: {},
};

const conversationsSlice = createSlice({ name: 'conversations', initialState, reducers: {} });

export const conversationsReducer = conversationsSlice.reducer;
