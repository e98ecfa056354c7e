import { createSlice } from '@reduxjs/toolkit';

const chatSlice = createSlice({ name: 'chat', initialState: { byGroup: {} }, reducers: {} });

export const chatReducer = chatSlice.reducer;
