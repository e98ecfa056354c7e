import { createSlice } from '@reduxjs/toolkit';

const initialState = {
  byId: {},
  ids: [],
  unreadCount: 0,
  prefs: null,
  prefsLoaded: false,
  loading: false,
  loadError: null,
  oldestCreated: null,
  hasMore: true,
};

const notificationsSlice = createSlice({
  name: 'notifications',
  initialState,
  reducers: {},
});

export const notificationsReducer = notificationsSlice.reducer;
